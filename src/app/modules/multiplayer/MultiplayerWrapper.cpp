/*
 * Ties the multiplayer manager to the player's locale, saves, tournaments and analytics.
 * Initialize hooks up the events, restores the rooms already counted, and then lets
 * UpdateFeatureState decide whether the request loop, the toasts and the push subscription run.
 * The toast of a finished game is the moment that game is counted, and _finishedGames, stored
 * through the data provider, keeps a repeated toast from counting it twice. What the menus and the
 * game's screen ask for is passed on to the manager.
 */
#include "app/modules/multiplayer/MultiplayerWrapper.h"

#include "app/modules/multiplayer/MultiplayerWinScreen.h"
#include "app/modules/multiplayer/game_screen/MultiplayerGameplayController.h"
#include "core/data/DataProvider.h"
#include "engine/app/Application.h"
#include "engine/platform/Saves.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameModules.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/multiplayer/ui/hub/MultiplayerWindowController.h"
#include "modules/multiplayer/ui/popups/AddFriendPopupController.h"
#include "shell/Constants.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using data_management::IDataProvider;
using multiplayer::ErrorReason;
using multiplayer::MultiplayerNotificationType;
using multiplayer::NotificationData;

namespace {

// The stored form of _finishedGames. Under another key the rooms of earlier runs would not be
// found, and a finished game whose toast is still queued would be counted a second time.
constexpr char FinishedGamesKey[] = "multiplayer_counted_games";
using Rooms = std::vector<std::string>;

}  // namespace

void MultiplayerWrapper::Initialize(multiplayer::MultiplayerManagerSetup setup,
                                    engine::Ref<const multiplayer::MultiplayerManagerSettings> settings,
                                    Services services) {
    if (IsInitialized()) return;
    _services = std::move(services);
    // Taken out first, because setup is moved into the manager before the locale event is
    // subscribed to.
    const auto localeAdapter = setup.LocaleAdapter;
    _remoteNotificationsController =
        std::make_unique<MultiplayerRemoteNotificationsController>(_multiplayerManager, _services->RemoteNotifications);
    _multiplayerManager.Initialize(std::move(setup), std::move(settings));
    _multiplayerManager.RequestCommandSuccessEvent.subscribe(this, [this](const auto&) { _requestSucceeded.raise(); });

    auto& notifications = _multiplayerManager.NotificationController();
    const auto isFinishedGame = [](const NotificationData& notification) {
        return notification.Type == MultiplayerNotificationType::GameFinished;
    };
    notifications.ToastClickEvent.subscribe(this, &MultiplayerWrapper::OnToastClicked);
    notifications.ToastShowingEvent.subscribe(this, [this, isFinishedGame](const NotificationData& shown) {
        // insert().second is true only for a room not yet in the set, so a toast shown again, in
        // this run or after a restart, counts nothing.
        if (isFinishedGame(shown) && _finishedGames.insert(shown.Id).second) CountFinishedGame(shown.Id);
    });
    notifications.NotificationRemovedEvent.subscribe(this, [this, isFinishedGame](const NotificationData& removed) {
        // Once the news is gone its toast can't come back, so the room no longer has to be
        // remembered. The set is written only if it really lost an entry.
        if (isFinishedGame(removed) && _finishedGames.erase(removed.Id)) SaveFinishedGames();
    });
    _services->RemoteNotifications->OnRemoteNotificationReceived.subscribe(this, [this](shell::RemoteNotificationData) {
        // The content of the push isn't read: whatever it says, the hub is requested afresh,
        // unless the feature is off.
        if (_isFeatureAvailable) _multiplayerManager.RequestGameHub();
    });
    localeAdapter->LocaleChangeEvent.subscribe(this, [this](const std::string&) { UpdateFeatureState(); });
    // Has to come before UpdateFeatureState, which may show a toast at once: with the set still
    // empty, a game counted in an earlier run would be counted again.
    LoadFinishedGames();
    UpdateFeatureState();
}

