/*
 * Each condition first looks whether it holds already, and otherwise leaves a subscription or a
 * timer in `_waiting`. Both ways end in `OnReached`, which ends the waiting and raises `Reached`;
 * `Abort` ends the waiting without that.
 */
#include "modules/events_core/conditions/EventStartConditions.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"

namespace quillora::events {

using core::VTime;

void EventStartConditionBase::Start() {
    if (!std::exchange(_isStarted, true)) OnStart();
}

void EventStartConditionBase::Abort() {
    _waiting.end();
}

void EventStartConditionBase::SetEvent(std::uint32_t eventType, std::uint32_t eventId) {
    _eventType = eventType;
    _eventId = eventId;
    _eventInfo = fmt::format("ev_type: {0}, ev_id: {1}", eventType, eventId);
}

void EventStartConditionBase::OnReached() {
    // Set before the event is raised, as the group reads `IsReached` when it hears of it.
    _isReached = true;
    _waiting.end();
    Reached.raise();
}

void EventStartConditionTime::WaitUntil(core::DateTime required) {
    _requiredDateTime = required;
    if (_clock.Now() >= required) return OnReached();
    const auto timer = EventsTimerBehaviour::Instance()->SetupTimer(required, [this] { OnReached(); }, _clock);
    // Wrapped as a subscription, so that ending `_waiting` stops the timer just as it ends the
    // other kinds of waiting.
    _waiting.add(engine::Subscription([timer] { EventsTimerBehaviour::StopTimer(timer); }));
}

void EventStartConditionDateLocal::OnStart() {
    WaitUntil(extensions::FromUnixTimestamp(_dateTimeUnix));
}

void EventStartConditionDateUtc::OnStart() {
    const core::DateTime now = VTime::UtcNow();
    // The date is moved by the device's offset from UTC, to compare with a clock that shows local
    // time: at two hours ahead, 1000 becomes 8200. The offset is the one at the start and isn't
    // taken again later.
    WaitUntil(extensions::FromUnixTimestamp(_dateTimeUnix) + (now.ToLocalTime() - now));
}

void EventStartConditionDays::OnStart() {
    constexpr std::uint32_t BeyondAnyLife = 1'000'000;  // and still inside the calendar
    const core::DateTime installDay = _appController.InstallDate().ToLocalTime().Date();
    // Counted in calendar days, not in spans of 24 hours: installed at 22:00 with `_days` of 1, it
    // is reached at 7:00 the next morning. The cap keeps a huge number from running past the last
    // date.
    WaitUntil(installDay.AddHours(StartHour).AddDays(std::min(_days, BeyondAnyLife)));
}

void EventStartConditionLevels::OnStart() {
    if (_adapter.CompletedLevelsCount() >= _requiredCount) return OnReached();
    _waiting.add(_adapter.CompletedLevelsCountChanged.subscribe([this](std::uint32_t count) {
        if (count >= _requiredCount) OnReached();
    }));
}

void EventStartConditionSessions::OnStart() {
    if (IsMet()) return OnReached();
    _waiting.add(_appController.SessionStateChanged().subscribe([this](platform::NimboSessionState state) {
        // Counted again at each start of a session; other changes of state are passed over.
        if (state == platform::NimboSessionState::started && IsMet()) OnReached();
    }));
}

void EventStartConditionTutorial::OnStart() {
    if (_adapterTutorial.IsTutorialCompleted()) return OnReached();
    _waiting.add(_adapterTutorial.TutorialCompleted.subscribe([this] { OnReached(); }));
}

}  // namespace quillora::events
