/*
 * Runs a multiplayer game from start to finish for the room that the manager has active. StartGame
 * finds the level and its catalog, StartMultiplayerGame loads the level's config and gets entry
 * data merged from the server's state, and the base class then starts the game. If there is no
 * entry data, the start is tried once more before the player sees an error. Later steps store the
 * result, fill the win screen with both names, or lead back to the friends.
 */
#include "app/modules/multiplayer/MultiplayerGameStrategy.h"

#include "app/modules/multiplayer/MultiplayerPopups.h"
#include "app/modules/multiplayer/MultiplayerWinScreen.h"
#include "app/modules/multiplayer/MultiplayerWrapper.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/GameScreens.h"
#include "game_data/games/GameInstanceSavers.h"
#include "localization/ILocalizationController.h"
#include "ui/kit/Services.h"
#include "ui/kit/popups/CommonPopups.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::app {

using game::GameInstance;
using kit::FindService;

MultiplayerGameStrategy::MultiplayerGameStrategy(game::GameController& controller,
                                                 engine::Ref<MultiplayerWrapper> wrapper)
    : BaseGameStrategy(controller), _wrapper(std::move(wrapper)) {}

void MultiplayerGameStrategy::FetchRemoteData() {
    // The content provider can be null, and then there is nothing to fetch.
    if (auto* content = _wrapper->ContentProvider()) content->FetchRemoteCatalogs();
}

void MultiplayerGameStrategy::UpdateCatalogs() {
    // Without an argument only the catalog of the player's language takes effect, though
    // FetchRemoteData fetches those of all multiplayer languages.
    if (auto* content = _wrapper->ContentProvider()) content->UpdateCatalog();
}

std::string MultiplayerGameStrategy::Locale() const {
    // The room's language wins over the player's, because a friend's game may be in another one;
    // the profile's is used while the room names none.
    const std::string& locale = _wrapper->MultiplayerManager().ActiveGameData().Locale;
    return locale.empty() ? _userProfileManager->Locale() : locale;
}

void MultiplayerGameStrategy::StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool) {
    const auto* content = _wrapper->ContentProvider();
    // A given level must be in the catalog in exactly its version. Without one, the room's level
    // id decides and whatever version the catalog lists is taken. The unnamed flag plays no part,
    // as StartMultiplayerGame looks for a save itself.
    const Catalog* catalog = content && level ? content->FindLevelCatalog(Locale(), *level) : nullptr;
    if (content && !level) {
        const auto found = content->FindLevelById(Locale(), _wrapper->MultiplayerManager().ActiveGameData().LevelId);
        if (found) level = found->Level, catalog = found->Catalog;
    }
    if (!catalog) {
        kit::CommonPopups::OpenSomethingWrongPopupStatic();
        return;
    }
    // A catalog is only ever found together with a level, so the optional has a value here.
    StartMultiplayerGame(fromScreenId, *catalog, *level);
}

void MultiplayerGameStrategy::StartMultiplayerGame(const std::string& fromScreenId, const Catalog& catalog,
                                                   const VexaLevel& level) {
    // Asked before TryGetEntryData, which creates the save of a new room. Asked later, it would
    // always be true and a first start would be reported as "game_continue".
    const bool isSaved = _saveDataManager->GamesInProgress.Multiplayer.Get(level, GetRoomId()) != nullptr;
    const auto config = GetOrLoadLevel(fromScreenId, level, catalog, isSaved);
    if (!config) return;
    const auto entryData = _entryDataProvider.TryGetEntryData(*config, _wrapper->MultiplayerManager().ActiveGameData());
    if (!entryData) return RetryWithoutSavedGame(fromScreenId, level);
    _hasRetriedWithoutEntryData = false;
    StartGameInternal(fromScreenId, config, entryData, isSaved ? "game_continue" : "game_start");
}

