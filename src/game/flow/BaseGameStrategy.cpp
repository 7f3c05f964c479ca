/*
 * Takes a level from the request to play it to the saved result, with the mode's own answers
 * coming in through virtual methods. A start checks the saved game, counts the attempt, lets an
 * interstitial pass, then makes the game and opens its screen; the start events wait until that
 * screen is there. A finish saves the result first, then reports it, and clears the saved game
 * last. Attempts, finished matches and the bot's type are kept in the shared save data, so a later
 * start builds on what an earlier finish stored.
 */
#include "game/flow/BaseGameStrategy.h"

#include "engine/base/AtEnd.h"
#include "engine/base/WhileAlive.h"
#include "engine/platform/Saves.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/GameModules.h"
#include "game/flow/WinScreenUtils.h"
#include "game/model/config/BalanceConfigProvider.h"
#include "game_data/games/GameInstanceSavers.h"
#include "game_data/levels/LevelConfigProvider.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/services/MetricController.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/kit/popups/CommonPopups.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::game {

using core::ProjectContext;

namespace {

/// Of the rest of a saved game the board leaves out what it can't use.
bool CanRestore(const IGameInstanceEntryData& saved, const LevelConfig& level) {
    // A saved game of another level passes too, because `CreateGame` throws it away and begins
    // anew.
    if (!saved.HasEntryData || saved.LevelId != level.LevelId()) return true;
    // On a board 5 wide, X = 4 fits and X = 5 makes the whole saved game unfit. Without opened
    // cells there is nothing to object to.
    return std::ranges::all_of(saved.OpenedPositions,
                               [size = level.Size](GridPosition cell) { return cell.X < size.x && cell.Y < size.y; });
}

}  // namespace

BaseGameStrategy::BaseGameStrategy(GameController& controller)
    : _gameController(controller),
      _saveDataManager(ProjectContext::GetInstance<SaveDataManager>()),
      _userProfileManager(ProjectContext::GetInstance<UserProfileManager>()),
      _analytics(ProjectContext::GetInstance<DudurazarAnalytics>()),
      _balanceConfigProvider(ProjectContext::GetInstance<BalanceConfigProvider>()) {}

void BaseGameStrategy::StartGameInternal(const std::string& fromScreenId,
                                         std::shared_ptr<const LevelConfig> levelConfig, EntryData entryData,
                                         const std::optional<std::string>& interstitialPlacement) {
    // A second request while a game is starting is dropped without a word, before it can count as
    // another attempt.
    if (_gameController.IsGameStarting()) return;
    if (!CanRestore(*entryData, *levelConfig)) {
        SendGameHandledException(
            {"BaseGameStrategy", GameHandledExceptionReason::read_exception, "A saved game doesn't fit its level"});
        // The restart goes through the mode's own `StartGame` with `tryLoadSave` false, so that it
        // doesn't come back here with the same saved game.
        return OfferAnotherStart(&kit::CommonPopups::OpenDamagedGamePopupStatic,
                                 [=, this] { StartGame(fromScreenId, levelConfig->VexaData, false); });
    }
    // Each scene has a manager of its own. This one's screen must not be seen or touched again, unless the game can't
    // be made.
    const auto windows = ProjectContext::GetInstance<ui::WindowsManager>();
    if (windows) windows->Canvas()->setEnabled(false);
    // Used twice, because the interstitial's callback may run after this method has returned,
    // where the outer guard no longer reaches. That is also why the lambdas copy what they need.
    // On failure the old screen comes back to life and the player is told.
    const auto orStay = [windows](const std::function<void()>& start) {
        if (engine::guarded(start)) return;
        if (windows) windows->Canvas()->setEnabled(true);
        kit::CommonPopups::OpenSomethingWrongPopupStatic();
    };
    const auto openGame = [=, this] {
        const auto game = CreateGame(levelConfig, entryData);
        // Set before the screen opens: `SendStartAnalytics` later asks the controller for the
        // current game instead of being handed one.
        _gameController.SetCurrentGame(game);
        _gameController.OpenGameScreen(fromScreenId, [=, this] {
            _gameController.OnLevelStarted(*game);
            SendStartAnalytics(fromScreenId);
            TryIncrementMetricLevelStart(*game);
        });
    };
    orStay([&] {
        // Ahead of the interstitial, so the ads manager already knows the new attempt number. The
        // attempt stays counted even if making the game fails afterwards.
        CountAttempt(*levelConfig);
        // `_makesAmends` is read right here and not in the callback, since it is reset as soon as
        // the offered start returns.
        _gameController.AfterInterstitial(_makesAmends ? std::nullopt : interstitialPlacement,
                                          [=] { orStay(openGame); });
    });
}

