#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"
#include "modules/events_postcard/data/PostcardEventMetaData.h"

namespace quillora::postcard {

class PostcardEvent;

/// All that the postcards tell analytics, but for their levels and their onboarding.
struct PostcardAnalytics {
    using Event = const PostcardEvent&;
    using Meta = const events::AnalyticsEventMeta&;
    using Name = const events::AnalyticsName&;
    using Text = const std::string&;
    using Package = const events::MasterConfigEventPackage&;
    using ScreenType = events::EventScreenType;

    /// How far the player has come in an event.
    struct Standing {
        std::uint32_t LevelNum = 0, Stage = 0, Segment = 0;
    };

    static events::AnalyticsEventMeta MetaOf(std::string analyticsId, std::uint32_t eventId);

    // Failures.
    static void HandledException(Text source, Text subject, Text message, events::ExceptionReason reason);
    static void PackageInvalid(Meta meta, Package package, Text message);
    static void PackageException(Meta meta, Package package, Text message, events::ExceptionReason reason);
    static void ActionSheetDataError(Event ev, Text message) { ResourcesError(ev, message); }
    static void WinScreenDataError(Event ev, Text message) { ResourcesError(ev, message); }
    static void MigrationException(Text subject, Text message, events::ExceptionReason reason);
    static void HandleSyncException(const std::exception& e, bool getData, events::ExceptionReason reason);

    // An event's life.
    static void StateNew(Event ev) { State(ev, events::EventState::new_); }
    /// Says which packages are there, and which of them are good.
    static void StateWait(Event ev);
    static void StateActive(Event ev) { State(ev, events::EventState::active); }
    static void StateTimeout(Event ev) { State(ev, events::EventState::time_out); }
    static void StateCompleted(Event ev) { State(ev, events::EventState::completed); }
    static void StateTerminated(Event ev) { State(ev, events::EventState::terminated); }
    static void StateRemoved(const PostcardEventMetaBase& metaData);
    static void EventStart(Event ev);
    static void EventFinish(Event ev, bool isComplete);
    /// Nothing is sent when nothing was won.
    static void RewardsClaim(Event ev, std::optional<std::uint32_t> awardId,
                             std::span<const PostcardEventBalanceReward> rewards,
                             std::optional<std::uint32_t> avatarId);

    // What the player sees and does.
    /// `meta` is that of the event that it has led to, if any.
    static void Deeplink(const events::AnalyticsEventMeta* meta, Text url, bool isOpen);
    static void OnBannerShown(Event ev, Text bannerType);
    static void OnBannerClick(Event ev, Text bannerType);
    static void WidgetShow(Event ev);
    static void WidgetAction(Event ev, events::WidgetActionType action);
    static void OnScreenShow(Event ev, Name screen, Name placement);
    static void OnScreenAction(Event ev, Name screen, events::ScreenActionType action);

    // Data from an older version, or from another device.
    static void OnEventMigration(std::uint32_t eventId, PostcardGeneralState state, Standing standing);
    static void OnFinishedEventMigration(std::uint32_t eventId) {
        OnEventMigration(eventId, PostcardGeneralState::Finished, {});
    }
    static void OnSyncCurrent(std::uint32_t eventId, PostcardGeneralState state, Standing after, Standing before);
    static void OnSyncFinished(std::span<const std::uint32_t> syncedIds);

private:
    static void State(Event ev, events::EventState state, Text message = {});
    static void ResourcesError(Event ev, Text message);
};

/// The banner counts as loading until all four packages are there.
class PostcardEventBannerAnalytics : public events::CommonEventBannerAnalytics {
public:
    explicit PostcardEventBannerAnalytics(const PostcardEvent& ev);

private:
    void SendBannerShow() override { PostcardAnalytics::OnBannerShown(_ev, BannerType()); }

    const PostcardEvent& _ev;
};

}  // namespace quillora::postcard
