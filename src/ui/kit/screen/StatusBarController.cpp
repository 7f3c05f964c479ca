/*
 * Keeps the device's status bar in step with the windows and the advertisements. A newly opened
 * top window is awaited until it is shown, and then its style and visibility are applied;
 * advertisement states change the visibility only. Both paths end in `ShowStatusBar`, which drops
 * requests that would change nothing.
 */
#include "ui/kit/screen/StatusBarController.h"

#include "core/di/ProjectContext.h"
#include "core/time/Updaters.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::kit {

using engine::Ref;

void StatusBarController::OnInitialize() {
    _utils = core::ProjectContext::GetInstance<platform::INimboUtils>();
    const auto ads = core::ProjectContext::GetInstance<platform::IAdsManager>();
    ui::WindowsManager::OpenWindowStatic.subscribe(this, &StatusBarController::OnWindowOpened);
    ads->InterstitialStateChanged().subscribe(this, &StatusBarController::OnAdStateChanged);
    ads->RewardedStateChanged().subscribe(this, &StatusBarController::OnAdStateChanged);
    // Comes last, so that whoever waits for this controller finds it already subscribed.
    SetInitialized();
}

void StatusBarController::OnWindowOpened(ui::IWindowController& opened, ui::IWindowsManager& windows) {
    constexpr float LongestWait = 4;  // seconds
    if (windows.GetTop() != &opened) return;
    const Ref window(&opened);
    // The wait spans frames, in which the controller, the window or the manager may go, or another
    // window may come on top. Hence the weak captures and the second look at the top. The bool is
    // ignored: only these checks decide.
    const auto apply = [self = Ref(this), window, manager = Ref(&windows)](bool) {
        if (self && window && manager && window == manager->GetTop())
            self->SetStatusBarState(window->StatusBar(), window->IsStatusBar());
    };
    // A window that has gone ends the wait too, and `apply` then does nothing.
    CoroutineUtils::PendingActionByCondition(
        core::CoroutineManager::Instance(), [window] { return !window || window->IsShown(); }, apply, LongestWait);
}

void StatusBarController::OnAdStateChanged(platform::AdState state) {
    if (state == platform::AdState::closed || state == platform::AdState::noads) ShowStatusBar(true, false);
    if (state != platform::AdState::showing) return;
    CoroutineUtils::DoAfterFrame(core::CoroutineManager::Instance(), [self = Ref(this)] {
        if (self) self->ShowStatusBar(false, false);
    });
}

void StatusBarController::SetStatusBarState(platform::StatusBarStyle statusBarStyle, bool isEnable) {
    // A style counts as new only if the bar is to be seen, the window names one other than
    // `Default`, and it differs from the current one.
    const bool isNewStyle =
        isEnable && statusBarStyle != platform::StatusBarStyle::Default && statusBarStyle != _utils->StatusBar();
    if (isNewStyle) _utils->SetStatusBar(statusBarStyle);
    ShowStatusBar(isEnable, isNewStyle);
}

void StatusBarController::ShowStatusBar(bool value, bool forceToAction) {
    // Compares with the last request. With the bar shown, asking for true again does nothing,
    // unless a new style forces the call so that it takes effect.
    if (value == _utils->IsStatusBarShowLastInvoke() && !forceToAction) return;
    value ? _utils->ShowStatusBar() : _utils->HideStatusBar();
}

}  // namespace quillora::kit
