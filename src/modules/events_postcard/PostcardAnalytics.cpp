/*
 * Turns what happens in postcard events into analytics calls, and keeps no state of its own. Most
 * methods take the meta and segment from the event and pass them to the shared events core, which
 * gets the module's type name and version with them. Failures that were handled meet in
 * `HandledException`, while an invalid package goes out as a validation error. Migration and sync
 * build their own parameter lists from `Identity` and `Describe` and send them directly.
 */
#include "modules/events_postcard/PostcardAnalytics.h"

#include <fmt/ranges.h>

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "localization/languages/Codes.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/balance/BalanceHelper.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

namespace {

using A = PostcardAnalytics;
using Core = events::EventsCoreAnalytics;
using events::EventPackageType;
using events::ExceptionReason;
using platform::QuilloraAnalytics;

std::string KindOf(A::Package package) {
    return localization::ToLower(QuilloraAnalytics::EnumText(package.Type()));
}

// The part that doesn't depend on one event. `OnSyncFinished` uses it alone, because its message
// covers several ids.
Core::Parameters Identity(PostcardGeneralState state) {
    return {{"lo_type", Constants::TypeName},
            {"state", QuilloraAnalytics::EnumText(state)},
            {"module_ver", Constants::Version}};
}

Core::Parameters Describe(std::uint32_t eventId, PostcardGeneralState state, const A::Standing* standing) {
    Core::Parameters all = Identity(state);
    // Inserted at the front, so the id comes before the parameters from `Identity`.
    all.insert(all.begin(), {"uid", eventId});
    // A null standing leaves level, stage and segment out altogether, so that zeros aren't taken
    // for real progress.
    if (standing)
        all.insert(all.end(),
                   {{"level_num", standing->LevelNum}, {"stage", standing->Stage}, {"segment_id", standing->Segment}});
    return all;
}

}  // namespace

// Builds a meta from bare values, for callers that have no event object at hand, such as
// `StateRemoved` and `Deeplink`.
events::AnalyticsEventMeta A::MetaOf(std::string analyticsId, std::uint32_t eventId) {
    return {std::move(analyticsId), eventId, Constants::TypeName, Constants::Version};
}

void A::HandledException(Text source, Text subject, Text message, ExceptionReason reason) {
    // The core takes the reason before the subject, unlike this method; keep that in mind when
    // changing either list, as subject and message are both strings.
    Core::GameHandledException(Constants::TypeName, Constants::Version, source, reason, subject, message);
}

void A::PackageInvalid(Meta meta, Package package, Text message) {
    // A package of kind `resources` with id 12 gives `package_resources_12`.
    Core::ValidationError(meta, fmt::format("package_{}_{}", KindOf(package), package.PackageId), message);
}

void A::PackageException(Meta meta, Package package, Text message, ExceptionReason reason) {
    // Names the event too, since this path passes on no meta: event 5 with the same package gives
    // `ev_5_resources_12`.
    HandledException("packages", fmt::format("ev_{}_{}_{}", meta.EventId, KindOf(package), package.PackageId), message,
                     reason);
}

// Missing data for the action sheet and for the win screen both end here, as a `no_data` failure
// of the event's resources package.
void A::ResourcesError(Event ev, Text message) {
    PackageException(ev.AnalyticsEventMeta(), ev.Package(EventPackageType::Resources), message,
                     ExceptionReason::no_data);
}

void A::MigrationException(Text subject, Text message, ExceptionReason reason) {
    HandledException("migration", subject, message, reason);
}

void A::HandleSyncException(const std::exception& e, bool getData, ExceptionReason reason) {
    // The subject is left empty; the source alone tells reading from writing.
    HandledException(getData ? "sync.getdata" : "sync.setData", {}, e.what(), reason);
}

void A::State(Event ev, events::EventState state, Text message) {
    Core::EventStateChanged(state, ev.AnalyticsEventMeta(), ev.Segment(), message);
}

void A::StateWait(Event ev) {
    // The message comes from the packages controller, which is also told whether the event's
    // conditions have passed.
    State(ev, events::EventState::wait,
          ev.PackagesController().Describe(ev.MetaData().HasFlag(PostcardEventFlags::ConditionsPassed)));
}

// Works from the meta data alone, so it can report an event for which no `PostcardEvent` exists.
void A::StateRemoved(const PostcardEventMetaBase& metaData) {
    Core::EventStateChanged(events::EventState::disappeared, MetaOf(metaData.AnalyticsId, metaData.EventId),
                            metaData.Segment);
}

void A::EventStart(Event ev) {
    Core::EventStart(ev.AnalyticsEventMeta(), ev.Segment());
}

void A::EventFinish(Event ev, bool isComplete) {
    using enum events::EventFinishReason;
    // An event that wasn't completed is reported as ended by time. The stage index counts from
    // zero and the report from one, so index 2 is sent as stage 3.
    Core::EventFinish(ev.AnalyticsEventMeta(), isComplete ? win : time, ev.Segment(),
                      ev.Progress().CurrentStageIndex() + 1);
}

