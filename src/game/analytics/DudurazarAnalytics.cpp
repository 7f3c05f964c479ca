/*
 * Turns what happens in games and on screens into named analytics events, each built as a chain of
 * parameters that ends in Send. Game events share helpers: IdsOf boils a GameInstance, which may
 * be null, down to ids with defaults, and the Add functions append groups of counters under the
 * same names. OnInitialize hooks the screen tracker to windows and scenes, so that opened windows
 * report themselves. It also fetches the save data that the milestone checks for words and matches
 * read, so those checks and the finish events need it to have run.
 */
#include "game/analytics/DudurazarAnalytics.h"

#include "core/di/ProjectContext.h"
#include "core/extensions/Unicode.h"
#include "game/model/GameInstance.h"
#include "game_data/catalogs/CatalogAnalytics.h"
#include "game_data/games/GameInstanceSavers.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::game {

namespace {

using Event = platform::QuilloraAnalytics;
using Text = DudurazarAnalytics::Text;
using Counters = DudurazarAnalytics::Counters;

// Changes only the ASCII letters A to Z, whatever the C locale is; the bytes of other UTF-8
// characters stay as they are, since none of them lie in that range.
std::string Lower(Text text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

/// What names a game in events, and what stands there without one.
struct GameIds {
    // These defaults are sent when no game is given, so a content id of 0, a level id of "0" and
    // the mode "main" can also mean that there was none.
    std::uint32_t ContentId = 0;
    std::string LevelId = "0", Difficulty, Catalog, Mode = "main", RoomId;
};

GameIds IdsOf(const GameInstance* game) {
    if (!game) return {};
    const auto& level = game->LevelConfig();
    // The values are matched to the fields of GameIds by position, so both orders have to agree. A
    // level without an analytics id gets the same "0" as no game at all.
    return {level.LevelId(),
            level.AnalyticsId.empty() ? "0" : level.AnalyticsId,
            Lower(engine::enumName(game->Bot.Type())),
            DudurazarAnalytics::FormatLocaleForAnalytics(game->Setup.Locale),
            DudurazarAnalytics::GetAnalyticsGameMode(game->Setup.GameMode),
            game->Setup.RoomId};
}

Event& AddUnlessEmpty(Event& event, Text name, Text value) {
    return event.AddOptionalParam(name, !value.empty(), value);
}

Event& AddExtras(Event& event, const DudurazarAnalytics::Extras& extras) {
    for (const auto& [name, value] : extras) AddUnlessEmpty(event, name, value);
    return event;
}

Event& AddLevel(Event& event, const GameIds& ids) {
    // Leaves out the difficulty, which the hint events built on this don't carry;
    // CreateGGameBaseEvent adds it. The room id is added only for games that have one.
    event.AddParam("level_id", ids.LevelId).AddParam("catalog", ids.Catalog).AddParam("mode", ids.Mode);
    return AddUnlessEmpty(event, "room_id", ids.RoomId);
}

// Hands back an open event: the caller adds its own parameters and has to call Send.
Event& CreateGGameBaseEvent(Text name, const GameInstance* game) {
    const GameIds ids = IdsOf(game);
    return AddLevel(Event::Create(name).AddParam("content_id", ids.ContentId).AddParam("difficulty", ids.Difficulty),
                    ids);
}

Event& CreateHintEvent(Text name, const GameInstance* game) {
    const GameIds ids = IdsOf(game);
    return AddLevel(Event::Create(name).AddParam("content_id", ids.ContentId), ids);
}

void SendHintAddEvent(Text reason, const GameIds& ids) {
    // The name is written out because __func__ would give SendHintAddEvent here, not the public
    // name that both overloads share.
    AddLevel(Event::Create("g_hint_add").AddParam("content_id", ids.ContentId).AddParam("reason", reason), ids)
        .Send(false, "SendHintAdd");
}

Event& AddPlacedCounters(Event& event, const Counters& counters) {
    return event.AddParam("tiles_placed", counters.TilesPlaced)
        .AddParam("tiles_placed_right", counters.TilesPlacedRight)
        .AddParam("words_placed", counters.WordsPlaced);
}

Event& AddHelpCounters(Event& event, const Counters& counters) {
    return event.AddParam("hints", counters.Hints)
        .AddParam("swaps", counters.Swaps)
        .AddParam("rewarded_swaps", counters.RewardedSwaps);
}

/// How a game stood when it was left or ended.
Event& AddTotals(Event& event, const Counters& counters, int userScore, int opponentScore) {
    AddHelpCounters(event, counters)
        .AddParam("moves", counters.Moves)
        .AddParam("clears", counters.Clears)
        .AddParam("zoom", counters.ZoomCount);
    return AddPlacedCounters(event, counters)
        .AddParam("time_1s", counters.Time1S)
        .AddParam("user_score", userScore)
        .AddParam("bot_score", opponentScore);
}

// Anything but the three outcomes gives an empty string, which SendGameFinish sends as the result
// when it has no game.
Text ResultName(MatchResult result) {
    switch (result) {
        case MatchResult::Win:
            return "win";
        case MatchResult::Loss:
            return "lose";
        case MatchResult::Draw:
            return "tie";
        default:
            return "";
    }
}

std::string Joined(const auto& items, const auto& textOf) {
    std::string joined;
    // The exchange gives the empty separator once and a comma from then on: items a, b and c
    // become "a,b,c", and an empty list gives an empty string.
    for (Text separator = ""; const auto& item : items) joined.append(std::exchange(separator, ",")) += textOf(item);
    return joined;
}

std::string Joined(const auto& lettersOrWords) {
    // In a list of words each item is a word, in a string view it is a single letter, so the tiles
    // of "cat" become "c,a,t".
    return Joined(lettersOrWords, [](const auto& item) { return extensions::ToUtf8(item); });
}

}  // namespace

DudurazarAnalytics::DudurazarAnalytics() {
    DependOn<SaveDataManager>();
}

void DudurazarAnalytics::OnInitialize() {
    _saveDataManager = core::ProjectContext::GetInstance<SaveDataManager>();
    ui::WindowsManager::OpenWindowStatic.subscribe(this, [this](ui::IWindowController& window, ui::IWindowsManager&) {
        const std::string screen = ScreenTracker::GetTrackableScreenId(window);
        // The tracker must still know the place before this window, so the event goes out first
        // and OnWindowOpened comes after; the other way round the new window could be named as its
        // own placement. Windows without a trackable id send nothing, nor does a screen that
        // already is the placement.
        if (!screen.empty() && screen != _screens.Placement()) SendScreen(screen, _screens.Placement());
        _screens.OnWindowOpened(window);
    });
    // Closed windows and scene changes send nothing; they only keep the tracker up to date for the
    // next screen event.
    ui::WindowsManager::WindowClosedStatic.subscribe(
        this, [this](ui::IWindowController& window, ui::IWindowsManager&) { _screens.OnWindowClosed(window); });
    shell::SceneHelper::OnSceneLoadingEvent.subscribe(this,
                                                      [this](shell::ProjectScenes) { _screens.OnSceneLoading(); });
    SetInitialized();
}

void DudurazarAnalytics::SendScreen(Text screen, Text placement, const Extras& extras) {
    AddExtras(Event::Create("g_screen").AddParam("screen", screen).AddParam("placement", placement), extras)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendToastScreen(Text screen, Text placement, Text roomId) {
    auto& event = Event::Create("g_screen").AddParam("screen", screen).AddParam("placement", placement);
    AddUnlessEmpty(event, "room_id", roomId).Send(false, __func__);
}

void DudurazarAnalytics::SendScreenAction(Text screen, Text action, const Extras& extras) {
    AddExtras(Event::Create("g_screen_action").AddParam("screen", screen).AddParam("action", action), extras)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendToastScreenAction(Text screen, Text action) {
    Event::Create("g_screen_action").AddParam("screen", screen).AddParam("action", action).Send(false, __func__);
}

void DudurazarAnalytics::SendSettingsDisplay(Text placement) {
    Event::Create("g_settings_display").AddParam("placement", placement).Send(false, __func__);
}

void DudurazarAnalytics::SendSettingsAction(Text placement, Text action) {
    Event::Create("g_settings_action")
        .AddParam("action", action)
        .AddParam("placement", placement)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendChangeLanguageAction(Text placement, Text locale) {
    // The chosen language becomes part of the action itself: "pt-BR" gives
    // "change_language_to_pt_br".
    Event::Create("g_settings_action")
        .AddParam("action", "change_language_to_" + FormatLocaleForAnalytics(locale))
        .AddParam("placement", placement)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendTutorialDisplay(Text screen, Text locale) {
    Event::Create("g_tutorial_display")
        .AddParam("screen", screen)
        .AddParam("catalog", FormatLocaleForAnalytics(locale))
        .Send(false, __func__);
}

void DudurazarAnalytics::SendTutorialAction(Text screen, Text locale) {
    Event::Create("g_tutorial_action")
        .AddParam("screen", screen)
        .AddParam("action", "continue")
        .AddParam("catalog", FormatLocaleForAnalytics(locale))
        .Send(false, __func__);
}

void DudurazarAnalytics::SendTutorialFinish(Text locale) {
    Event::Create("g_tutorial_finish").AddParam("catalog", FormatLocaleForAnalytics(locale)).Send(false, __func__);
}

void DudurazarAnalytics::SendHintNeeded(const GameInstance* game) {
    CreateHintEvent("g_hint_needed", game).Send(false, __func__);
}

void DudurazarAnalytics::SendHintAdd(Text reason, const GameInstance* game) {
    SendHintAddEvent(reason, IdsOf(game));
}

// Serves hints that are added without a GameInstance at hand: the caller supplies what IdsOf would
// have read. The difficulty stays empty, which doesn't matter as hint events don't send it. An
// empty levelId goes out as it is, without the "0" that IdsOf puts in its place.
void DudurazarAnalytics::SendHintAdd(Text reason, Text locale, std::uint32_t contentId, Text levelId, GameMode mode,
                                     Text roomId) {
    SendHintAddEvent(reason, {.ContentId = contentId,
                              .LevelId = std::string(levelId),
                              .Catalog = FormatLocaleForAnalytics(locale),
                              .Mode = GetAnalyticsGameMode(mode),
                              .RoomId = std::string(roomId)});
}

void DudurazarAnalytics::SendHintUse(const GameInstance* game) {
    CreateHintEvent("g_hint_use", game).Send(false, __func__);
}

void DudurazarAnalytics::SendTipsTapped(GridPosition position) {
    Event::Create("tips_tapped").AddParam("x", position.X).AddParam("y", position.Y).Send(false, __func__);
}

// Sends nothing itself. The values are set on the event class and not on one event, so they have
// to be set again once another game makes them stale.
void DudurazarAnalytics::SetCommonParams(const std::string& gameId, GameMode mode, std::uint32_t gameNumber) {
    Event::SetCommonParam("game_id", gameId);
    Event::SetCommonParam("mode_global", GetAnalyticsGameMode(mode));
    Event::SetCommonParam("game_num_open_global", std::to_string(gameNumber));
}

void DudurazarAnalytics::SendGameStart(Text placement, const GameInstance* game) {
    CreateGGameBaseEvent("g_game_start", game).AddParam("placement", placement).Send(false, __func__);
}

void DudurazarAnalytics::SendGameContinue(Text placement, const GameInstance* game, const Counters* counters) {
    CreateGGameBaseEvent("g_game_continue", game)
        .AddParam("placement", placement)
        .AddParam("zoom", counters ? counters->ZoomCount : 0)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendGameQuit(const GameInstance* game, const Counters* counters) {
    // Without a game there are no scores, and without counters no totals, so the failure is
    // reported in place of the quit event. If both are missing, the message names GameInstance,
    // since the game is tested first.
    if (!game || !counters)
        return Event::GameHandledException(
            "DudurazarAnalytics", platform::HandledExceptionReason::invalid_value,
            fmt::format("GameQuit sending error: {} is null", game ? "GameInstanceAnalyticsData" : "GameInstance"));
    AddTotals(CreateGGameBaseEvent("g_game_quit", game), *counters, game->GetScore(PlayerType::User),
              game->GetScore(PlayerType::Opponent))
        .Send(false, __func__);
}

void DudurazarAnalytics::SendGameFinish(const GameInstance* game, const Counters& counters) {
    // -1 marks a score that couldn't be read, as 0 is one that a player can really have.
    const auto score = [game](PlayerType player) { return game ? game->GetScore(player) : -1; };
    auto& event = CreateGGameBaseEvent("g_game_finish", game)
                      .AddParam("result", ResultName(game ? game->MatchResult() : MatchResult::None));
    AddTotals(event, counters, score(PlayerType::User), score(PlayerType::Opponent)).Send(false, __func__);
    TryToSendMatchCompleted();
}

void DudurazarAnalytics::SendGameFinish(Text locale, Text roomId, std::uint32_t levelId, int levelNumber, int userScore,
                                        int opponentScore, const Counters& counters) {
    // Worked out from the user's side, with equality tested first: 120 to 120 is a tie, 120 to 90
    // a win, and 90 to 120 a loss, sent as "lose".
    const auto result = userScore == opponentScore  ? MatchResult::Draw
                        : userScore > opponentScore ? MatchResult::Win
                                                    : MatchResult::Loss;
    // Built by hand because there is no GameInstance to read, hence the fixed multiplayer mode and
    // no difficulty. Mind the names: content_id takes levelId, while level_id takes levelNumber.
    auto& event = Event::Create("g_game_finish")
                      .AddParam("content_id", levelId)
                      .AddParam("level_id", levelNumber)
                      .AddParam("catalog", locale)
                      .AddParam("mode", GetAnalyticsGameMode(GameMode::Multiplayer))
                      .AddParam("room_id", roomId)
                      .AddParam("result", ResultName(result));
    AddTotals(event, counters, userScore, opponentScore).Send(false, __func__);
    TryToSendMatchCompleted();
}

void DudurazarAnalytics::SendGameFirstMove(const GameInstance* game, const Counters& counters) {
    const GameIds ids = IdsOf(game);
    auto& event = Event::Create("g_first_move")
                      .AddParam("content_id", ids.ContentId)
                      .AddParam("hints", counters.Hints)
                      .AddParam("swaps", counters.Swaps)
                      .AddParam("zoom", counters.ZoomCount)
                      .AddParam("rewarded_swaps", counters.RewardedSwaps);
    AddPlacedCounters(event, counters)
        .AddParam("level_id", ids.LevelId)
        .AddParam("catalog", ids.Catalog)
        .AddParam("mode", ids.Mode)
        .Send(false, __func__);
}

void DudurazarAnalytics::SendGameMistake(const GameInstance* game, const Counters& counters, int tilesPlacedThisTurn,
                                         int mistakesThisTurn, Text wordsMistaken) {
    auto& event = CreateGGameBaseEvent("g_mistake", game)
                      .AddParam("tiles_placed_this_turn", tilesPlacedThisTurn)
                      .AddParam("mistakes_this_turn", mistakesThisTurn)
                      .AddParam("words_mistaken", wordsMistaken);
    // These counters cover the game so far, while the parameters added just before describe this
    // turn.
    AddPlacedCounters(AddHelpCounters(event, counters), counters).Send(false, __func__);
}

void DudurazarAnalytics::SendGameZoom(const GameInstance* game, Text type, float zoomScale) {
    const GameIds ids = IdsOf(game);
    // The scale is rounded to one decimal, so 1.27 is sent as "1.3".
    Event::Create("g_zoom")
        .AddParam("content_id", ids.ContentId)
        .AddParam("level_id", ids.LevelId)
        .AddParam("difficulty", ids.Difficulty)
        .AddParam("mode", ids.Mode)
        .AddParam("type", type)
        .AddParam("value", fmt::format("{:.1f}", zoomScale))
        .Send(false, __func__);
}

void DudurazarAnalytics::SendGameMove(const GameInstance* game, const Counters& counters, int tilesPlaced,
                                      int tilesPlacedRight, int wordsPlaced, std::span<const std::u16string> wordsRight,
                                      std::span<const std::u16string> wordsWrong, std::u16string_view tiles,
                                      std::u16string_view tilesWrong) {
    const GameIds ids = IdsOf(game);
    // Hints, swaps and time come from the last move's data, while moves is the running total of
    // the game; the event therefore has to be sent before the next move replaces that data.
    const auto& move = counters.LastMoveData;
    // Each swapped tile is written as key and value, so A with 2 and B with 1 become "A:2,B:1".
    const auto swapped = Joined(move.SwappedTiles, [](const auto& tile) {
        return fmt::format("{}:{}", extensions::ToUtf8(tile.key()), tile.value);
    });
    auto& event = Event::Create("g_move")
                      .AddParam("content_id", ids.ContentId)
                      .AddParam("level_id", ids.LevelId)
                      .AddParam("catalog", ids.Catalog)
                      .AddParam("moves", counters.Moves)
                      .AddParam("hints", move.HintsUsed)
                      .AddParam("swaps", move.FreeSwapsUsed)
                      .AddParam("rewarded_swaps", move.RewardedSwapsUsed)
                      .AddParam("swaps_tiles", swapped)
                      .AddParam("tiles_placed", tilesPlaced)
                      .AddParam("tiles_placed_right", tilesPlacedRight)
                      .AddParam("words_placed", wordsPlaced)
                      .AddParam("words", Joined(wordsRight))
                      .AddParam("words_wrong", Joined(wordsWrong))
                      .AddParam("tiles", Joined(tiles))
                      .AddParam("tiles_wrong", Joined(tilesWrong))
                      .AddParam("time_1s", move.Time1S);
    AddUnlessEmpty(event, "room_id", ids.RoomId).Send(false, __func__);
}

void DudurazarAnalytics::SendGameMessage(Text messageType, const GameInstance* game, Text value) {
    const GameIds ids = IdsOf(game);
    // Without a game the mode is set apart: the default in GameIds is "main", whereas a message
    // outside a game is sent with "unknown".
    auto& event = Event::Create("g_game_message")
                      .AddParam("type", messageType)
                      .AddParam("content_id", ids.ContentId)
                      .AddParam("level_id", ids.LevelId)
                      .AddParam("mode", game ? ids.Mode : GetAnalyticsGameMode(GameMode::Unknown));
    AddUnlessEmpty(event, "value", value);
    // The time is added only if the game, its saver and the saver's counters all exist; the
    // message goes out either way.
    const auto saver = game ? game->Setup.InstanceSaver : nullptr;
    if (const Counters* counters = saver ? saver->AnalyticsData() : nullptr)
        event.AddParam("time_1s", counters->Time1S);
    event.Send(false, __func__);
}

void DudurazarAnalytics::TryToSendSubmittedWords() {
    const auto moves = _saveDataManager->ProgressAnalytics.UserMovesAmount();
    // The count serves as a membership test: with 5 in the list, five moves send "word5". Nothing
    // remembers that it was sent, so a second call at the same amount sends it again.
    if (std::ranges::count(Analytics::SubmittedNMoves, moves))
        Event::Create(fmt::format("word{}", moves)).Send(false, __func__);
}

void DudurazarAnalytics::TryToSendMatchCompleted() {
    // Reads the total as it stands at this moment, so the ended match counts only if it was added
    // before the finish event is sent.
    const auto matches = _saveDataManager->ProgressAnalytics.TotalMatches();
    if (std::ranges::count(Analytics::SolvedNMatches, matches))
        Event::Create(fmt::format("solved{}", matches)).Send(false, __func__);
    // One total can send several of these: with 5 and 10 in the list, 20 matches send "every5game"
    // and "every10game". An entry of 0 would divide by zero.
    for (const unsigned every : Analytics::EveryNMatches)
        if (matches % every == 0) Event::Create(fmt::format("every{}game", every)).Send(false, __func__);
}

void DudurazarAnalytics::SendLevelsUpdateNeeded(Text fileName) {
    // The qualification is needed: the bare name would find this method itself and call it without
    // end.
    kelda::vexa::SendLevelsUpdateNeeded(fileName);
}

void DudurazarAnalytics::SendLevelsUpdateCompleted(Text fileName) {
    kelda::vexa::SendLevelsUpdateCompleted(fileName);
}

// A mode without a case of its own is sent as "unknown" rather than failing, so a new GameMode
// needs a line here to be told apart.
std::string DudurazarAnalytics::GetAnalyticsGameMode(GameMode mode) {
    switch (mode) {
        case GameMode::Default:
            return "main";
        case GameMode::DailyChallenge:
            return "daily";
        case GameMode::EventsCore:
            return "events";
        case GameMode::Postcard:
            return "postcard";
        case GameMode::EventPreparation:
            return "pfh";
        case GameMode::BookStory:
            return "story_book";
        case GameMode::Multiplayer:
            return "play_with_friends";
        default:
            return "unknown";
    }
}

std::string DudurazarAnalytics::FormatLocaleForAnalytics(Text locale) {
    // Lower case and underscores give a locale one spelling: "pt-BR" and "pt_br" both become
    // "pt_br".
    std::string catalog = Lower(locale);
    std::ranges::replace(catalog, '-', '_');
    return catalog;
}

}  // namespace quillora::game
