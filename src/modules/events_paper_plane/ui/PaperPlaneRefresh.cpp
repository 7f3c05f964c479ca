/*
 * Opens the loading screen, asks the event's backend for data and passes on one outcome to the
 * caller. Two things have to come together in either order: the screen has reported itself shown,
 * and an answer has arrived. Finish stores the answer, GoOn checks for both, and the callback runs
 * one frame later. Stop drops all of this state, so a wait that was left calls nothing.
 */
#include "modules/events_paper_plane/ui/PaperPlaneRefresh.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/base/WhileAlive.h"
#include "ui/framework/popups/LoadingScreen.h"

namespace quillora::paper_plane {

bool PaperPlaneRefresh::Start(ui::IWindowsManager& windows, std::pair<bool, int> sorting, IPaperPlaneEvent& ev,
                              float timeout, const Answers& answers) {
    // An earlier wait ends here even if this call then returns false.
    Stop();
    if (dynamic_cast<ui::NimboLoadingScreenController*>(windows.GetTop())) return false;  // it waits for something else
    ui::NimboLoadingScreenData screen{
        .OverrideSorting = sorting.first, .SortingOrder = sorting.second, .NeedBackInvokeOnBackButtonClick = false};
    screen.OnClose = engine::whileAlive(this, [this] { Stop(); });
    screen.OnSubscribe = engine::whileAlive(this, [this] {
        _isOnScreen = true;
        GoOn();
    });
    screen.OnBackButtonClick = engine::whileAlive(this, [this, back = answers.OnBack] {
        Stop();
        back();
    });
    if (!windows.Open<ui::NimboLoadingScreenController>(screen, false)) return false;

    PaperPlaneTournamentEventBackend& backend = ev.Backend();
    // Subscribed before the request goes out, so an answer that comes during RequestData is not
    // missed.
    _waiting = {backend.DataReceiveFailed.subscribe(this, [this, failed = answers.OnFailed](auto) { Finish(failed); }),
                backend.DataReceived.subscribe(this, [this, fresh = answers.OnFresh] { Finish(fresh); }),
                ev.EventStateChanged.subscribe(this, [this, &ev, fresh = answers.OnFresh] {
                    if (ev.IsTerminated()) Finish(fresh);  // nothing comes for it any more
                })};
    backend.RequestData(false, timeout);
    return true;
}

void PaperPlaneRefresh::Stop() {
    _waiting.end();
    _answer = nullptr;
    _isOnScreen = false;
}

void PaperPlaneRefresh::Finish(std::function<void()> answer) {
    _answer = std::move(answer);
    // The first outcome wins: with the subscriptions ended, a later one can't replace it.
    _waiting.end();
    GoOn();
}

/// The answer may come before the loading screen is there, and that can't leave in the frame of its arrival.
void PaperPlaneRefresh::GoOn() {
    if (!_isOnScreen || !_answer) return;
    const auto call = [this] {
        // Emptied before the call, so the answer runs once and may itself call Start. If Stop came
        // during the frame of delay, nothing is left to run.
        if (const auto answer = std::exchange(_answer, nullptr)) answer();
    };
    extensions::DelayFrames(*core::CoroutineManager::Instance(), engine::whileAlive(this, call), 1);
}

}  // namespace quillora::paper_plane