void MultiplayerGameStrategy::RetryWithoutSavedGame(const std::string& fromScreenId, const VexaLevel& level) {
    if (auto* saved = _saveDataManager->GamesInProgress.Multiplayer.Get(level, GetRoomId())) saved->Clear(false);
    // StartGame leads back here if entry data is missing again, so this flag ends the recursion.
    // The first failure gets false from the exchange and tries again; the second gets true and
    // shows the popup. StartMultiplayerGame resets it once entry data is there.
    if (std::exchange(_hasRetriedWithoutEntryData, true)) {
        kit::CommonPopups::OpenSomethingWrongPopupStatic();
        return;
    }
    StartGame(fromScreenId, level, false);
}

std::string MultiplayerGameStrategy::GetCurrentGameTitle() {
    // The method is static and has no wrapper to ask, so texts and names come from the services.
    // If either is missing, the title is empty.
    const auto texts = FindService<localization::ILocalizationController>();
    const auto names = FindService<board::IMultiplayerNames>();
    const std::string opponent = names ? names->OpponentName() : "";
    if (!texts || opponent.empty()) return "";
    return texts->GetValueByKey("game_screen_vs") + " " + widgets::ShapedName(opponent);
}

std::string MultiplayerGameStrategy::GetRoomId() const {
    return _wrapper->MultiplayerManager().ActiveGameData().RoomId;
}

std::string MultiplayerGameStrategy::GetSessionId() const {
    return _wrapper->MultiplayerManager().ActiveGameData().SessionId;
}

std::string MultiplayerGameStrategy::GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const {
    if (!catalog) return "-1";
    const auto& levels = catalog->VexaContentLevels.Sequence;
    const auto found = std::ranges::find(levels, level.LevelId, &VexaLevel::LevelId);
    // Places count from 1, so the level at index 4 gives "5"; a level that isn't listed gives
    // "-1", as does a missing catalog.
    return std::to_string(found == levels.end() ? -1 : found - levels.begin() + 1);
}

bool MultiplayerGameStrategy::IsNewGame(const GameInstance& game) const {
    // The cast is to a reference and throws std::bad_cast on any other kind of entry data, so the
    // game must have been started with what TryGetEntryData returns.
    return dynamic_cast<const game::MultiplayerGameInstanceEntryData&>(*game.Setup.EntryData).IsNewGame;
}

void MultiplayerGameStrategy::ClearCurrentGameInstanceData(GameInstance* game, bool) {
    // The room comes from the game itself, not from the manager, whose active room may be another
    // one by now.
    if (game) _saveDataManager->GamesInProgress.Multiplayer.Delete(game->LevelConfig().VexaData, game->Setup.RoomId);
}

void MultiplayerGameStrategy::OnLevelCompletedInternal(GameInstance& game) {
    using enum game::PlayerType;
    _wrapper->MultiplayerManager().KeepResult(game.Setup.RoomId, game.GetScore(User), game.GetScore(Opponent));
}

void MultiplayerGameStrategy::OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) {
    game::WinScreenSettings settings = CreateWinScreenSettings(game);
    settings.UserName = _wrapper->PlayerName();
    settings.OpponentName = _wrapper->OpponentName();
    AddFriendsButton(settings);
    FindService<game::IGameScreens>()->OpenWinScreen(windowsManager, settings);
}

void MultiplayerGameStrategy::OnGameScreenBackClick(GameInstance& game) {
    // Sent before leaving, because it reads the current game.
    _analytics->SendGameQuit(_gameController.CurrentGame().get(), game.Setup.InstanceSaver->AnalyticsData());
    LeaveForFriends();
}

void MultiplayerGameStrategy::OnGameError(GameInstance&, game::GameErrorType errorType,
                                          const game::GameHandledExceptionData& exception) {
    game::SendGameHandledException(exception);
    // The popup is passed on as a follow-up to leaving instead of being opened here. The error
    // type is captured by value because the function may run after this call has returned.
    LeaveForFriends([errorType] { MultiplayerPopups::OpenErrorPopup(errorType); });
}

}  // namespace quillora::app
