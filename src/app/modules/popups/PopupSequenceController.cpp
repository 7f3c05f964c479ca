/*
 * Asks the bound modules in a fixed order whether they have a popup to show, and stops at the
 * first that opens one. Modules are looked up anew for each request, and their own requests are
 * passed on through a single event. A result that is still due holds back invitations for a
 * limited time, tracked by one waiting routine.
 */
#include "app/modules/popups/PopupSequenceController.h"

#include "app/modules/popups/PopupModules.h"
#include "core/time/Updaters.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using kit::FindService;

PopupSequenceController::PopupSequenceController() {
    ListenToModules();
    core::ProjectContext::GetGlobalContext().TypeBound().subscribe(this, [this](core::Type type) {
        if (type == &engine::typeOf<ILiveEventsPopups>() || type == &engine::typeOf<ITournamentsPopups>())
            ListenToModules();
    });
}

void PopupSequenceController::ListenToModules() {
    const auto passOn = [this] { _onPopupRequested.raise(); };
    // This runs again whenever a module is bound; without ending the old subscriptions, one
    // request would be passed on several times.
    _requests.end();
    if (const auto events = FindService<ILiveEventsPopups>())
        _requests.add(events->RequestToShowPopup().subscribe(passOn));
    if (const auto tournaments = FindService<ITournamentsPopups>())
        _requests.add(tournaments->RequestToShowPopup().subscribe(passOn));
}

bool PopupSequenceController::ProcessMainScreenPopups(std::function<void()> onPopupClosed) {
    const auto events = FindService<ILiveEventsPopups>();
    const auto tournaments = FindService<ITournamentsPopups>();
    if (events && events->TryShowMainScreenPopUp(onPopupClosed)) return true;
    if (tournaments && tournaments->TryShowPendingPopUp(onPopupClosed)) return true;
    // The callback is copied for the earlier attempts, as each may decline, and moved only into
    // this last one. A tournament's missing result holds back an event's invitation too.
    return events && !IsResultDue() && events->TryShowInvitation(std::move(onPopupClosed));
}

bool PopupSequenceController::AwaitsResult() {
    const auto events = FindService<ILiveEventsPopups>();
    const auto tournaments = FindService<ITournamentsPopups>();
    return (events && events->AwaitsResult()) || (tournaments && tournaments->AwaitsResult());
}

bool PopupSequenceController::IsResultDue() {
    if (!AwaitsResult()) return false;
    // One wait serves all the calls made while it runs. Asked after 3 seconds, this still answers
    // true; after 9 it answers false, though the result hasn't come.
    if (!_wait.isRunning()) {
        _isPatient = true;
        _wait = core::CoroutineManager::Instance()->StartCor(WaitForResult());
    }
    return _isPatient;
}

engine::Routine PopupSequenceController::WaitForResult() {
    constexpr float LongestWaitSeconds = 8;  // an event's service knows of its end some seconds later
    co_await engine::seconds(LongestWaitSeconds);
    // Must precede the event: a listener that asks for popups at once would otherwise still find
    // the invitation held back.
    _isPatient = false;
    _onPopupRequested.raise();
    // Keeps the routine running while the result is missing, so that IsResultDue doesn't start a
    // new wait and become patient again.
    co_await engine::until([] { return !AwaitsResult(); });
}

bool PopupSequenceController::ProcessWinScreenRewardedPopup(bool isWin, std::function<void()> onFinallyDone) {
    const auto events = FindService<ILiveEventsPopups>();
    return events && events->TryShowRewardedPopup(isWin, std::move(onFinallyDone));
}

bool PopupSequenceController::ProcessWinScreenPopups() {
    const auto tournaments = FindService<ITournamentsPopups>();
    return tournaments && tournaments->HasAchievements() && tournaments->TryShowPendingPopUp(nullptr);
}

void PopupSequenceContext::InitContainer() {
    // All three bindings share one controller, and with it one wait and one event.
    const auto controller = std::make_shared<PopupSequenceController>();
    Container().Bind(controller);
    Container().Bind<menus::IMainScreenPopups>(controller);
    Container().Bind<session::IWinScreenPopups>(controller);
}

}  // namespace quillora::app
