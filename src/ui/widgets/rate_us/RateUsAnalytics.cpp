/*
 * Turns each step of the rate-us flow into one analytics event and sends it straight away, keeping
 * no state between calls. The events share Begin, which adds the number of wins, while
 * localization failures travel separately as a HandledFailure.
 */
#include "ui/widgets/rate_us/RateUsAnalytics.h"

#include "net/HandledFailure.h"
#include "ui/widgets/rate_us/RateUsConfig.h"

namespace quillora::widgets {

namespace {

platform::QuilloraAnalytics& Begin(RateUsAnalytics::Events event, int wins) {
    return platform::QuilloraAnalytics::Create(event).AddParam("game_number_complete", std::to_string(wins));
}

}  // namespace

void RateUsAnalytics::SendDisplay(int wins, Type type, Placement placement, Reason reason) {
    Begin(Events::rate_us_display, wins)
        .AddParam("type", type)
        .AddParam("placement", placement)
        .AddParam("module_ver", RateUsConstants::ModuleVersion)
        .AddParam("reason", reason)
        .Send(false, "SendDisplay");
}

void RateUsAnalytics::SendFailed(int wins, std::vector<RateFailedReason> reasons, Type type, Placement placement) {
    // The vector is a copy, so the caller's order is untouched. Sorting makes the same reasons
    // give the same text in whatever order they were collected; duplicates stay.
    std::ranges::sort(reasons);
    std::string names;
    for (const RateFailedReason reason : reasons)
        names += (names.empty() ? "" : ",") + std::string(engine::enumName(reason));
    // Two reasons A and B are sent as [A,B], and an empty list as [].
    Begin(Events::rate_us_failed, wins)
        .AddParam("reason", "[" + names + "]")
        .AddParam("type", type)
        .AddParam("placement", placement)
        .AddParam("module_ver", RateUsConstants::ModuleVersion)
        .Send(false, "SendFailed");
}

void RateUsAnalytics::SendAction(int wins, PopupAction action, Placement placement) {
    // The type is fixed, because the store's own question reports no answer that could be sent
    // here.
    Begin(Events::rate_us_action, wins)
        .AddParam("type", Type::custom)
        .AddParam("action", action)
        .AddParam("placement", placement)
        .AddParam("module_ver", RateUsConstants::ModuleVersion)
        .Send(false, "SendAction");
}

void RateUsAnalytics::SendLocalizationFailed(const std::string& source, LocalizationFailedReason reason,
                                             const std::string& message) {
    // The reason goes out as the enumerator's name, so renaming one changes the reported value.
    net::HandledFailure{
        RateUsConstants::ModuleName, RateUsConstants::ModuleVersion, source, engine::enumName(reason), {}, message}
        .Send();
}

}  // namespace quillora::widgets
