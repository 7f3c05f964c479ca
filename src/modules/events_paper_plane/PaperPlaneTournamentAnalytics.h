/*
 * Declares the module's reports and fits the framework's banner analytics to them. The reports are
 * static and take what they describe by reference for the length of the call. Reports of states
 * and banner clicks need just the metadata, while those of widgets and screens need a whole event
 * to read its progress and connection. The banner class at the end shares only the time zone with
 * the rest.
 */
#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"

namespace quillora::paper_plane {

// Declared and not included: references and a pointer are enough here, and the .cpp brings in the
// full type.
class IPaperPlaneEvent;

/// All that the module tells analytics.
struct PaperPlaneTournamentAnalytics {
    using Event = const IPaperPlaneEvent&;
    using Meta = const events::AnalyticsEventMeta&;
    using MetaData = const PaperPlaneTournamentEventMetaData&;
    using Progress = const PaperPlaneTournamentEventProgressProvider&;
    using Core = events::EventsCoreAnalytics;
    using Text = const std::string&;

    // The value's name is what the widget reports send as their type, so renaming one changes the
    // reported data.
    enum class WidgetType { progress, currency };

    static events::AnalyticsEventMeta MetaOf(MetaData metaData);
    static void GameHandledException(Text source, Text subject, Text message, events::ExceptionReason reason);
    static void PackageInvalid(std::uint32_t eventId, const events::MasterConfigEventPackage& package, Text message);

    // An event's life.
    static void State(MetaData metaData, events::EventState state, Text message = {});
    /// With what is there and what is still awaited.
    static void StateWait(MetaData metaData, const events::CommonEventCheckedPackages& packages);
    static void EventStart(Meta meta);
    // The caller must already have found the player's row; unlike the widget reports, this one
    // doesn't look for it and can't be skipped for want of it.
    static void EventFinished(Meta meta, Progress progress, const LeaderboardUserData& player);
    static void LevelEarned(Meta meta, Progress progress,
                            const PaperPlaneTournamentEventProgressProvider::Earned& earned);

    // What the player sees and does.
    static void BannerClick(MetaData metaData, Text bannerType);
    // ev may be null, for a link that leads to no event.
    static void Deeplink(const IPaperPlaneEvent* ev, Text url, bool isOpen);
    static void WidgetShow(Event ev, WidgetType type, int position, int amount);
    static void WidgetAction(Event ev, int position, int amount);
    static void ScreenShow(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& placement);
    static void ScreenAction(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& action);
    /// The player's place, for the reports of the common popups.
    static Core::Parameters GetScreenShowAdditions(Event ev);

    /// Whole hours ahead of UTC, at most 12 either way.
    static int TimeZone();
};
// Repeats the enumerators by hand, so a new widget type belongs in both places.
ENUM_NAMES(PaperPlaneTournamentAnalytics::WidgetType, progress, currency)

class PaperPlaneTournamentEventBannerAnalytics : public events::CommonEventBannerAnalytics {
public:
    // The parameters come from a function, so the time zone is read when the base asks for it and
    // isn't frozen when the event is made.
    explicit PaperPlaneTournamentEventBannerAnalytics(const events::AnalyticsEventMeta& meta)
        : CommonEventBannerAnalytics(
              meta, [] { return 0u; },
              [] { return Core::Parameters{{"time_zone", PaperPlaneTournamentAnalytics::TimeZone()}}; }) {}

private:
    using Core = events::EventsCoreAnalytics;
};

}  // namespace quillora::paper_plane
