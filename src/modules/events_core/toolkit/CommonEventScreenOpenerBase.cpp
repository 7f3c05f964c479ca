#include "modules/events_core/toolkit/CommonEventScreenOpenerBase.h"

#include "modules/events_core/toolkit/Failures.h"

namespace quillora::events {

using enum EventsAlertPopupType;

bool CommonEventScreenOpenerBase::TryOpen(ScreenOpenerActions actions, std::string placement) {
    _actions = std::move(actions);
    _placement = std::move(placement);
    if (std::string error; !IsCanTryOpenEventScreen(error)) return false;
    if (_ev.IsCanShowFullUi()) return _actions.OpenEventScreen(_placement);
    if (IsHasValidationError() || IsHasCrossValidationError()) return ShowAlert(SomethingWrong, true);

    const DownloadInfo info = GetDownloadInfo();
    if (info.IsAllFinished && IsHaveSpaceToDownload())
        return IsNetworkReachable() ? ListenDownload(true) : ShowAlert(NoInternet, true);
    if (info.HasSpaceError) return ShowAlert(NoDiskSpace, true);
    // Offline, a last attempt would fail before anyone listens, and leave the player on the loading screen.
    if (info.HasOfflineError || !IsNetworkReachable()) return ShowAlert(NoInternet, true);
    return info.HasOtherError ? ShowAlert(SomethingWrong, true) : ListenDownload(false);
}

void CommonEventScreenOpenerBase::OnTerminated() {
    if (StopWaiting()) _actions.OpenStartScreen();
}

bool CommonEventScreenOpenerBase::ListenDownload(bool requestDownload) {
    const bool isOpen = _actions.OpenLoadingScreen([self = engine::Ref(this)] {
        if (self) self->StopWaiting();
    });
    if (!isOpen) return false;
    _waiting = {_ev.CanShowFullUi.subscribe(this, &CommonEventScreenOpenerBase::OnReady)};
    SubscribeToFails(
        _waiting, [this](PackageCallbackReason reason) { OnFailed(AlertFor(reason)); },
        [this] { OnFailed(SomethingWrong); });
    _isWaitOnLoadingScreen = true;
    if (_ev.IsCanShowFullUi())  // while the loading screen opened
        OnReady();
    else if (requestDownload)
        ResetFailsAndRestartDownload();
    return true;
}

bool CommonEventScreenOpenerBase::StopWaiting() {
    _waiting.end();
    return std::exchange(_isWaitOnLoadingScreen, false);
}

void CommonEventScreenOpenerBase::OnReady() {
    if (StopWaiting() && !_actions.OpenEventScreen(_placement)) _actions.OpenStartScreen();
}

void CommonEventScreenOpenerBase::OnFailed(EventsAlertPopupType popupType) {
    if (StopWaiting() && !ShowAlert(popupType, false)) _actions.OpenStartScreen();
}

bool CommonEventScreenOpenerBase::ShowAlert(EventsAlertPopupType popupType, bool useBack) const {
    const ScreenOpenerActions::Action onClick = useBack ? nullptr : _actions.OpenStartScreen;
    return _actions.ShowAlertPopup(popupType, onClick, onClick, _placement, useBack);
}

}  // namespace quillora::events
