/*
 * Runs the tab of games with friends: it shows what the managers hold, asks the server for news
 * and starts games. Each showing calls `RequestNews`; when the hub's data change, an event leads
 * back to `UpdateGameHub`, which builds all rows again. Clicks on rows come back as ids, which are
 * looked up in the current data before a level starts. The waiting indicator opened by such a
 * click stays until the start has failed or `StartLevel` has its answer.
 */
#include "modules/multiplayer/ui/hub/MultiplayerWindowController.h"

#include "core/app/ApplicationUtils.h"
#include "engine/base/WhileAlive.h"
#include "modules/multiplayer/ui/popups/AddFriendPopupController.h"
#include "modules/multiplayer/ui/popups/EditNamePopupController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::multiplayer {

using Window = MultiplayerWindowController;
using engine::whileAlive;
using Action = std::function<void()>;

void Window::OnInit() {
    multiplayer::Manager().GameHubDataChangedEvent.subscribe(this, [this] {
        UpdateGameHub();
        SetPlayerInfo(multiplayer::Manager().PlayerName());
    });
    // The event tells only of later changes, so what is known by now is shown at once.
    UpdateGameHub();
    SetPlayerInfo(multiplayer::Manager().PlayerName());
}

// ---- Coming and going

void Window::ShowLogic(Action onComplete) {
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    _tabBarController->SetButtons(multiplayer::Manager().UiAdapter().GetTabBarButtons(),
                                  ui::TabBarButtonType::CustomButton1);
    _tabBarController->Show();
    RequestNews();
}

void Window::HideLogic(Action onComplete) {
    _tabBarController->Hide();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

// The show logic runs before the fade, so the content is in place while it appears. `PlayHide`
// does the reverse, and runs the hide logic only when the fade has ended.
void Window::PlayShow(Action showLogic, Action onComplete) {
    _fade.stop();
    if (showLogic) showLogic();
    Fade(0, 1, std::move(onComplete));
}

void Window::PlayHide(Action hideLogic, Action onComplete) {
    Fade(1, 0, [hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)] {
        if (hideLogic) hideLogic();
        if (onComplete) onComplete();
    });
}

void Window::Fade(float from, float to, Action onComplete) {
    constexpr float Duration = 0.2f;
    _fade.play(engine::fade(_mainCanvasGroup, to).from(from).over(Duration).onCompleted(std::move(onComplete)));
}

void Window::OnSubscribe() {
    const auto playClick = [] { multiplayer::Manager().UiAdapter().PlayButtonClick(); };
    Manager().SetOnEscape(utils::ApplicationUtils::GoToBackground);  // there is nothing behind a tab
    _tabBarController->Subscribe(
        [](ui::TabBarButtonType tab) { multiplayer::Manager().UiAdapter().OnTabBarClick(tab); }, playClick);
    // Holds only the window's own buttons. Clicks on rows are subscribed by the rows themselves
    // and don't end with `_input`.
    _input = {_addFriendButton->onClick.subscribe(this, &Window::OnAddFriendClick),
              _playerInfoView->EditNameButton().onClick.subscribe(this, &Window::OnEditPlayerName)};
}

void Window::OnUnsubscribe() {
    _tabBarController->Unsubscribe();
    _input.end();
}

// ---- What it shows

void Window::RequestNews() {
    MultiplayerManager& manager = multiplayer::Manager();
    // Copies the flag, because `_settings` is cleared below, before the profile's answer may come.
    const auto requestGameHub = [isWanted = _settings.NeedToUpdateGameHub] {
        if (isWanted) multiplayer::Manager().RequestGameHub();
    };
    // The hub is asked for only once there is a profile. If the profile's request fails, this
    // showing goes on with the data at hand, without a popup.
    if (manager.IsProfileInitialized())
        requestGameHub();
    else
        manager.RequestProfile([requestGameHub](const RequestProfileCommand& command) {
            if (command.IsSuccessful()) requestGameHub();
        });
    // The settings count for one showing. The next one starts from the defaults unless `Open`
    // gives new ones.
    _settings = {};
    manager.LevelAdapter().FetchRemoteCatalogs();
    manager.ProfileDataManager().RemoveAllNotificationBadges();
}

void Window::UpdateGameHub() {
    MultiplayerManager& manager = multiplayer::Manager();
    const auto& hub = manager.GameHubDataManager();
    const auto cells = GetCells(
        {.ActiveGames = hub.ActiveGames(), .FinishedGames = hub.FinishedGames(), .Friends = hub.Friends()},
        manager.PlayerName(), [this](const std::string& roomId) { OnActiveGameClicked(roomId); },
        [this](const std::string& userId) { OnFriendClicked(userId); });
    // Passes the present scroll position, so an update while the player is reading doesn't send
    // him back to the top.
    _scrollerView->SetCells(cells, _scrollerView->NormalizedScrollPosition());
    // The notice and the list exclude each other; both follow from the rows just set.
    _noGamesOrFriendsObject->setActive(_scrollerView->IsEmpty());
    _gameHubObject->setActive(!_scrollerView->IsEmpty());
}

