/*
 * Builds and sends the event for an error that the localization code has handled, adding the
 * module's name and version so that callers pass only what differs.
 */
#include "localization/LocalizationAnalytics.h"

namespace quillora::localization {

void LocalizationAnalytics::SendHandledException(std::string_view source, ExceptionReason reason,
                                                 std::string_view subject, std::string_view message) {
    // The message is an optional parameter, whose condition is false for the empty default.
    platform::QuilloraAnalytics::Create("game_handled_exception")
        .AddParam("module", ModuleName)
        .AddParam("version", Version)
        .AddParam("source", source)
        .AddParam("reason", reason)
        .AddParam("subject", subject)
        .AddOptionalParam("message", !message.empty(), message)
        .Send(false, "SendGameHandledException");
}

}  // namespace quillora::localization