void MultiplayerWrapper::UpdateFeatureState() {
    const std::string locale = kit::FindService<game::UserProfileManager>()->Locale();
    const bool isOffered = _services->LocaleProvider->GetSettings(locale).IsMultiplayerEnabled;
    // Only a change goes further. The flag starts as false, so a first locale without multiplayer
    // stops nothing and sends no unsubscription, while a first locale with it starts everything.
    if (std::exchange(_isFeatureAvailable, isOffered) == isOffered) return;
    auto& notifications = _multiplayerManager.NotificationController();
    if (isOffered) {
        _multiplayerManager.StartMultiplayerLoop();
        notifications.TryToShowToast(false);
    } else {
        _multiplayerManager.StopMultiplayerLoop();
        notifications.StopShowingToasts();
        notifications.HideToast();
    }
    _remoteNotificationsController->SetRemoteNotificationsEnabled(isOffered);
}

void MultiplayerWrapper::OnToastClicked(const NotificationData& notification) {
    // For the other types the notification's id is taken as the room to open; a finished game has
    // nothing left to play, so its toast leads to the friends.
    if (notification.Type != MultiplayerNotificationType::GameFinished) return StartLevel(notification.Id);
    LeaveForFriends();
}

void MultiplayerWrapper::StartLevel(const std::string& roomId) {
    auto& ui = _multiplayerManager.UiAdapter();
    const multiplayer::ActiveGameData* game = _multiplayerManager.GameHubDataManager().GetActiveGame(roomId);
    // The toast can outlive its game: the room may have left the active games by the time of the
    // click.
    if (!game) return ui.OpenSomethingWrongPopup();
    // Read before the waiting indicator opens, so that the indicator can't be taken for the screen
    // the player came from.
    const std::string fromScreenId = ui.TopScreenId();
    ui.OpenWaitingIndicator();
    _multiplayerManager.StartLevel(game->RoomId, game->SessionId, game->LevelId, game->LevelVersion, fromScreenId,
                                   [&ui](bool isStarted, ErrorReason reason) {
                                       // Closed on success and failure alike, and before any error
                                       // popup opens.
                                       ui.CloseWaitingIndicator();
                                       if (!isStarted) ui.OpenErrorPopup(reason);
                                   });
}

// The program may end while the news is on the screen, and shows it again in its next run.

void MultiplayerWrapper::LoadFinishedGames() {
    const auto queue = kit::FindService<multiplayer::NotificationDataManager>();
    for (const std::string& roomId : kit::FindService<IDataProvider>()->GetValue<Rooms>(FinishedGamesKey))
        if (queue->FindNotification(roomId)) _finishedGames.insert(roomId);
}

// Writes the whole set each time, so a room erased from it disappears from the stored list as
// well.
void MultiplayerWrapper::SaveFinishedGames() const {
    kit::FindService<IDataProvider>()->SetValue(FinishedGamesKey, Rooms(_finishedGames.begin(), _finishedGames.end()));
}

/// A game whose end no board has shown.
void MultiplayerWrapper::CountFinishedGame(const std::string& roomId) {
    // Held in a local so that it lasts until the method ends, whichever return is taken.
    const auto deed = engine::app().saves().together();
    // The room is already in the set here and is stored before the game is looked up, so it stays
    // marked even if the hub has no record of it.
    SaveFinishedGames();
    kit::FindService<IDataProvider>()->ForceSave();
    const multiplayer::FinishedGameData* game = _multiplayerManager.GameHubDataManager().GetFinishedGame(roomId);
    if (!game) return;
    // Tournaments are optional; without the service the play count and the match total still go
    // up.
    if (const auto tournaments = kit::FindService<game::IGameTournaments>())
        tournaments->LevelCompleted(game->PlayerScore);
    game::SaveDataManager& saves = *_services->SaveDataManager;
    saves.ContentProgress.IncrementLevelPlayCount(game->LevelId, game::GameMode::Multiplayer);
    // One more match on top of the stored total: 41 becomes 42.
    saves.ProgressAnalytics.SetTotalMatches(saves.ProgressAnalytics.TotalMatches() + 1);
    saves.ContentProgress.Save(false);
    saves.ProgressAnalytics.Save(false);
    ReportFinishedGame(*game);
}