void BaseGameStrategy::OfferAnotherStart(void (*openPopup)(std::function<void()>), std::function<void()> start) {
    openPopup([this, start = std::move(start)] {
        // Holds just for the duration of `start`; the guard object below resets it, so that the
        // next ordinary start has its interstitial again.
        _makesAmends = true;
        const engine::AtEnd done([this] { _makesAmends = false; });
        start();
    });
}

void BaseGameStrategy::StartGameInternal(const std::string& fromScreenId,
                                         std::shared_ptr<const LevelConfig> levelConfig,
                                         const GameInstanceData* savedGame) {
    if (savedGame)
        StartGameInternal(fromScreenId, levelConfig, std::make_shared<GameInstanceEntryData>(*savedGame),
                          "game_continue");
    else
        StartGameInternal(fromScreenId, levelConfig, GameInstanceEntryData::Empty(), "game_start");
}

std::shared_ptr<const LevelConfig> BaseGameStrategy::GetOrLoadLevel(const std::string& fromScreenId,
                                                                    const VexaLevel& level, const Catalog& catalog,
                                                                    bool tryLoadSave) {
    // When this returns none, the caller has to stop: the loader's callback calls `StartGame` with
    // the same arguments, and the level is looked up afresh.
    if (auto config = GetLevelConfig(level, &catalog)) return config;
    // Made at the first missing level and kept as a member, as loading goes on after this method
    // has returned.
    if (!_levelLoader) _levelLoader.emplace();
    _levelLoader->LoadLevel(level, catalog, [=, this] { StartGame(fromScreenId, level, tryLoadSave); }, nullptr);
    return nullptr;
}

// Runs for new and continued games alike. A game begun, left and then continued to its end makes
// two attempts but one match.
void BaseGameStrategy::CountAttempt(const LevelConfig& level) {
    auto& progress = _saveDataManager->ProgressAnalytics;
    progress.SetTotalLevelAttempts(progress.TotalLevelAttempts() + 1);
    ProjectContext::GetInstance<shell::DudurazarAdsManager>()->SetLevelAttempt(
        static_cast<int>(progress.TotalLevelAttempts()));
    // The number of the match being played, not of the attempt: after 7 finished matches it is 8,
    // and stays 8 for each attempt until `SaveResult` counts that match. Set before the start
    // event, which is to carry it.
    _analytics->SetCommonParams(level.LevelName(), GameMode(), progress.TotalMatches() + 1);
    progress.Save(false);
}

std::shared_ptr<GameInstance> BaseGameStrategy::CreateGame(std::shared_ptr<const LevelConfig> levelConfig,
                                                           EntryData entryData) {
    if (entryData->HasEntryData && entryData->LevelId != levelConfig->LevelId()) {
        // No game exists yet at this point, hence the null pointer; a mode's override must cope
        // with it.
        ClearCurrentGameInstanceData(nullptr, false);
        entryData = GameInstanceEntryData::Empty();  // its cells and letters are another level's
    }
    // Starting any level but the tutorial's marks the tutorial as completed, whether or not it was
    // played.
    if (levelConfig->LevelId() != ContentProgressDataManager::TutorialLevelId) {
        _saveDataManager->TutorialProgress.SetTutorialCompleted(true);
        _saveDataManager->TutorialProgress.Save(false);
    }
    // Only after the entry data may have been replaced above: otherwise the balance and bot of
    // another level's saved game would slip into the new one.
    const auto balance = GetActualBalanceConfig(*entryData);
    return _setupFactory.Create(GameMode(), GetGameTitle(), GetBotConfig(*entryData, *balance), balance, levelConfig,
                                entryData, GetRoomId(), GetSessionId());
}

