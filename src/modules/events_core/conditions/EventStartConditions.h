#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/events_core/GameContracts.h"
#include "modules/events_core/time/EventsTimerBehaviour.h"

namespace quillora::events {

/// The keys of an event's `StartConditions`.
enum class EventConditionType : std::uint32_t {
    DateLocal = 1,  ///< Unix seconds, read as the device's clock shows them
    DateUtc,
    Levels,    ///< completed ones
    Sessions,  ///< begun ones
    Tutorial,
    Days,  ///< since the day of the installation
    ImpossibleToLaunch = 100
};
ENUM_NAMES(EventConditionType, DateLocal, DateUtc, Levels, Sessions, Tutorial, Days, ImpossibleToLaunch)

/// Something that an event waits for. It is started once; when aborted, it stays unreached for good.
class EventStartConditionBase {
public:
    virtual ~EventStartConditionBase() = default;

    /// It may be reached before this returns.
    void Start();
    void Abort();
    bool IsStarted() const { return _isStarted; }
    bool IsReached() const { return _isReached; }
    /// Of a date that has been started.
    virtual std::optional<core::DateTime> TryGetStartDate() const { return std::nullopt; }

    void SetEvent(std::uint32_t eventType, std::uint32_t eventId);
    std::uint32_t EventType() const { return _eventType; }
    std::uint32_t EventId() const { return _eventId; }
    /// Its event, for the log.
    const std::string& EventInfo() const { return _eventInfo; }

    engine::Event<> Reached;

protected:
    /// Calls `OnReached`, or waits with something that `_waiting` ends.
    virtual void OnStart() = 0;
    void OnReached();

    engine::Subscriptions _waiting;

private:
    std::uint32_t _eventType = 0, _eventId = 0;
    std::string _eventInfo = "ev_type: undefined, ev_id: unknown";
    bool _isStarted = false, _isReached = false;
};

/// Waits for a reading of a clock.
class EventStartConditionTime : public EventStartConditionBase {
public:
    explicit EventStartConditionTime(const modules::IClock& clock = modules::DeviceClock::Instance()) : _clock(clock) {}

protected:
    void WaitUntil(core::DateTime required);

    const modules::IClock& _clock;
    std::optional<core::DateTime> _requiredDateTime;
};

class EventStartConditionDateLocal : public EventStartConditionTime {
public:
    explicit EventStartConditionDateLocal(std::uint32_t dateTimeUnix) : _dateTimeUnix(dateTimeUnix) {}
    std::optional<core::DateTime> TryGetStartDate() const override { return _requiredDateTime; }

protected:
    void OnStart() override;

    const std::uint32_t _dateTimeUnix;
};

class EventStartConditionDateUtc : public EventStartConditionDateLocal {
public:
    using EventStartConditionDateLocal::EventStartConditionDateLocal;

protected:
    void OnStart() override;
};

class EventStartConditionDays : public EventStartConditionTime {
public:
    static constexpr int StartHour = 7;

    EventStartConditionDays(std::uint32_t days, platform::INimboAppController& app)
        : _days(days), _appController(app) {}

private:
    void OnStart() override;

    const std::uint32_t _days;
    platform::INimboAppController& _appController;
};

class EventStartConditionLevels : public EventStartConditionBase {
public:
    EventStartConditionLevels(std::uint32_t count, IEventsAdapterLevels& adapter)
        : _requiredCount(count), _adapter(adapter) {}

private:
    void OnStart() override;

    const std::uint32_t _requiredCount;
    IEventsAdapterLevels& _adapter;
};

class EventStartConditionSessions : public EventStartConditionBase {
public:
    EventStartConditionSessions(std::uint32_t count, platform::INimboAppController& app)
        : _requiredCount(count), _appController(app) {}

private:
    void OnStart() override;
    bool IsMet() const { return std::cmp_greater_equal(_appController.SessionNumber(), _requiredCount); }

    const std::uint32_t _requiredCount;
    platform::INimboAppController& _appController;
};

class EventStartConditionTutorial : public EventStartConditionBase {
public:
    explicit EventStartConditionTutorial(IEventsAdapterTutorial& adapter) : _adapterTutorial(adapter) {}

private:
    void OnStart() override;

    IEventsAdapterTutorial& _adapterTutorial;
};

class EventStartConditionImpossibleToLaunch : public EventStartConditionBase {
    void OnStart() override {}
};

using StartConditionList = std::vector<std::shared_ptr<EventStartConditionBase>>;

}  // namespace quillora::events
