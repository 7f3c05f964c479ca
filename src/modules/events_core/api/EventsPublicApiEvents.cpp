/*
 * Stands between the game and the event types for questions about running events. `Initialize` has
 * to run before the public events can fire, since it relays the types' own signals into them.
 * Queries either go to one live type, found by its id, or are gathered over several types.
 * Notifications and deeplinks are parsed first and then offered to types with the matching
 * feature.
 */
#include "modules/events_core/api/EventsPublicApiEvents.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_core/api/FanOut.h"

namespace quillora::events {

void EventsPublicApiEvents::Initialize() {
    const auto forward = [this](EventInfoEvent& from, EventInfoEvent& to) {
        // `to` is a member of this object, so the captured reference stays good after `forward`
        // returns and for as long as the object lives.
        from.subscribe(this, [&to](auto type, auto id, auto segment) { to.raise(type, id, segment); });
    };
    // Only types present at this moment are subscribed to. One that joined `Subs()` later would
    // not be relayed.
    for (IEventTypeController* sub : _types.Subs()) {
        IEventTypeProviderEventsStates& states = sub->ProviderEventsStates();
        forward(states.EventLaunched, EventLaunched);
        forward(states.EventFinished, EventFinished);
        forward(states.EventLevelsValidated, EventLevelsValidated);
    }
    _types.ConfigurationHandedOut.subscribe(this, [this] { ConfigurationReceived.raise(); });
}

bool EventsPublicApiEvents::IsEventLevelsValidated(std::uint32_t eventType, std::uint32_t eventId) const {
    IEventTypeController* sub = _types.GetLiveSub(eventType);
    return sub && sub->ProviderEventsStates().IsLevelsValidated(eventId);
}

std::vector<EventPlayInfo> EventsPublicApiEvents::GetEventsInfos() const {
    return Gather(_types.LiveSubs(), [](auto* sub) { return sub->ProviderEventsStates().GetEventsInfos(); });
}

EventsFinishesInfo EventsPublicApiEvents::GetFinishedEventsCount(EventFinishFilter filter) const {
    EventsFinishesInfo finishes;
    for (IEventTypeController* sub : _types.LiveSubs()) {
        const std::uint32_t count = sub->ProviderEventsStates().GetFinishedEventsCount(filter);
        // A type that has finished nothing still gets its entry. Counts of 2 and 0 make two
        // entries and add 2 to the total.
        finishes.FinishesBySubs[sub->EventTypeId()] = count;
        finishes.Total += count;
    }
    return finishes;
}

std::vector<EventNotificationData> EventsPublicApiEvents::GetNotifications() const {
    using Feature = IEventTypeFeatureNotifications;
    return Gather(FeaturesOf<Feature>(_types.OpenSubs()), &Feature::GetNotifications);
}

bool EventsPublicApiEvents::TryOpenFromNotification(const std::string& text) const {
    const EventNotificationIntent intent(text);
    // Validity comes first because the type id is read from the parsed intent. A live type may be
    // hidden for now, so temporary disabling is checked apart from the lookup below.
    if (!intent.IsValid || _types.IsTemporarilyDisabled(intent.EventTypeId)) return false;
    const IEventTypeController* sub = _types.GetLiveSub(intent.EventTypeId);
    auto* feature = sub ? sub->GetFeature<IEventTypeFeatureNotifications>() : nullptr;
    return feature && feature->TryOpenFromNotification(intent);
}

bool EventsPublicApiEvents::TryOpenByDeeplink(const std::string& text) const {
    const EventDeeplink deeplink(text);
    // The search stops at the first type that accepts the link, so the order of the types decides
    // between two that could.
    return deeplink.IsValid && std::ranges::any_of(FeaturesOf<IEventTypeFeatureDeeplink>(_types.OpenSubs()),
                                                   [&](auto* feature) { return feature->TryOpenByDeeplink(deeplink); });
}

void EventsPublicApiEvents::SetSubsDisabledNewEventsState(const std::vector<std::uint32_t>& eventTypeIds,
                                                          bool isEnabled) {
    // While the framework is off the call is dropped, and nothing is kept here to apply later.
    if (!EventsController::IsEnabled()) return;
    for (const std::uint32_t id : eventTypeIds) _types.SetSubDisabledNewEventsState(id, isEnabled);
}

void EventsPublicApiEvents::SetSubsTemporarilyDisabledState(const std::vector<std::uint32_t>& eventTypeIds,
                                                            bool isEnabled) {
    if (!EventsController::IsEnabled()) return;
    for (const std::uint32_t id : eventTypeIds) _types.SetSubTemporarilyDisabledState(id, isEnabled);
}

}  // namespace quillora::events
