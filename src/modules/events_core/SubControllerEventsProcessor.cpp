/*
 * Keeps the list of event types and two sets of restricted type ids, and routes configurations and
 * session changes to the types. `Initialize` fills the list and subscribes to both sources, so it
 * comes before everything else. Each master configuration is then split by type and handed to the
 * enabled types. The restrictions work differently: a type barred from new events still gets its
 * events, with a start condition added, while a temporarily disabled one drops out of `OpenSubs`.
 */
#include "modules/events_core/SubControllerEventsProcessor.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/conditions/EventStartConditions.h"
#include "modules/events_core/config/SubControllerMasterConfig.h"

namespace quillora::events {

// The list holds plain pointers, while the controller's managers keep the types alive. Null
// entries are skipped. A repeated id throws, because `GetSub` searches by id and would never reach
// the second type.
void SubControllerEventsProcessor::Initialize() {
    const EventsControllerInitializationManagers& game = _controller.Managers();
    for (const auto& sub : game.EventTypeControllers) {
        if (!sub) continue;
        if (GetSub(sub->EventTypeId()))
            throw std::logic_error(fmt::format("Two event types are {}", sub->EventTypeId()));
        _subs.push_back(sub.get());
    }
    _disabledNewEventsSubs.insert(game.DisabledNewEventsSubs.begin(), game.DisabledNewEventsSubs.end());
    _temporarilyDisabledSubs.insert(game.TemporarilyDisabledSubs.begin(), game.TemporarilyDisabledSubs.end());
    _controller.MasterConfig().MasterConfigReceived.subscribe(
        this, [this](const MasterConfig& config, bool, bool) { OnMasterConfigReceived(config); });
    // Disabled types hear of sessions too, as `IsEnabled()` isn't asked here.
    for (IEventTypeController* sub : _subs)
        _controller.SessionStateChanged.subscribe(this, [sub](auto state) { sub->OnSessionStateChanged(state); });
}

// Filters a copy, so `_subs` stays whole, and asks `IsEnabled()` anew on each call.
SubControllerEventsProcessor::Types SubControllerEventsProcessor::LiveSubs() const {
    Types subs = _subs;
    std::erase_if(subs, [](const IEventTypeController* sub) { return !sub->IsEnabled(); });
    return subs;
}

// With types 1, 2 and 3, where 2 is disabled and 3 temporarily disabled, `LiveSubs` gives 1 and 3,
// and this gives 1.
SubControllerEventsProcessor::Types SubControllerEventsProcessor::OpenSubs() const {
    Types subs = LiveSubs();
    std::erase_if(subs, [this](const IEventTypeController* sub) { return IsTemporarilyDisabled(sub->EventTypeId()); });
    return subs;
}

IEventTypeController* SubControllerEventsProcessor::GetSub(std::uint32_t eventType) const {
    const auto found = std::ranges::find(_subs, eventType, &IEventTypeController::EventTypeId);
    return found == _subs.end() ? nullptr : *found;
}

IEventTypeController* SubControllerEventsProcessor::GetLiveSub(std::uint32_t eventType) const {
    IEventTypeController* sub = GetSub(eventType);
    return sub && sub->IsEnabled() ? sub : nullptr;
}

// Entries without meta are reported one by one, and `EventsOf` leaves them out. An enabled type
// with no events in the configuration still gets a call, with an empty list.
void SubControllerEventsProcessor::OnMasterConfigReceived(const MasterConfig& config) {
    if (_subs.empty()) return;
    for (const MasterConfigEvent& event : config.Content)
        if (!event.Meta)
            EventsCoreAnalytics::GameHandledExceptionInternal("config", ExceptionReason::invalid_value, {},
                                                              "event's meta is null");
    for (IEventTypeController* sub : LiveSubs()) sub->SetEvents(EventsOf(*sub, config));
    ConfigurationHandedOut.raise();
}

// A disabled type isn't asked for its cached events, yet the answer can still be true when the
// current configuration lists the event.
bool SubControllerEventsProcessor::Knows(std::uint32_t eventType, std::uint32_t eventId) const {
    IEventTypeController* sub = GetLiveSub(eventType);
    if (sub && std::ranges::count(sub->GetCachedEvents(), eventId) > 0) return true;
    const auto& config = _controller.MasterConfig().CurrentMasterConfig();
    return config && std::ranges::any_of(config->Content, [&](const MasterConfigEvent& event) {
               return event.Meta && event.Meta->EventType == eventType && event.Meta->EventId == eventId;
           });
}

std::vector<MasterConfigEvent> SubControllerEventsProcessor::EventsOf(const IEventTypeController& sub,
                                                                      const MasterConfig& config) const {
    std::vector<MasterConfigEvent> events;
    for (const MasterConfigEvent& event : config.Content)
        if (event.Meta && event.Meta->EventType == sub.EventTypeId()) events.push_back(event);
    // The events of a type that may start no new ones stay in the list and get a condition
    // instead, so the type still sees those that already run.
    if (_disabledNewEventsSubs.contains(sub.EventTypeId()))
        for (MasterConfigEvent& event : events)
            event.Meta->StartConditions[static_cast<std::uint32_t>(EventConditionType::ImpossibleToLaunch)] = 0;
    return events;
}

// On a real change the type gets its events of the current configuration again, without waiting
// for the next one. Unlike in `OnMasterConfigReceived`, an empty list isn't passed on.
void SubControllerEventsProcessor::SetSubDisabledNewEventsState(std::uint32_t eventTypeId, bool isEnabled) {
    if (!ChangeAvailabilityRestriction(_disabledNewEventsSubs, eventTypeId, isEnabled)) return;
    IEventTypeController* sub = GetLiveSub(eventTypeId);
    const auto& config = _controller.MasterConfig().CurrentMasterConfig();
    if (!sub || !config) return;
    if (const auto events = EventsOf(*sub, *config); !events.empty()) sub->SetEvents(events);
}

// Hands out no events: the types keep what they have, and only the answers of `OpenSubs` and
// `IsTemporarilyDisabled` change.
void SubControllerEventsProcessor::SetSubTemporarilyDisabledState(std::uint32_t eventTypeId, bool isEnabled) {
    ChangeAvailabilityRestriction(_temporarilyDisabledSubs, eventTypeId, isEnabled);
}

// The flag runs against the set: true erases the id, false inserts it. Disabling type 5 twice
// returns true, then false. The set takes unlisted ids as well, but analytics hears only of listed
// types.
bool SubControllerEventsProcessor::ChangeAvailabilityRestriction(std::set<std::uint32_t>& restricted,
                                                                 std::uint32_t eventTypeId, bool isEnabled) {
    const bool isNews = isEnabled ? restricted.erase(eventTypeId) > 0 : restricted.insert(eventTypeId).second;
    if (const IEventTypeController* sub = GetSub(eventTypeId); sub && isNews) SendAnalyticsAvailability(*sub);
    return isNews;
}

void SubControllerEventsProcessor::SendAnalyticsInitialAvailability() const {
    for (const IEventTypeController* sub : _subs) SendAnalyticsAvailability(*sub);
}

void SubControllerEventsProcessor::SendAnalyticsAvailability(const IEventTypeController& sub) const {
    // The second argument tells whether new events may start; whether the type itself is enabled
    // is read from `sub` by the report.
    EventsCoreAnalytics::AvailabilityChanged(sub, !_disabledNewEventsSubs.contains(sub.EventTypeId()),
                                             IsTemporarilyDisabled(sub.EventTypeId()));
}

}  // namespace quillora::events
