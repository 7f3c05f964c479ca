#pragma once

#include "modules/events_core/analytics/EventsCoreAnalytics.h"

namespace quillora::events {

/// What every popup of an event is told: how to report, and where to lie among the canvases.
struct EventWindowSettings {
    events::AnalyticsEventMeta AnalyticsEventMeta{"", 0, "", ""};
    std::uint32_t Segment = 0;
    EventsCoreAnalytics::Parameters Additions;
    std::string OpenPlacement;
    bool IsOverrideSorting = false;
    int SortingIndex = 0;

    void ReportScreen(const AnalyticsName& screen) const {
        EventsCoreAnalytics::Screen(AnalyticsEventMeta, screen, OpenPlacement, Segment, Additions);
    }
    void ReportAction(const AnalyticsName& screen, ScreenActionType action) const {
        EventsCoreAnalytics::ScreenAction(AnalyticsEventMeta, screen, action, Segment, Additions);
    }
};

enum class EventsAlertPopupType { SomethingWrong, NoInternet, NoDiskSpace };
ENUM_NAMES(EventsAlertPopupType, SomethingWrong, NoInternet, NoDiskSpace)

struct EventsAlert {
    EventsAlertPopupType PopupType = EventsAlertPopupType::SomethingWrong;
    /// "OK", which the back key presses too; and "contact us", which only `SomethingWrong` has. Either may be none.
    std::function<void()> OnClickButton1, OnClickButton2;
    /// Off: it is up to the two actions to take the alert away.
    bool UseBack = true;
};

}  // namespace quillora::events
