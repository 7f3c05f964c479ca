#pragma once

#include "modules/events_core/types/IEventTypeController.h"

namespace quillora::events {

class EventsController;

/// The switchboard: hands each event type its events of every master configuration and the application's sessions,
/// and knows which types the game holds back.
class SubControllerEventsProcessor : public engine::Tracked {
public:
    using Types = std::vector<IEventTypeController*>;

    explicit SubControllerEventsProcessor(EventsController& controller) : _controller(controller) {}
    void Initialize();

    // In the game's order. All are empty while the framework is disabled.
    const Types& Subs() const { return _subs; }
    /// The enabled ones.
    Types LiveSubs() const;
    /// Of those, the ones that aren't hidden for now.
    Types OpenSubs() const;
    /// None when there is no such type.
    IEventTypeController* GetSub(std::uint32_t eventType) const;
    /// None also when it is disabled.
    IEventTypeController* GetLiveSub(std::uint32_t eventType) const;
    bool IsTemporarilyDisabled(std::uint32_t eventType) const { return _temporarilyDisabledSubs.contains(eventType); }
    /// The present configuration lists that event, or its type keeps data of it.
    bool Knows(std::uint32_t eventType, std::uint32_t eventId) const;
    /// To all types.
    engine::Event<> ConfigurationHandedOut;

    /// A type that may start no new events keeps those that run.
    void SetSubDisabledNewEventsState(std::uint32_t eventTypeId, bool isEnabled);
    void SetSubTemporarilyDisabledState(std::uint32_t eventTypeId, bool isEnabled);
    void SendAnalyticsInitialAvailability() const;

private:
    void OnMasterConfigReceived(const MasterConfig& config);
    std::vector<MasterConfigEvent> EventsOf(const IEventTypeController& sub, const MasterConfig& config) const;
    /// True when that is news.
    bool ChangeAvailabilityRestriction(std::set<std::uint32_t>& restricted, std::uint32_t eventTypeId, bool isEnabled);
    void SendAnalyticsAvailability(const IEventTypeController& sub) const;

    EventsController& _controller;
    Types _subs;
    std::set<std::uint32_t> _disabledNewEventsSubs, _temporarilyDisabledSubs;
};

}  // namespace quillora::events
