/*
 * Turns happenings in the live events into named analytics events with a list of parameters.
 * Reports about one event go through `Send`, which surrounds the report's own values with the
 * event's identity and the module version and then appends the caller's additions. An addition
 * can't replace a value that is already there, because `AddRange` skips names in use. Handled
 * exceptions and availability, which belong to no single event, are sent directly.
 */
#include "modules/events_core/analytics/EventsCoreAnalytics.h"

#include "localization/languages/Codes.h"
#include "modules/events_core/Constants.h"
#include "modules/events_core/types/IEventTypeController.h"

namespace quillora::events {

namespace {

using A = EventsCoreAnalytics;
using platform::QuilloraAnalytics;

/// Between the event's identity and its version; `first` goes before all.
void Send(const char* name, const char* caller, A::Meta meta, const A::Parameters& own, A::Additions additions = {},
          A::Parameters first = {}) {
    // For `EventStart` the list comes out as id, uid, lo_type, segment_id, module_ver, and then
    // the additions.
    A::Parameters all = std::move(first);
    all.insert(all.end(), {{"id", meta.AnalyticsId}, {"uid", meta.EventId}, {"lo_type", meta.EventTypeName}});
    all.insert(all.end(), own.begin(), own.end());
    all.push_back({"module_ver", meta.ModuleVersion});
    // Additions are merged last, so one named "uid" or "segment_id" is dropped when the report
    // already has that name.
    QuilloraAnalytics::SendEvent(name, AddRange(all, additions), caller);
}

// The ids come from the request that the game handed back, type name and version from `meta`.
// `Url` and `Time` aren't carried over, and the level reports don't send them.
AnalyticsEventMeta MetaOf(const EventPlayRequest& request, A::Meta meta) {
    return {request.EventAnalyticsId, request.EventId, meta.EventTypeName, meta.ModuleVersion};
}

// Shared by `LevelFinish` and `LevelLose`, so won and lost levels report the same parameters, and
// a change here affects both. `LevelStart` has a list of its own, without time and boosters.
A::Parameters LevelResult(const EventPlayRequest& request, A::Number segment, A::Number stage, const Boosters& boosters,
                          A::Number timeS) {
    return {{"time_1s", timeS},
            {"level_num", request.LevelNum},
            {"level_id", request.LevelId},
            {"boosters", FormatToString(boosters)},
            {"segment_id", segment},
            {"stage", stage},
            {"difficulty_level", request.Difficulty}};
}

// Shared by showing and clicking, so both reports describe a banner alike. An empty type goes out
// as "standard".
A::Parameters Banner(A::Name state, A::Number segment, A::Text bannerType) {
    return {{"segment_id", segment}, {"state", state.Text}, {"type", bannerType.empty() ? "standard" : bannerType}};
}

}  // namespace

// Changes `original` in place and returns it. The first value of a name wins: a=1 extended by a=2
// and b=3 gives a=1, b=3. A name that comes twice in `range` is likewise added once.
A::Parameters& AddRange(A::Parameters& original, const A::Parameters& range) {
    for (const auto& addition : range)
        if (std::ranges::find(original, addition.name, &engine::Value::Member::name) == original.end())
            original.push_back(addition);
    return original;
}

// An empty subject or message is left out altogether, whereas `DownloadError` and
// `ValidationError` send theirs even when empty.
void A::GameHandledException(Text moduleName, Text version, Text source, Name reason, Text subject, Text message) {
    Parameters all = {{"module", moduleName}, {"version", version}, {"source", source}, {"reason", reason.Text}};
    if (!subject.empty()) all.push_back({"object", subject});
    if (!message.empty()) all.push_back({"message", message});
    QuilloraAnalytics::SendEvent("game_handled_exception", all, __func__);
}

void A::GameHandledExceptionInternal(Text source, Name reason, Text subject, Text message) {
    GameHandledException(std::string(Constants::Module.Name), std::string(Constants::Module.Version), source, reason,
                         subject, message);
}

// Without a url of its own the report uses the one in `meta`, which may be empty too and is sent
// all the same.
void A::DownloadError(Meta meta, Text subject, Name reason, Text message, Text url, Additions additions) {
    Send("lo_download_error", __func__, meta,
         {{"object", subject}, {"reason", reason.Text}, {"message", message}, {"url", url.empty() ? meta.Url : url}},
         additions);
}

// For failures tied to no event: the analytics id is empty, the event id 0, and the module's name
// stands where the event type's would. As this identity has no url, an empty `url` stays empty.
void A::DownloadError(const char* subject, Name reason, Text message, Text url) {
    const AnalyticsEventMeta framework("", 0, std::string(Constants::Module.Name),
                                       std::string(Constants::Module.Version));
    DownloadError(framework, subject, reason, message, url);
}

void A::ValidationError(Meta meta, Text subject, Text message, Additions additions) {
    Send("lo_validation_error", __func__, meta, {{"object", subject}, {"message", message}}, additions);
}

// Two separate answers: `state` is about the type itself, with "off" going before "off_temp", and
// `result` is about new events. An enabled type that isn't hidden but may start no new events
// gives state "on" and result "off".
void A::AvailabilityChanged(const IEventTypeController& sub, bool isEnabled, bool tempDisabled) {
    const char* state = !sub.IsEnabled() ? "off" : tempDisabled ? "off_temp" : "on";
    QuilloraAnalytics::SendEvent("lo_availability",
                                 {{"lo_type", sub.EventTypeName()},
                                  {"state", state},
                                  {"result", isEnabled ? "on" : "off"},
                                  {"module_ver", sub.Version()}},
                                 __func__);
}

// Time and url are taken from `meta`, so they must be filled in before this call; a newly made one
// reports 0 seconds and an empty url.
void A::DownloadSuccess(Meta meta, float spaceMb, EventPackageType category, bool isUpdate) {
    Send("lo_package_download_success", __func__, meta,
         {{"time_1s", meta.Time},
          {"disk_space", static_cast<double>(spaceMb)},
          {"url", meta.Url},
          {"category", localization::ToLower(QuilloraAnalytics::EnumText(category))},
          {"update", isUpdate ? "true" : "false"}});
}

// The state is passed as `first` and so stands before the event's identity.
void A::EventStateChanged(Name state, Meta meta, Number segment, Text message, Additions additions) {
    Send("lo_state", __func__, meta, {{"segment_id", segment}, {"message", message}}, additions,
         {{"state", state.Text}});
}

void A::EventStart(Meta meta, Number segment, Additions additions) {
    Send("lo_start", __func__, meta, {{"segment_id", segment}}, additions);
}

void A::EventRestart(Meta meta, Number segment, Number attempt, Additions additions) {
    Send("lo_restart", __func__, meta, {{"segment_id", segment}, {"attempt_num", attempt}}, additions);
}

void A::EventFinish(Meta meta, Name reason, Number segment, Number stage, Additions additions) {
    Send("lo_finish", __func__, meta, {{"reason", reason.Text}, {"stage", stage}, {"segment_id", segment}}, additions);
}

void A::ProgressChanged(Meta meta, Number segment, Additions additions) {
    Send("lo_progress", __func__, meta, {{"segment_id", segment}}, additions);
}

// The event is identified by the request and not by `meta`, as in the other level reports.
void A::LevelStart(const EventPlayRequest& request, Meta meta, Number segment, Number stage, Additions additions) {
    Send("lo_level_start", __func__, MetaOf(request, meta),
         {{"level_num", request.LevelNum},
          {"level_id", request.LevelId},
          {"segment_id", segment},
          {"stage", stage},
          {"difficulty_level", request.Difficulty}},
         additions);
}

void A::LevelFinish(const EventPlayRequest& request, Meta meta, Number segment, Number stage, const Boosters& boosters,
                    Number timeS, Additions additions) {
    Send("lo_level_finish", __func__, MetaOf(request, meta), LevelResult(request, segment, stage, boosters, timeS),
         additions);
}

void A::LevelLose(const EventPlayRequest& request, Meta meta, Number segment, Number stage, const Boosters& boosters,
                  Number timeS, Additions additions) {
    Send("lo_level_lose", __func__, MetaOf(request, meta), LevelResult(request, segment, stage, boosters, timeS),
         additions);
}

void A::StageFinish(Meta meta, Number segment, Number stage, Number timeS, Additions additions) {
    Send("lo_stage_finish", __func__, meta, {{"time_1s", timeS}, {"segment_id", segment}, {"stage", stage}}, additions);
}

// All rewards go out as one text under "message", since they have no parameters of their own.
void A::RewardClaim(Meta meta, Number segment, Number timeS, const Dictionary<std::string, Number>& rewards,
                    Additions additions) {
    Send("lo_reward_claim", __func__, meta,
         {{"time_1s", timeS}, {"segment_id", segment}, {"message", FormatToString(rewards)}}, additions);
}

// Turns the reward types into their names and passes the result to the overload above. The award
// id joins the same dictionary under `RewardAward`; the test is for its presence, so an id of 0 is
// listed too, while without an id the key is missing.
void A::RewardClaim(Meta meta, Number segment, Number timeS, std::optional<Number> awardId,
                    const Dictionary<EventsRewardType, Number>& rewards, Additions additions) {
    Dictionary<std::string, Number> named;
    if (awardId) named[RewardAward] = *awardId;
    for (const auto& [type, amount] : rewards) named[QuilloraAnalytics::EnumText(type)] = amount;
    RewardClaim(meta, segment, timeS, named, additions);
}

void A::ShowLoading(Meta meta) {
    Send("lo_show_loading", __func__, meta, {});
}

void A::ShowBanner(Name state, Meta meta, Number segment, Text bannerType, Additions additions) {
    Send("lo_show_banner", __func__, meta, Banner(state, segment, bannerType), additions);
}

void A::ClickBanner(Name state, Meta meta, Number segment, Text bannerType, Additions additions) {
    Send("lo_banner_click", __func__, meta, Banner(state, segment, bannerType), additions);
}

// Here `result` is the number 1 or 0, whereas `AvailabilityChanged` sends a text under the same
// name.
void A::Deeplink(Meta meta, Text url, bool isAccepted, Additions additions) {
    Send("lo_deeplink", __func__, meta, {{"url", url}, {"result", isAccepted ? 1 : 0}}, additions);
}

void A::Onboarding(Meta meta, Name step, std::uint16_t totalSteps, Additions additions) {
    Send("lo_onboarding", __func__, meta, {{"step", step.Text}, {"total_steps", totalSteps}}, additions);
}

// The screen is sent as "type", a name that banner reports use for the kind of banner, so the two
// are told apart by the event's name.
void A::Screen(Meta meta, Name screen, Name placement, Number segment, Additions additions) {
    Send("lo_screen", __func__, meta, {{"type", screen.Text}, {"placement", placement.Text}, {"segment_id", segment}},
         additions);
}

// Repeats the "type" and "segment_id" of `Screen`, so that an action can be matched with its
// screen; "action" takes the place of "placement".
void A::ScreenAction(Meta meta, Name screen, Name action, Number segment, Additions additions) {
    Send("lo_screen_action", __func__, meta, {{"type", screen.Text}, {"action", action.Text}, {"segment_id", segment}},
         additions);
}

// Has no values of its own, so the additions are all that goes out besides identity and version.
void A::WidgetShow(Meta meta, Additions additions) {
    Send("lo_widget", __func__, meta, {}, additions);
}

void A::WidgetAction(Meta meta, Name action, Additions additions) {
    Send("lo_widget_action", __func__, meta, {{"action", action.Text}}, additions);
}

}  // namespace quillora::events