void BaseGameStrategy::SendStartAnalytics(const std::string& fromScreenId) const {
    const auto game = _gameController.CurrentGame();
    // Without a current game there is nothing to report, and the start goes on without an event.
    if (!game) return;
    if (IsNewGame(*game))
        _analytics->SendGameStart(fromScreenId, game.get());
    else
        _analytics->SendGameContinue(fromScreenId, game.get(), game->Setup.InstanceSaver->AnalyticsData());
}

void BaseGameStrategy::OnLevelCompleted(GameInstance& game, const std::function<void()>& callbackBeforeClear) {
    using engine::guarded;
    // A kill finds the result with all that it brings and without the saved game, or the game before its last move.
    const auto deed = engine::app().saves().together();
    // Deliberately unguarded: if saving throws, none of the steps below run, and the saved game
    // isn't cleared.
    SaveResult(game);
    // It counts now, and nothing that fails from here on may keep it from the player.
    guarded([&] { TellRateUs(game.MatchResult()); });
    guarded([&] { OnLevelCompletedInternal(game); });
    // Has to follow `SaveResult`, because the finish event's milestones go by the match count
    // raised there, and precede the clearing, because it reads the counters from the game's saver.
    guarded([&] { ReportResult(game); });
    guarded(callbackBeforeClear);
    guarded([&] { ClearCurrentGameInstanceData(&game, false); });
    // These files are large, can be had again, and need not wait for each other.
    engine::app().post(engine::whileAlive(&_gameController, [this] {
        // The task uses `this` but is tied to the controller's life, so a strategy must live as
        // long as its controller.
        guarded([&] { UpdateCatalogs(); });
        guarded([&] { _balanceConfigProvider->CleanupOldConfigs(); });
    }));
}

void BaseGameStrategy::SaveResult(const GameInstance& game) {
    auto& content = _saveDataManager->ContentProgress;
    auto& progress = _saveDataManager->ProgressAnalytics;
    AddMatchResult(game.MatchResult());
    content.IncrementLevelPlayCount(game.LevelConfig().LevelId(), GameMode());
    progress.SetTotalMatches(progress.TotalMatches() + 1);
    // Changes the content progress as well, so it has to stay ahead of `content.Save`.
    UpdateBotType(game.Bot.Type(), *game.Setup.BalanceConfig);
    content.Save(false);
    progress.Save(false);
}

void BaseGameStrategy::ReportResult(GameInstance& game) const {
    const GameInstanceAnalyticsData* counters = game.Setup.InstanceSaver->AnalyticsData();
    // The saver may have no counters; the event then goes out with default ones.
    _analytics->SendGameFinish(&game, counters ? *counters : GameInstanceAnalyticsData());
    ProjectContext::GetInstance<shell::MetricController>()->IncrementMetricLevelFinish(1);
    if (const auto tournaments = kit::FindService<IGameTournaments>())
        tournaments->LevelCompleted(game.GetScore(PlayerType::User));
}

void BaseGameStrategy::TellRateUs(MatchResult result) const {
    // There are two outcomes here: whatever `IsWin` denies is registered as a failure.
    if (const auto rateUs = ProjectContext::GetInstance<widgets::RateUsController>()->Controller())
        rateUs->RegisterEvent(IsWin(result) ? widgets::RateEventType::Success : widgets::RateEventType::Failure);
}

void BaseGameStrategy::AddMatchResult(MatchResult result) {
    _saveDataManager->ContentProgress.AddMatchResult(result);
}

