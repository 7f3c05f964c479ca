/*
 * Declares the analytics reports that live events can send, from failures through an event's
 * stages, levels and rewards to banners, screens and widgets. The functions are static and the
 * struct keeps no state, so callers need no instance. Many reports take the event's meta, then the
 * figures of the moment, and end with optional additions. `AddRange` merges parameters without
 * overwriting what is there, and `FormatToString` turns a map into a single string.
 */
#pragma once

#include "modules/events_core/EventData.h"
#include "modules/events_core/analytics/AnalyticsTypes.h"

namespace quillora::events {

class IEventTypeController;

/// All that the live events tell analytics. Additions follow an event's own parameters and never replace one.
struct EventsCoreAnalytics {
    using Meta = const AnalyticsEventMeta&;
    using Name = const AnalyticsName&;
    using Text = const std::string&;
    using Parameters = platform::QuilloraAnalytics::Parameters;
    using Additions = const Parameters&;
    using Number = std::uint32_t;

    // Keys of a claim's rewards, beside the names of `EventsRewardType`.
    static constexpr char RewardAward[] = "award", RewardAvatar[] = "avatar";

    // Failures.
    static void GameHandledException(Text moduleName, Text version, Text source, Name reason, Text subject = {},
                                     Text message = {});
    /// The framework's own.
    static void GameHandledExceptionInternal(Text source, Name reason, Text subject = {}, Text message = {});
    /// Without an address, the one of the event's last download is named.
    static void DownloadError(Meta meta, Text subject, Name reason, Text message, Text url = {},
                              Additions additions = {});
    // With no event meta there is no last download to take an address from, so `url` has no
    // default here and the caller must supply it.
    static void DownloadError(const char* subject, Name reason, Text message, Text url);
    static void ValidationError(Meta meta, Text subject, Text message, Additions additions = {});

    // An event's life.
    static void AvailabilityChanged(const IEventTypeController& sub, bool isEnabled, bool tempDisabled);
    static void DownloadSuccess(Meta meta, float spaceMb, EventPackageType category, bool isUpdate);
    // An omitted `message` or `additions` binds to an empty temporary that lives until the calling
    // statement ends, so an implementation that keeps either must copy it.
    static void EventStateChanged(Name state, Meta meta, Number segment, Text message = {}, Additions additions = {});
    static void EventStart(Meta meta, Number segment, Additions additions = {});
    static void EventRestart(Meta meta, Number segment, Number attempt, Additions additions = {});
    // `segment` and `stage` are both `std::uint32_t` behind `Number`, so the compiler accepts them
    // swapped.
    static void EventFinish(Meta meta, Name reason, Number segment, Number stage, Additions additions = {});
    static void ProgressChanged(Meta meta, Number segment, Additions additions = {});

    // Its levels.
    static void LevelStart(const EventPlayRequest& request, Meta meta, Number segment, Number stage,
                           Additions additions = {});
    static void LevelFinish(const EventPlayRequest& request, Meta meta, Number segment, Number stage,
                            const Boosters& boosters, Number timeS, Additions additions = {});
    static void LevelLose(const EventPlayRequest& request, Meta meta, Number segment, Number stage,
                          const Boosters& boosters, Number timeS, Additions additions = {});
    // Segment, stage and time follow one another as plain numbers here, while the level reports
    // above have the boosters between stage and time.
    static void StageFinish(Meta meta, Number segment, Number stage, Number timeS, Additions additions = {});
    static void RewardClaim(Meta meta, Number segment, Number timeS, const Dictionary<std::string, Number>& rewards,
                            Additions additions = {});
    // The fourth argument picks the overload: a map keyed by text goes to the one above, an
    // optional award id to this one.
    static void RewardClaim(Meta meta, Number segment, Number timeS, std::optional<Number> awardId,
                            const Dictionary<EventsRewardType, Number>& rewards, Additions additions = {});

    // What the player sees and does.
    static void ShowLoading(Meta meta);
    static void ShowBanner(Name state, Meta meta, Number segment, Text bannerType, Additions additions = {});
    static void ClickBanner(Name state, Meta meta, Number segment, Text bannerType, Additions additions = {});
    static void Deeplink(Meta meta, Text url, bool isAccepted, Additions additions = {});
    static void Onboarding(Meta meta, Name step, std::uint16_t totalSteps, Additions additions = {});
    static void Screen(Meta meta, Name screen, Name placement, Number segment, Additions additions = {});
    static void ScreenAction(Meta meta, Name screen, Name action, Number segment, Additions additions = {});
    static void WidgetShow(Meta meta, Additions additions = {});
    static void WidgetAction(Meta meta, Name action, Additions additions = {});
};

/// Adds those whose names `original` doesn't have, and answers it.
EventsCoreAnalytics::Parameters& AddRange(EventsCoreAnalytics::Parameters& original,
                                          const EventsCoreAnalytics::Parameters& range);

/// "a:1,b:2"
template <class Value>
std::string FormatToString(const Dictionary<std::string, Value>& map) {
    std::string text;
    // The comma depends on whether anything is written yet. For x=3 and y=4 the first pass adds
    // "x:3" and the second ",y:4". Even an empty key leaves a colon behind, so the test holds from
    // the second entry on. An empty map gives an empty string.
    for (const auto& [key, value] : map) text += fmt::format("{}{}:{}", text.empty() ? "" : ",", key, value);
    return text;
}

}  // namespace quillora::events