void MultiplayerWrapper::ReportFinishedGame(const multiplayer::FinishedGameData& game) {
    const auto found = _services->ContentProvider->FindLevelById(game.LevelId);
    // A level the content provider doesn't know, or a game without a local save, is left out of
    // the report. Its play count and match total have been raised by then.
    if (!found) return;
    auto& games = _services->SaveDataManager->GamesInProgress;
    const game::GameInstanceData* saved = games.Multiplayer.Get(found->Level, game.RoomId);
    if (!saved) return;
    _services->DudurazarAnalytics->SendGameFinish(
        found->Locale, game.RoomId, game.LevelId,
        _services->ContentProvider->GetLevelNumber(found->Locale, game.LevelId), game.PlayerScore, game.OpponentScore,
        saved->AnalyticsData);
    // Deleted only after the report, which reads AnalyticsData through a pointer to this very
    // save.
    games.Multiplayer.Delete(found->Level, game.RoomId);
}

bool MultiplayerWrapper::IsMainMenuButtonDisplayed() const {
    return IsInitialized() && _multiplayerManager.ProfileDataManager().IsMainMenuButtonDisplayed();
}

void MultiplayerWrapper::SetMainMenuButtonDisplayed(bool displayed) {
    if (IsInitialized()) _multiplayerManager.ProfileDataManager().SetMainMenuButtonDisplayed(displayed);
}

void MultiplayerWrapper::RequestProfile(std::function<void()> completed) {
    // Called for a failed request as well as a successful one, so completed must not be empty and
    // can't tell the two apart.
    _multiplayerManager.RequestProfile([completed](const auto&) { completed(); });
}

bool MultiplayerWrapper::IsTabWindow(const ui::IWindowController& window) const {
    return window.ScreenId() == shell::Constants::ScreenId::MultiplayerScreen;
}

void MultiplayerWrapper::OpenWindow(ui::IWindowsManager& windows,
                                    std::optional<menus::MultiplayerWindowSettings> settings) {
    // Without settings the hub is updated; with them, only if NeedToUpdateGameHub says so.
    windows.Open<multiplayer::MultiplayerWindowController>({!settings || settings->NeedToUpdateGameHub}, false);
}

void MultiplayerWrapper::OpenAddFriendPopup(ui::IWindowsManager& windows) {
    windows.Open<multiplayer::AddFriendPopupController>(true);
}

std::unique_ptr<session::BaseGameplayController> MultiplayerWrapper::CreateGameplayController() {
    return std::make_unique<MultiplayerGameplayController>(_multiplayerManager);
}

void MultiplayerWrapper::HideNotificationToast() {
    if (IsInitialized()) _multiplayerManager.NotificationController().HideToast();
}

void MultiplayerWrapper::RequestGameSwap(const std::string& roomId, const std::string& sessionId,
                                         const std::u16string& letters, std::function<void(SwapAnswer)> answer) {
    _multiplayerManager.RequestGameSwap(roomId, sessionId, letters, [answer](const auto& command) {
        if (command.IsSuccessful()) return answer(SwapAnswer::Accepted);
        // Sorts a failure for the caller: a network error becomes Unreachable, any other reason
        // Failed. The answer function is called without a check, so it must not be empty.
        answer(IsNetworkError(command.ErrorReason()) ? SwapAnswer::Unreachable : SwapAnswer::Failed);
    });
}

std::string MultiplayerWrapper::OpponentName() const {
    if (!IsInitialized()) return "";
    // Looks up the room of the manager's active game, so the name follows whichever game is active
    // at the time of the call.
    return _multiplayerManager.GameHubDataManager().GetOpponentName(_multiplayerManager.ActiveGameData().RoomId);
}

}  // namespace quillora::app
