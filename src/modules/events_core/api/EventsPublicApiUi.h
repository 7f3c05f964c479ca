#pragma once

#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_core/types/Features.h"

namespace quillora::events {

/// What the game shows of the events.
class EventsPublicApiUi {
public:
    using WinScreenWidgetPair = IEventTypeFeatureWinScreenWidgets::WinScreenWidgetPair;

    explicit EventsPublicApiUi(SubControllerEventsProcessor& types) : _types(types) {}

    // The first type that has one shows it. Only then is the callback called, at its end.
    bool TryShowPopup(const std::function<void()>& onPopupClosed) const;
    bool TryShowInvitation(const std::function<void()>& onPopupClosed) const;
    bool AwaitsResult() const;
    bool TryShowPopupOnWinScreen(const std::function<void()>& onPopupClosed) const;
    bool TryShowPreWinScreenAnimation(const std::function<void()>& onAnimationDone) const;

    std::string GetEventTitle(std::uint32_t eventType, std::uint32_t eventId) const;
    std::optional<EventWinScreenData> GetWinScreenData(std::uint32_t eventType, std::uint32_t eventId) const;
    std::optional<EventActionSheetData> GetActionSheetData(std::uint32_t eventType, std::uint32_t eventId) const;
    bool OpenEventScreen(std::uint32_t eventType, std::uint32_t eventId, const AnalyticsName& placement,
                         bool isBackToWinScreen) const;
    // Of the event that has asked for a level.
    std::string GetEventTitle(const EventPlayRequest& request) const {
        return GetEventTitle(request.EventType, request.EventId);
    }
    std::optional<EventWinScreenData> GetWinScreenData(const EventPlayRequest& request) const {
        return GetWinScreenData(request.EventType, request.EventId);
    }
    std::optional<EventActionSheetData> GetActionSheetData(const EventPlayRequest& request) const {
        return GetActionSheetData(request.EventType, request.EventId);
    }
    bool OpenEventScreen(const EventPlayRequest& request, const AnalyticsName& placement,
                         bool isBackToWinScreen) const {
        return OpenEventScreen(request.EventType, request.EventId, placement, isBackToWinScreen);
    }

    /// For one type, or for all.
    void SetupWidgetLogic(const std::vector<widgets::NimboWidgetSetup>& setup,
                          std::optional<std::uint32_t> eventTypeId = {}) const;
    std::vector<widgets::NimboWalletDataPair> GetWalletsList(int gameMode) const;
    std::vector<widgets::NimboWidgetDataPair> GetWinScreenWidgetsList(int gameMode) const;
    std::vector<WinScreenWidgetPair> GetWinScreenWidgets(int gameMode) const;

    /// A type has a popup to show: ask `TryShowPopup` when the moment suits.
    engine::Event<> ShowPopupRequest;
    /// A type wants its widget off the screen.
    engine::Event<const widgets::NimboWidgetId&> TerminateWidgetRequest;

    // For the framework.
    void RequestShowPopup() const { ShowPopupRequest.raise(); }
    void OnTerminateWidgetRequest(const widgets::NimboWidgetId& id) const;

private:
    IEventTypeProviderUi* UiOf(std::uint32_t eventType) const;

    SubControllerEventsProcessor& _types;
};

}  // namespace quillora::events
