/*
 * Gives the main menu's buttons their actions and decides what may appear over the menu. The
 * button actions are free functions that look up their services when clicked, so they do not
 * depend on this window staying alive. After each showing, and again after a popup closes, a pass
 * runs one frame later: module popups go first, and cross promotion is tried only if none was
 * shown. Requests that arrive while the window is subscribed try their own kind directly.
 */
#include "screens/menus/MainMenuWindowController.h"

#include "core/app/ApplicationUtils.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "screens/menus/TabBarManager.h"
#include "screens/menus/settings/SettingsWindow.h"
#include "shell/Constants.h"
#include "shell/ads/CrossPromoController.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/kit/motion/CoroutineUtils.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::menus {

using kit::CommonPopups;
using kit::FindService;
using kit::PlayButtonClick;
using shell::CrossPromoController;
using Screens = shell::Constants::ScreenId;

// What the buttons do needs no window, and may end it.
namespace {

game::DudurazarAnalytics& Analytics() {
    return *FindService<game::DudurazarAnalytics>();
}

void RequestGame(bool tryLoadSave) {
    FindService<game::GameController>()->RequestGameStart(game::GameMode::Default, Screens::MainScreen, std::nullopt,
                                                          tryLoadSave);
}

// Both answers close the popup last, after the game has been requested or the return to the main
// screen reported. The close is skipped when no window is on top.
void OnAreYouSureAnswer(bool isYes) {
    Analytics().SendScreenAction(Screens::AreYouSurePopup, isYes ? "yes" : "no");
    PlayButtonClick();
    const auto windows = FindService<ui::WindowsManager>();
    isYes ? RequestGame(false) : Analytics().SendScreen(Screens::MainScreen, Screens::AreYouSurePopup);
    if (windows && windows->GetTop()) windows->Close<ui::NimboPopupController>();
}

void StartGame() {
    PlayButtonClick();
    // Without a saved game there is nothing to lose, so a new one starts at once; otherwise the
    // player is asked first.
    if (!MainMenuWindowView::HasSavedGame()) return RequestGame(false);
    CommonPopups::OpenAreYouSurePopupStatic([] { OnAreYouSureAnswer(true); }, [] { OnAreYouSureAnswer(false); });
}

void ContinueGame() {
    PlayButtonClick();
    RequestGame(true);
}

void OpenFriends() {
    const auto friends = FindService<IMultiplayerMenu>();
    // Someone who already has games or friends gets the tab without a connection test. Only adding
    // a first friend is stopped by a missing network.
    if (friends->HasActiveGamesOrFriends())
        return FindService<TabBarManager>()->OpenMultiplayer(nullptr,
                                                             MultiplayerWindowSettings{.NeedToUpdateGameHub = true});
    if (engine::app().device().reachability() == engine::Reachability::None)
        return CommonPopups::OpenNoInternetPopupStatic();
    if (const auto windows = FindService<ui::WindowsManager>()) friends->OpenAddFriendPopup(*windows);
}

void OnPlayWithFriend() {
    PlayButtonClick();
    Analytics().SendScreenAction(Screens::MainScreen, "play_with_friend");
    const auto friends = FindService<IMultiplayerMenu>();
    if (friends->IsProfileInitialized()) return OpenFriends();
    CommonPopups::OpenWaitingIndicatorStatic();
    // The callback comes whatever the result, so the indicator is closed on failure too, and
    // `OpenFriends` then chooses by what is known. It captures nothing of the window, which may be
    // gone by then.
    friends->RequestProfile([] {
        CommonPopups::CloseWaitingIndicatorStatic();
        OpenFriends();
    });
}

}  // namespace

std::string MainMenuWindowController::ScreenId() const {
    return Screens::MainScreen;
}

// Everything added to `_requests` here is dropped in `OnUnsubscribe`, so each subscription starts
// afresh. The popup check at the end is skipped while a pass is already pending, since that pass
// looks for popups itself.
void MainMenuWindowController::OnSubscribe() {
    Manager().SetOnEscape(utils::ApplicationUtils::GoToBackground);
    // Unlike the free functions this one needs the window. The view drops its actions on
    // unsubscribing, so it is not run from there afterwards.
    const auto onSettings = [this] {
        PlayButtonClick();
        SettingsWindowController::OpenOver(Manager(), ScreenId());
    };
    const auto onTab = [](ui::TabBarButtonType tab) { FindService<TabBarManager>()->OnTabClicked(tab); };
    // The values are matched to the fields of `Actions` by position. The first four have the same
    // type, so swapping two of them would still compile.
    View().Subscribe({StartGame, ContinueGame, onSettings, OnPlayWithFriend, onTab});
    if (const auto popups = FindService<IMainScreenPopups>())
        _requests.add(popups->OnPopupRequested().subscribe(this, [this] { TryShowPopups(); }));
    if (const auto crossPromo = FindService<CrossPromoController>())
        _requests.add(crossPromo->OnCrossPromoRequested.subscribe(this, [this] { TryShowCrossPromo(); }));
    // What a module had to say while another window had the input.
    if (!_processing.isRunning())
        _processing = kit::CoroutineUtils::DoAfterFrames(&View(), 1, [this] { TryShowPopups(); });
}

void MainMenuWindowController::OnUnsubscribe() {
    _requests.end();
}

// Closing a popup leads back here, which is how one popup follows another until the modules have
// none left.
void MainMenuWindowController::ProcessInNextFrame() {
    if (GetView())
        _processing = kit::CoroutineUtils::DoAfterFrames(&View(), 1, [this] { PopupsAndCrossPromoProcessing(); });
}

// The other games are promoted only at a moment when no module has anything to say, and have this one chance.
void MainMenuWindowController::PopupsAndCrossPromoProcessing() {
    // A popup that was shown makes the first test false, so the promotion is not tried and is
    // barred for the session below. It is barred as well when its own attempt fails; only a
    // promotion that was really shown returns here.
    if (!TryShowPopups() && TryShowCrossPromo()) return;
    if (const auto crossPromo = FindService<CrossPromoController>()) crossPromo->DoNotShowInThisSession();
}

bool MainMenuWindowController::TryShowPopups() {
    const auto popups = FindService<IMainScreenPopups>();
    const auto crossPromo = FindService<CrossPromoController>();
    // A promotion that is on screen keeps its place: popups wait, just as they do while another
    // window is on top.
    if (!popups || !HasThePlayer() || (crossPromo && crossPromo->IsCrossPromoShowing())) return false;
    // The popup may outlive this window, so the callback holds a reference and tests it before
    // going on.
    return popups->ProcessMainScreenPopups([self = engine::Ref(this)] {
        if (self) self->ProcessInNextFrame();
    });
}

bool MainMenuWindowController::TryShowCrossPromo() {
    const auto crossPromo = FindService<CrossPromoController>();
    return crossPromo && HasThePlayer() && crossPromo->TryShowCrossPromo();
}

// Being subscribed is not enough, as another window may lie above; both must hold before anything
// is put over the menu.
bool MainMenuWindowController::HasThePlayer() const {
    return IsSubscribed() && Manager().GetTop() == this;
}

}  // namespace quillora::menus
