/*
 * Turns one request into a window: the event's screen, an alert, or a loading screen with a wait
 * behind it. TryOpen stores the actions and the placement first, because the handlers use them
 * later. A wait can end by readiness, a failure, run-out patience, the closed loading screen or
 * the event's termination; each goes through StopWaiting, which lets only the first one act.
 */
#include "modules/events_core/toolkit/CommonEventScreenOpenerBase.h"

#include "modules/events_core/toolkit/Failures.h"

namespace quillora::events {

using enum EventsAlertPopupType;

bool CommonEventScreenOpenerBase::TryOpen(ScreenOpenerActions actions, std::string placement) {
    _actions = std::move(actions);
    _placement = std::move(placement);
    if (!IsCanTryOpenEventScreen()) return false;
    if (_ev.IsCanShowFullUi()) return _actions.OpenEventScreen(_placement);
    if (IsHasValidationError() || IsHasCrossValidationError()) return ShowAlert(SomethingWrong, After::Back);

    const DownloadInfo info = GetDownloadInfo();
    // The downloads have ended and the full UI still can't show, so listening alone might wait for
    // nothing. This comes before the error flags: with an old space error and a network, a
    // finished set is tried again instead of raising the disk alert.
    if (info.IsAllFinished && IsHaveSpaceToDownload())
        return IsNetworkReachable() ? RestartDownload() : ShowAlert(NoInternet, After::Back);
    if (info.HasSpaceError) return ShowAlert(NoDiskSpace, After::Back);
    // Offline, a last attempt would fail before anyone listens, and leave the player on the loading screen.
    if (info.HasOfflineError || !IsNetworkReachable()) return ShowAlert(NoInternet, After::Back);
    return info.HasOtherError ? ShowAlert(SomethingWrong, After::Back) : ListenDownload();
}

void CommonEventScreenOpenerBase::OnTerminated() {
    if (StopWaiting()) _actions.OpenStartScreen();
}

bool CommonEventScreenOpenerBase::ListenDownload() {
    const bool isOpen = _actions.OpenLoadingScreen([self = engine::Ref(this)] {
        if (self) self->StopWaiting();
    });
    if (!isOpen) return false;
    _waiting = {_ev.CanShowFullUi.subscribe(this, &CommonEventScreenOpenerBase::OnReady)};
    SubscribeToFails(
        _waiting, [this](PackageCallbackReason reason) { OnFailed(AlertFor(reason)); },
        [this] { OnFailed(SomethingWrong); });
    _isWaitOnLoadingScreen = true;
    _patience.play(
        engine::sequence().wait(PatienceOnLoading).onCompleted([this] { OnFailed(AlertFor(ReasonAfterPatience())); }));
    if (_ev.IsCanShowFullUi())  // while the loading screen opened
        OnReady();
    return true;
}

bool CommonEventScreenOpenerBase::RestartDownload() {
    const bool isOpen = ListenDownload();
    // The wait is set up first so that a failure during the restart is heard. It may already be
    // over through OnReady, and then nothing is downloaded again.
    if (_isWaitOnLoadingScreen) ResetFailsAndRestartDownload();
    return isOpen;
}

bool CommonEventScreenOpenerBase::StopWaiting() {
    _waiting.end();
    _patience.stop();
    return std::exchange(_isWaitOnLoadingScreen, false);
}

void CommonEventScreenOpenerBase::OnReady() {
    if (StopWaiting() && !_actions.OpenEventScreen(_placement)) _actions.OpenStartScreen();
}

void CommonEventScreenOpenerBase::OnFailed(EventsAlertPopupType popupType) {
    // An alert that hasn't opened has no buttons to lead to the start screen, so go there
    // directly.
    if (StopWaiting() && !ShowAlert(popupType, After::StartScreen)) _actions.OpenStartScreen();
}

bool CommonEventScreenOpenerBase::ShowAlert(EventsAlertPopupType popupType, After after) const {
    EventsAlert alert{.PopupType = popupType};
    if (after == After::StartScreen) {
        alert.OnClickButton1 = alert.OnClickButton2 = _actions.OpenStartScreen;
        alert.UseBack = false;
    }
    return _actions.ShowAlertPopup(alert, _placement);
}

}  // namespace quillora::events
