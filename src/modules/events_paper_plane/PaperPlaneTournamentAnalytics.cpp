/*
 * Builds the module's analytics reports from an event, its metadata and its progress at the moment
 * of the call; nothing is remembered between calls. Reports go through the shared events core,
 * which gets the event's identity from MetaOf or from the event itself. LevelEarned is the
 * exception: it puts the identity together by hand and sends straight to QuilloraAnalytics. Places
 * are counted from zero in the data and from one in the reports, and what needs the player's row
 * is left out while GetPlayerData gives none.
 */
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"

#include <fmt/ranges.h>

#include "core/app/ApplicationUtils.h"
#include "core/time/VTime.h"
#include "localization/languages/Codes.h"
#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/ui/IPaperPlaneEvent.h"

namespace quillora::paper_plane {

using A = PaperPlaneTournamentAnalytics;
using platform::QuilloraAnalytics;

namespace {

constexpr std::uint32_t Segment = 0;  // the type has none

// A timeout is tested first, so an event that ran out reads "time_out" even when offline.
// "no_internet" is the rest: it also covers a device that is online after a failed last request,
// and an event that is inactive for another reason than time.
std::string WidgetStateOf(A::Event ev) {
    if (ev.MetaData().FinishReason == PaperPlaneTournamentFinishReason::Timeout) return "time_out";
    const bool isOnline = ev.Backend().IsLastRequestWasSuccessful() && utils::ApplicationUtils::IsInternetConnection();
    return ev.MetaData().IsActive() && isOnline ? "active" : "no_internet";
}

/// As a JSON object.
std::string ToText(const Dictionary<std::uint32_t, std::uint32_t>& levelsByMultipliers) {
    std::vector<std::string> pairs;
    for (const auto& [multiplier, levels] : levelsByMultipliers)
        pairs.push_back(fmt::format("\"{}\":{}", multiplier, levels));
    // Doubled braces print one brace and the third pair is the placeholder, so {1: 3, 2: 5}
    // becomes {"1":3, "2":5}. The keys are quoted because JSON allows only strings as names.
    return fmt::format("{{{}}}", fmt::join(pairs, ", "));
}

}  // namespace

int A::TimeZone() {
    const core::DateTime now = core::VTime::UtcNow();  // read once: a moment less than an hour ahead is none
    // The cast cuts toward zero: UTC+5:30 gives 5 and UTC-3:30 gives -3. UTC+14 is held at 12.
    return std::clamp(static_cast<int>((now.ToLocalTime() - now).TotalHours()), -12, 12);
}

// Needs only the stored metadata, so reports can be made for an event that has no running object.
events::AnalyticsEventMeta A::MetaOf(MetaData metaData) {
    return {metaData.AnalyticsId, metaData.EventId, Constants::TypeName, Constants::Version};
}

// The core wants the reason between source and subject. All the texts are strings, so a swapped
// pair would still compile.
void A::GameHandledException(Text source, Text subject, Text message, events::ExceptionReason reason) {
    Core::GameHandledException(Constants::TypeName, Constants::Version, source, reason, subject, message);
}

// The subject joins event, package type in lower case and package id: event 12 with package 7
// gives "ev_12_", the type, then "_7".
void A::PackageInvalid(std::uint32_t eventId, const events::MasterConfigEventPackage& package, Text message) {
    const std::string kind = localization::ToLower(engine::enumName(package.Type()));
    GameHandledException("packages", fmt::format("ev_{}_{}_{}", eventId, kind, package.PackageId), message,
                         events::ExceptionReason::invalid_value);
}

void A::State(MetaData metaData, events::EventState state, Text message) {
    Core::EventStateChanged(state, MetaOf(metaData), Segment, message, {{"time_zone", TimeZone()}});
}

// Goes out through State, with the description of the packages as its message. The
// ConditionsPassed flag is handed over because the packages don't hold it themselves.
void A::StateWait(MetaData metaData, const events::CommonEventCheckedPackages& packages) {
    State(metaData, events::EventState::wait,
          packages.Describe(metaData.HasFlag(PaperPlaneTournamentEventFlags::ConditionsPassed)));
}

void A::EventStart(Meta meta) {
    Core::EventStart(meta, Segment);
}

void A::EventFinished(Meta meta, Progress progress, const LeaderboardUserData& player) {
    constexpr std::array Medals{"gold", "silver", "bronze"};
    const int place = player.PlaceIndex + 1;
    // PlaceIndex 0 is place 1 and "gold", PlaceIndex 2 is place 3 and "bronze"; from place 4 on
    // the medal is an empty text.
    const std::string medal = place <= static_cast<int>(Medals.size()) ? Medals[place - 1] : "";
    // The total is the leaderboard's score plus the pending one, as 120 and 15 give 135. The cast
    // stands before the addition so that the sum itself is taken in 64 bits.
    const auto planes = static_cast<std::int64_t>(player.Score) + progress.GetPendingScore();
    Core::EventFinish(meta, events::EventFinishReason::time, Segment, 0,
                      {{"award_sum", medal},
                       {"place_best", place},
                       {"currency_earned_total", planes},
                       {"levels_finished_total", ToText(progress.GetLevelsByMultipliers())}});
}

// Sends up to two reports: the change of multiplier, won or not, and then the planes got, for a
// win only.
void A::LevelEarned(Meta meta, Progress progress, const PaperPlaneTournamentEventProgressProvider::Earned& earned) {
    const Core::Parameters identity{{"id", meta.AnalyticsId},
                                    {"uid", meta.EventId},
                                    {"lo_type", meta.EventTypeName},
                                    {"module_ver", meta.ModuleVersion}};
    // Takes its own parameters by value, since it appends to them: first the report's own, then
    // the identity, then those that must stand last.
    const auto send = [&](const char* name, Core::Parameters own, const Core::Parameters& last = {}) {
        for (const Core::Parameters* more : {&identity, &last}) own.insert(own.end(), more->begin(), more->end());
        QuilloraAnalytics::SendEvent(name, own, name);
    };
    // Equal multipliers are already excluded here, so "down" really means lower: 2 to 3 is "up", 3
    // to 1 is "down".
    if (earned.OldMultiplier != earned.NewMultiplier)
        send("lo_multiplier_change",
             {{"old_multiplier", earned.OldMultiplier},
              {"new_multiplier", earned.NewMultiplier},
              {"change_type", earned.NewMultiplier > earned.OldMultiplier ? "up" : "down"}},
             {{"time_zone", TimeZone()}});
    const auto player = progress.GetPlayerData();
    if (!earned.IsWin || !player) return;
    // The booster is the multiplier from before this level's change, while the count is the whole
    // total and the value this level's planes alone.
    send("lo_currency_got", {{"currency_count", static_cast<std::int64_t>(player->Score) + progress.GetPendingScore()},
                             {"booster", earned.OldMultiplier},
                             {"source", earned.GameMode},
                             {"value", earned.Planes}});
}

void A::BannerClick(MetaData metaData, Text bannerType) {
    Core::ClickBanner(events::EventShowState::ready, MetaOf(metaData), Segment, bannerType,
                      {{"time_zone", TimeZone()}});
}

void A::Deeplink(const IPaperPlaneEvent* ev, Text url, bool isOpen) {
    // With no event the identity comes from default metadata, but the type and version are still
    // the module's.
    Core::Deeplink(ev ? ev->AnalyticsEventMeta() : MetaOf({}), url, isOpen);
}

void A::WidgetShow(Event ev, WidgetType type, int position, int amount) {
    const auto player = ev.Progress().GetPlayerData();
    if (!player) return;
    Core::WidgetShow(ev.AnalyticsEventMeta(), {{"progress", amount},
                                               {"place", player->PlaceIndex + 1},
                                               {"current_multiplier", ev.Progress().GetCurrentMultiplier()},
                                               {"state", WidgetStateOf(ev)},
                                               {"type", QuilloraAnalytics::EnumText(type)},
                                               {"position", std::to_string(position)}});
}

// Takes no widget type and reports "progress" each time. The amount goes out as "currency_count",
// where WidgetShow calls it "progress".
void A::WidgetAction(Event ev, int position, int amount) {
    const auto player = ev.Progress().GetPlayerData();
    if (!player) return;
    Core::WidgetAction(ev.AnalyticsEventMeta(), events::WidgetActionType::open,
                       {{"currency_count", amount},
                        {"place", player->PlaceIndex + 1},
                        {"current_multiplier", ev.Progress().GetCurrentMultiplier()},
                        {"state", WidgetStateOf(ev)},
                        {"type", QuilloraAnalytics::EnumText(WidgetType::progress)},
                        {"position", std::to_string(position)}});
}

void A::ScreenShow(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& placement) {
    Core::Screen(ev.AnalyticsEventMeta(), screen, placement, Segment, GetScreenShowAdditions(ev));
}

void A::ScreenAction(Event ev, const events::AnalyticsName& screen, const events::AnalyticsName& action) {
    Core::ScreenAction(ev.AnalyticsEventMeta(), screen, action, Segment);
}

A::Core::Parameters A::GetScreenShowAdditions(Event ev) {
    const auto player = ev.Progress().GetPlayerData();
    // A missing player only costs the screen report its place; the widget reports are dropped
    // altogether in that case.
    return player ? Core::Parameters{{"place", player->PlaceIndex + 1}} : Core::Parameters();
}

}  // namespace quillora::paper_plane