void A::RewardsClaim(Event ev, std::optional<std::uint32_t> awardId,
                     std::span<const PostcardEventBalanceReward> rewards, std::optional<std::uint32_t> avatarId) {
    Dictionary<std::string, std::uint32_t> won;
    if (awardId) won[Core::RewardAward] = *awardId;
    // Rewards are merged by type first because the assignment below replaces an earlier value:
    // separate entries of 5 and 10 of one type would leave just 10.
    for (const auto& reward : BalanceHelper::SumByType(rewards))
        won[QuilloraAnalytics::EnumText(reward.Type())] = reward.Amount;
    if (avatarId) won[Core::RewardAvatar] = *avatarId;
    if (won.size() == 0) return;
    const std::uint32_t now = extensions::ToUnixTimestamp(core::VTime::Now());
    // Seconds since the start, held at zero. With a start of 100 and a time of 150 it gives 50;
    // with a time of 90 it gives 0, where a plain unsigned subtraction would wrap round to a huge
    // number.
    Core::RewardClaim(ev.AnalyticsEventMeta(), ev.Segment(), now - std::min(now, ev.StartDate()), won);
}

void A::Deeplink(const events::AnalyticsEventMeta* meta, Text url, bool isOpen) {
    // A link that led to no event is sent with an empty analytics id and event id 0.
    Core::Deeplink(meta ? *meta : MetaOf({}, 0), url, isOpen);
}

void A::OnBannerShown(Event ev, Text bannerType) {
    using enum events::EventShowState;
    // Ready or loading depends on the packages at the moment of showing; a click is reported as
    // ready without that check.
    Core::ShowBanner(ev.PackagesRegistrar().IsAllRegistered() ? ready : loading, ev.AnalyticsEventMeta(), ev.Segment(),
                     bannerType);
}

void A::OnBannerClick(Event ev, Text bannerType) {
    Core::ClickBanner(events::EventShowState::ready, ev.AnalyticsEventMeta(), ev.Segment(), bannerType);
}

// Reports about the widget carry no segment, unlike those about banners and screens.
void A::WidgetShow(Event ev) {
    Core::WidgetShow(ev.AnalyticsEventMeta());
}

void A::WidgetAction(Event ev, events::WidgetActionType action) {
    Core::WidgetAction(ev.AnalyticsEventMeta(), action);
}

void A::OnScreenShow(Event ev, Name screen, Name placement) {
    Core::Screen(ev.AnalyticsEventMeta(), screen, placement, ev.Segment());
}

void A::OnScreenAction(Event ev, Name screen, events::ScreenActionType action) {
    Core::ScreenAction(ev.AnalyticsEventMeta(), screen, action, ev.Segment());
}

void A::OnEventMigration(std::uint32_t eventId, PostcardGeneralState state, Standing standing) {
    // A finished event has no standing to report, and `OnFinishedEventMigration` passes an empty
    // one, so it is left out here.
    const bool isFinished = state == PostcardGeneralState::Finished;
    // `__func__` has to be written in each sending method; inside a shared helper it would give
    // the helper's name.
    QuilloraAnalytics::SendEvent("lo_migrated", Describe(eventId, state, isFinished ? nullptr : &standing), __func__);
}

void A::OnSyncCurrent(std::uint32_t eventId, PostcardGeneralState state, Standing after, Standing before) {
    // The standing after the sync fills the regular parameters, and the one before it goes into
    // the message, so one report shows both.
    Core::Parameters all = Describe(eventId, state, &after);
    all.push_back({"message", fmt::format("segment_id:{}, stage:{}, level_num:{}", before.Segment, before.Stage,
                                          before.LevelNum)});
    QuilloraAnalytics::SendEvent("lo_synced", all, __func__);
}

void A::OnSyncFinished(std::span<const std::uint32_t> syncedIds) {
    constexpr std::size_t MaxIds = 20;
    if (syncedIds.empty()) return;
    Core::Parameters all = Identity(PostcardGeneralState::Finished);
    // Sends at most the first 20 ids: 25 become 20, and ids 3 and 7 become `3, 7`. The minimum is
    // needed because taking more elements than a span holds is undefined behaviour.
    all.push_back({"message", fmt::format("{}", fmt::join(syncedIds.first(std::min(syncedIds.size(), MaxIds)), ", "))});
    QuilloraAnalytics::SendEvent("lo_synced", all, __func__);
}

// Both the callback and `_ev` refer to the event without copying it, so it must outlive this
// object. The segment is read when the callback runs, not when this is built.
PostcardEventBannerAnalytics::PostcardEventBannerAnalytics(const PostcardEvent& ev)
    : CommonEventBannerAnalytics(ev.AnalyticsEventMeta(), [&ev] { return ev.Segment(); }), _ev(ev) {}

}  // namespace quillora::postcard
