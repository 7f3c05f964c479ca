#pragma once

// The four sides that every event type has. The framework subscribes to them before the type is initialised, and also

// when it is disabled: a type makes them when it is made itself.

#include "engine/assets/Template.h"
#include "engine/base/Event.h"
#include "modules/events_core/EventData.h"

namespace quillora::events {

struct BannerRequestMeta {
    std::uint32_t EventType = 0, EventId = 0;
    engine::Ref<engine::Template> View;  ///< with an `EventBannerBase` at its top
    std::uint32_t StartDate = 0;         ///< Unix seconds; earlier banners come first
};

class IEventTypeProviderBanner {
public:
    virtual ~IEventTypeProviderBanner() = default;
    virtual std::vector<BannerRequestMeta> GetVisibleBanners() = 0;

    engine::Event<const BannerRequestMeta&> BannerRequestShow;
    engine::Event<std::uint32_t /*eventType*/, std::uint32_t /*eventId*/> BannerRequestHide;
};

class IEventTypeProviderUi {
public:
    virtual ~IEventTypeProviderUi() = default;
    // Empty, or none, for an event that the type doesn't have.
    virtual std::string GetEventTitle(std::uint32_t eventId) = 0;
    virtual std::optional<EventWinScreenData> GetWinScreenData(std::uint32_t eventId) = 0;
    virtual std::optional<EventActionSheetData> GetActionSheetData(std::uint32_t eventId) = 0;
    // True when one has opened; only then is the callback, which may be none, called.
    virtual bool TryShowPopup(std::function<void()> onPopupClosed) = 0;
    /// To an event that has begun. Asked when nothing else has a popup, so that what has ended is told first.
    virtual bool TryShowInvitation(std::function<void()> /*onPopupClosed*/) { return false; }
    /// How an event has ended is about to come from its service, and with it a popup.
    virtual bool AwaitsResult() { return false; }
    virtual bool TryShowPopupOnWinScreen(std::function<void()> /*onPopupClosed*/) { return false; }
    virtual bool OpenEventScreen(std::uint32_t eventId, const std::string& placement, bool isBackToWinScreen) = 0;
};

/// `additionalData` is whatever the game and the type have agreed on, or empty.
class IEventTypeProviderLevels {
public:
    virtual ~IEventTypeProviderLevels() = default;
    /// Empty when there is no such file.
    virtual std::vector<std::byte> GetBytesFromLevelPack(std::uint32_t eventId, std::uint32_t fileHash) = 0;
    virtual void EventLevelStarted(const EventPlayRequest& request) = 0;
    virtual void EventLevelCompleted(const EventPlayRequest& request, std::uint32_t timeSec, const Boosters& boosters,
                                     const std::any& additionalData) = 0;
    virtual void EventLevelLose(const EventPlayRequest& request, std::uint32_t timeSec, const Boosters& boosters,
                                const std::any& additionalData) = 0;
    /// From 0 to 1.
    virtual void EventLevelProgressChanged(const EventPlayRequest& request, float progress) = 0;
    virtual void ClearEventsLevelsProgress(bool /*onlyLevelsInProgress*/) {}

    engine::Event<const EventPlayRequest&> RequestLevelStart;
};

using EventInfoEvent = engine::Event<std::uint32_t /*eventType*/, std::uint32_t /*eventId*/, std::uint32_t /*segment*/>;

class IEventTypeProviderEventsStates {
public:
    virtual ~IEventTypeProviderEventsStates() = default;
    virtual bool IsLevelsValidated(std::uint32_t eventId) = 0;
    virtual std::vector<EventPlayInfo> GetEventsInfos() = 0;
    virtual std::uint32_t GetFinishedEventsCount(EventFinishFilter) { return 0; }

    EventInfoEvent EventLaunched, EventFinished, EventLevelsValidated;
};

}  // namespace quillora::events