void Window::SetPlayerInfo(const std::string& name) {
    const auto& profile = multiplayer::Manager().ProfileDataManager();
    _playerInfoView->SetName(name);
    _victoryCountText->setText(std::to_string(profile.WinCount()));
    _gameCountText->setText(std::to_string(profile.GameCount()));
}

// ---- What the player does

void Window::OnAddFriendClick() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    // Sent before the connection is checked, so a press without internet is counted too. The same
    // holds for a friend's row, but not for a running game.
    multiplayer::Manager().Analytics().SendScreenAction(Id, "add_friend");
    if (CheckInternet()) Manager().Open<AddFriendPopupController>(true);
}

void Window::OnFriendClicked(const std::string& userId) {
    // Rows can still report clicks after `OnUnsubscribe`, so these have to be turned away by hand.
    if (!IsSubscribed()) return;
    MultiplayerManager& manager = multiplayer::Manager();
    manager.Analytics().SendScreenAction(Id, "new_game");
    manager.UiAdapter().PlayButtonClick();
    if (!CheckInternet()) return;
    // The row carries only an id, and the friend may have gone from the data since it was built.
    const FriendData* chosen = manager.GameHubDataManager().FindFriend(userId);
    if (!chosen) return manager.UiAdapter().OpenSomethingWrongPopup();
    manager.UiAdapter().OpenWaitingIndicator();
    manager.NotificationController().SoftHideToast();
    manager.RequestStartGame(chosen->RoomId, [self = engine::Ref(this), &manager](const RequestStartGameCommand& game) {
        // The window may be gone when the answer comes, so `self` is tested before use. On this
        // path the indicator stays open, and `StartLevel` closes it.
        if (game.IsSuccessful() && self)
            return self->StartLevel(game.RoomId(), game.SessionId(), game.LevelId(), game.LevelVersion(), true);
        manager.RequestGameHub();
        manager.UiAdapter().CloseWaitingIndicator();
        manager.UiAdapter().OpenErrorPopup(game.ErrorReason());
    });
}

void Window::OnActiveGameClicked(const std::string& roomId) {
    if (!IsSubscribed() || !CheckInternet()) return;
    MultiplayerManager& manager = multiplayer::Manager();
    manager.UiAdapter().PlayButtonClick();
    const ActiveGameData* game = manager.GameHubDataManager().GetActiveGame(roomId);
    if (!game) return manager.UiAdapter().OpenSomethingWrongPopup();
    // A game that waits for the opponent can only be looked at, so it is reported apart from one
    // that goes on.
    manager.Analytics().SendScreenAction(
        Id, game->Status == MultiplayerGameStatus::WaitingForOpponent ? "view" : "continue");
    manager.UiAdapter().OpenWaitingIndicator();
    StartLevel(game->RoomId, game->SessionId, game->LevelId, game->LevelVersion, false);
}

void Window::StartLevel(const std::string& roomId, const std::string& sessionId, std::uint32_t level,
                        std::uint32_t version, bool isNew) {
    MultiplayerManager& manager = multiplayer::Manager();
    // Captures the manager but not the window, so the answer is handled even if the window has
    // gone by then. A new game asks for the hub whether or not its level started, since the room
    // isn't in the data at hand.
    manager.StartLevel(roomId, sessionId, level, version, Id, [&manager, isNew](bool isStarted, ErrorReason reason) {
        manager.UiAdapter().CloseWaitingIndicator();
        if (!isStarted) manager.UiAdapter().OpenErrorPopup(reason);
        if (isNew) manager.RequestGameHub();
    });
}

void Window::OnEditPlayerName() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    if (!CheckInternet()) return;
    Manager().Open<EditNamePopupController>(
        {.SaveNameAction = [this](const std::string& name) { OnSavePlayerName(name); },
         .Name = multiplayer::Manager().ProfileDataManager().UserName()},
        true);
}

void Window::OnSavePlayerName(const std::string& name) {
    // By the time of the answer the player may have put it away and opened another.
    const engine::Ref popup(Manager().GetController<EditNamePopupController>());
    // `whileAlive` drops the answer if this window is gone. The popup is closed on success and on
    // failure alike, so an error isn't shown behind it.
    multiplayer::Manager().RequestProfile(
        name, whileAlive(this, [this, popup](const RequestProfileCommand& command) {
            if (popup) Manager().Close<EditNamePopupController>();
            if (!command.IsSuccessful())
                return multiplayer::Manager().UiAdapter().OpenErrorPopup(command.ErrorReason());
            SetPlayerInfo(multiplayer::Manager().ProfileDataManager().UserName());
            // Rows of finished games carry the player's name as a copy, so they must be built
            // again.
            UpdateGameHub();
        }));
}

}  // namespace quillora::multiplayer
