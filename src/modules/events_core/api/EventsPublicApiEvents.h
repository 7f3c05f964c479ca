#pragma once

#include "modules/events_core/SubControllerEventsProcessor.h"

namespace quillora::events {

/// What the game asks about running events, and how it holds event types back.
class EventsPublicApiEvents : public engine::Tracked {
public:
    explicit EventsPublicApiEvents(SubControllerEventsProcessor& types) : _types(types) {}
    void Initialize();

    /// It is in the present configuration, or its type keeps data of it.
    bool IsEventKnown(std::uint32_t eventType, std::uint32_t eventId) const { return _types.Knows(eventType, eventId); }
    bool IsEventLevelsValidated(std::uint32_t eventType, std::uint32_t eventId) const;
    // Also of types that are hidden for now.
    std::vector<EventPlayInfo> GetEventsInfos() const;
    EventsFinishesInfo GetFinishedEventsCount(EventFinishFilter filter) const;

    std::vector<EventNotificationData> GetNotifications() const;
    bool TryOpenFromNotification(const std::string& intent) const;
    bool TryOpenByDeeplink(const std::string& deeplink) const;

    void SetSubsDisabledNewEventsState(const std::vector<std::uint32_t>& eventTypeIds, bool isEnabled);
    void SetSubsTemporarilyDisabledState(const std::vector<std::uint32_t>& eventTypeIds, bool isEnabled);

    EventInfoEvent EventLaunched, EventFinished, EventLevelsValidated;
    /// Each type has its events of it by now.
    engine::Event<> ConfigurationReceived;

private:
    SubControllerEventsProcessor& _types;
};

}  // namespace quillora::events
