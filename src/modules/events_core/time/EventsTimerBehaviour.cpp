/*
 * Keeps a list of timers and calls each callback once its moment has come by the clock it was
 * given. `SetupTimer` fills the list, and `UpdateAllTimers` empties it of what is due, on every
 * update, on a change of focus and when a session starts or merges. A fired timer leaves through
 * `StopTimer`, the same way as one stopped by its owner, so handles to it read as none in both
 * cases.
 */
#include "modules/events_core/time/EventsTimerBehaviour.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"

namespace quillora::events {

engine::Ref<EventsTimerBehaviour> EventsTimerBehaviour::_Instance;

EventsTimerBehaviour* EventsTimerBehaviour::Instance() {
    if (!_Instance) {
        engine::Object& object = engine::Object::create("EventsTimerBehaviour");
        object.keepAcrossScenes();
        _Instance = &object.add<EventsTimerBehaviour>();
    }
    return _Instance.get();
}

void EventsTimerBehaviour::onCreated() {
    engine::app().onFocusChanged.subscribe(this, [this](bool) { UpdateAllTimers(); });
}

EventsTimerBehaviour::Timer EventsTimerBehaviour::SetupTimer(core::DateTime targetTime,
                                                             engine::Callback<void()> callback,
                                                             const modules::IClock& clock) {
    // A match is looked for before the moment is compared with the clock. A timer that is due but
    // still waits for the next update is thus handed back, and its callback isn't run both here
    // and there.
    for (const auto& timer : _timers)
        if (timer->TargetTime == targetTime && timer->Callback == callback && timer->Clock == &clock)
            return timer.get();
    if (targetTime <= clock.Now()) {
        callback();
        return nullptr;
    }
    TimerData& timer = *_timers.emplace_back(std::make_unique<TimerData>());
    timer.TargetTime = targetTime;
    timer.Callback = std::move(callback);
    timer.Clock = &clock;
    return &timer;
}

void EventsTimerBehaviour::StopTimer(const Timer& timer) {
    if (!timer || !_Instance) return;
    // The raw pointer is taken before erasing, because the handle reads as none as soon as its
    // timer is destroyed.
    std::erase_if(_Instance->_timers, [stopped = timer.get()](const auto& each) { return each.get() == stopped; });
}

void EventsTimerBehaviour::OnSessionStateChanged(platform::NimboSessionState state) {
    using enum platform::NimboSessionState;
    if (state == started || state == merged) UpdateAllTimers();
}

void EventsTimerBehaviour::UpdateAllTimers() {
    // Callbacks may add or stop timers and so change `_timers`, which is why the due ones are
    // first gathered as handles. A timer added by a callback waits for the next pass.
    std::vector<Timer> due;
    for (const auto& timer : _timers)
        if (timer->IsDue()) due.emplace_back(timer.get());
    // An event starts before it ends, also when both moments have passed unseen.
    std::ranges::stable_sort(due, {}, [](const Timer& timer) { return timer->TargetTime; });
    for (const Timer& timer : due) {
        if (!timer) continue;  // an earlier one has stopped it
        // Stopping destroys the timer together with its callback, so a copy is kept to call. The
        // timer goes first, so that a callback asking for the same timer again isn't given the one
        // that has just fired.
        const auto callback = timer->Callback;
        StopTimer(timer);
        engine::guarded([&] { callback(); });
    }
}

}  // namespace quillora::events
