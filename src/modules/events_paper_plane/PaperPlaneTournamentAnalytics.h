#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_paper_plane/progress/PaperPlaneTournamentEventProgressProvider.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEvent;

/// All that the module tells analytics.
struct PaperPlaneTournamentAnalytics {
    using Event = const PaperPlaneTournamentEvent&;
    using MetaData = const PaperPlaneTournamentEventMetaData&;
    using Core = events::EventsCoreAnalytics;
    using Text = const std::string&;

    enum class WidgetType { progress, currency };

    static events::AnalyticsEventMeta MetaOf(MetaData metaData);
    static void GameHandledException(Text source, Text subject, Text message, events::ExceptionReason reason);
    static void PackageInvalid(std::uint32_t eventId, const events::MasterConfigEventPackage& package, Text message);

    // An event's life.
    static void State(MetaData metaData, events::EventState state, Text message = {});
    /// With what is there and what is still awaited.
    static void StateWait(Event ev);
    static void EventStart(Event ev);
    static void EventFinished(Event ev, const LeaderboardUserData& player);
    static void LevelEarned(Event ev, const PaperPlaneTournamentEventProgressProvider::Earned& earned);

    // What the player sees and does.
    static void BannerClick(MetaData metaData, Text bannerType);
    static void Deeplink(const PaperPlaneTournamentEvent* ev, Text url, bool isOpen);
    static void WidgetShow(Event ev, WidgetType type, int position, int amount);
    static void WidgetAction(Event ev, int position, int amount);
    static void ScreenShow(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& placement);
    static void ScreenAction(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& action);
    /// The player's place, for the reports of the common popups.
    static Core::Parameters GetScreenShowAdditions(Event ev);

    /// Whole hours ahead of UTC, at most 12 either way.
    static int TimeZone();
};
ENUM_NAMES(PaperPlaneTournamentAnalytics::WidgetType, progress, currency)

class PaperPlaneTournamentEventBannerAnalytics : public events::CommonEventBannerAnalytics {
public:
    explicit PaperPlaneTournamentEventBannerAnalytics(const events::AnalyticsEventMeta& meta)
        : CommonEventBannerAnalytics(meta, [] { return 0u; },
                                     [] { return Core::Parameters{{"time_zone", PaperPlaneTournamentAnalytics::TimeZone()}}; }) {}

private:
    using Core = events::EventsCoreAnalytics;
};

}  // namespace quillora::paper_plane
