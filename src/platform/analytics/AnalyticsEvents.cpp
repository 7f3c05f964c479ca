/*
 * Reports exceptions that the game has handled, all as the event `game_handled_exception`. Each
 * method fills in what its caller leaves out and hands on to the next more general one, so the
 * event is put together only in `SendCustomHandledException`.
 */
#include "platform/analytics/AnalyticsEvents.h"

namespace quillora::platform {

void AnalyticsEvents::SendGameHandledException(OptionalText source, GameHandledReason reason, OptionalText object,
                                               OptionalText message) {
    // The empty version at the end is left out of the event by `AddParamIfNotNull`.
    SendModuleHandledException("game", source, reason, object, message, {});
}

void AnalyticsEvents::SendModuleHandledException(OptionalText module, OptionalText source, GameHandledReason reason,
                                                 OptionalText object, OptionalText message, OptionalText version) {
    SendCustomHandledException(module, source, QuilloraAnalytics::EnumText(reason), object, message, version);
}

void AnalyticsEvents::SendCustomHandledException(OptionalText module, OptionalText source, OptionalText reason,
                                                 OptionalText object, OptionalText message, OptionalText version) {
    auto& event = QuilloraAnalytics::Create("game_handled_exception")
                      .AddParam("module", module)
                      .AddParam("source", source)
                      .AddParam("reason", reason)
                      .AddParamIfNotNull("version", version);
    // The object and the message are validated, and only when there is one; without a value the
    // parameter is not added.
    if (object) event.AddParamWithValidation("object", object);
    if (message) event.AddParamWithValidation("message", message);
    event.Send(false, "SendCustomHandledException");
}

}  // namespace quillora::platform
