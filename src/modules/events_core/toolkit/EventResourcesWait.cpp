/*
 * Takes a tap through the loading screen to the event's screen or the start screen. Open keeps the
 * request; the result or the end of the patience leads to Finish, which uses the request up. Stop
 * drops the request, the subscription and both timers together, so no second ending follows.
 */
#include "modules/events_core/toolkit/EventResourcesWait.h"

#include "modules/events_core/toolkit/Failures.h"

namespace quillora::events {

void EventResourcesWait::Open(Request request, engine::Event<PackageCallbackReason>& resourcesLoaded) {
    constexpr float LeastStay = 1;
    Stop();
    _request = request;
    if (request.IsLoaded) return Finish(PackageCallbackReason::Success);
    if (!IsNetworkReachable()) return Finish(PackageCallbackReason::NoInternet);

    const auto onClosed = [self = engine::Ref(this)] {
        if (self) self->Stop();
    };
    if (request.Popups.Ui->ShowLoadingScreen(onClosed, request.Popups.Meta)) {
        _waiting = {resourcesLoaded.subscribe(this, &EventResourcesWait::OnLoaded)};
        _leastStay.play(engine::sequence().wait(LeastStay).onCompleted([this] {
            if (_result) Finish(*_result);
        }));
        _patience.play(
            engine::sequence().wait(PatienceOnLoading).onCompleted([this] { Finish(ReasonAfterPatience()); }));
    }
    // Comes after the subscription, so that an answer given at once is still heard.
    request.DownloadResources();
}

void EventResourcesWait::Stop() {
    _waiting.end();
    _leastStay.stop();
    _patience.stop();
    _result.reset();
    _request.reset();
}

void EventResourcesWait::OnLoaded(PackageCallbackReason reason) {
    _waiting.end();
    _result = reason;
    // A result after 0.4 s is kept until the first second is over; one after 3 s goes on at once.
    if (!_leastStay.isActive()) Finish(reason);
}

void EventResourcesWait::Finish(PackageCallbackReason reason) {
    // Moved out before Stop, which would drop it.
    const Request request = *std::move(_request);
    Stop();
    if (reason == PackageCallbackReason::Success && request.OpenEventScreen()) return;
    request.Popups.Ui->OpenStartScreen();
    // Success gets here too, when the event's screen didn't open.
    if (reason != PackageCallbackReason::BadFile)
        request.Popups.ShowAlert({.PopupType = AlertFor(reason)}, request.Placement);
}

}  // namespace quillora::events