// Takes the bot and balance that the finished game was played with, which for a continued game may
// differ from the current ones.
void BaseGameStrategy::UpdateBotType(BotType lastGameBotType, const BalanceConfig& balanceConfig) {
    BotDifficultyUpdateCommand(_saveDataManager->ContentProgress, lastGameBotType,
                               *balanceConfig.BotsConfig->DifficultyAdjustment)
        .Execute();
}

std::shared_ptr<const LevelConfig> BaseGameStrategy::GetLevelConfig(const VexaLevel& level,
                                                                    const Catalog* catalog) const {
    // Without a catalog the quality is taken as 1.
    return ProjectContext::GetInstance<LevelConfigProvider>()->GetLevelConfig(
        level, catalog ? catalog->Meta.Quality : 1, GetAnalyticsLevelId(level, catalog));
}

std::shared_ptr<const BalanceConfig> BaseGameStrategy::GetActualBalanceConfig(
    const IGameInstanceEntryData& savedData) const {
    // A saved game goes on under the balance it began with. If it names none, or that one is no
    // longer to be had, the current balance takes over.
    if (savedData.HasEntryData && !savedData.BalanceConfigId.empty())
        if (auto saved = _balanceConfigProvider->GetBalanceConfig(savedData.BalanceConfigId)) return saved;
    return _balanceConfigProvider->BalanceConfig();
}

BotConfig BaseGameStrategy::GetBotConfig(const IGameInstanceEntryData& savedData,
                                         const BalanceConfig& balanceConfig) const {
    // A continued game keeps its opponent, even if the player's current bot type has changed
    // since.
    return balanceConfig.BotsConfig->GetBotConfig(
        savedData.HasEntryData ? savedData.BotType : _saveDataManager->ContentProgress.CurrentBotType());
}

// The two callbacks hold `this`, so the settings must not be used once the strategy is gone.
WinScreenSettings BaseGameStrategy::CreateWinScreenSettings(const GameInstance& game) {
    return {.UserScore = game.GetScore(PlayerType::User),
            .OpponentScore = game.GetScore(PlayerType::Opponent),
            .GameMode = GameMode(),
            .IsInterstitial = true,
            .WidgetPairs = GetWidgets(),
            .EventData = GetWinScreenEventData(),
            .InternalSubscribe = [this](const auto& terminate) { WinScreenInternalSubscribe(terminate); },
            .InternalUnsubscribe = [this](const auto& terminate) { WinScreenInternalUnsubscribe(terminate); }};
}

std::optional<EventWinScreenData> BaseGameStrategy::GetWinScreenEventData() const {
    return WinScreenUtils::GetEventData();
}

std::vector<widgets::NimboWidgetDataPair> BaseGameStrategy::GetWidgets() const {
    return WinScreenUtils::GetWidgets(GameMode());
}

void BaseGameStrategy::WinScreenInternalSubscribe(const widgets::WidgetTerminationRequestDelegate& terminateWidget) {
    if (const auto events = kit::FindService<IGameLiveEvents>())
        events->WidgetTerminationRequest().subscribe(terminateWidget);
}

// Needs the same delegate that was subscribed. The service is looked up anew and may be absent, in
// which case nothing happens.
void BaseGameStrategy::WinScreenInternalUnsubscribe(const widgets::WidgetTerminationRequestDelegate& terminateWidget) {
    if (const auto events = kit::FindService<IGameLiveEvents>())
        events->WidgetTerminationRequest().unsubscribe(terminateWidget);
}

void BaseGameStrategy::TryIncrementMetricLevelStart(const GameInstance& game) const {
    // A continued game was counted when it began, so starting, leaving and finishing one game
    // gives one start here and one finish in `ReportResult`.
    if (IsNewGame(game)) ProjectContext::GetInstance<shell::MetricController>()->IncrementMetricLevelStart(1);
}

}  // namespace quillora::game
