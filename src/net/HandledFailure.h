#pragma once

#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::net {

/// A failure that one of the modules of this folder has survived, with what they all tell of it.
struct HandledFailure {
    std::string_view module, version, source, reason;
    platform::OptionalText object, message;

    void Send() const {
        platform::QuilloraAnalytics::Create("game_handled_exception")
            .AddParam("module", module)
            .AddParam("version", version)
            .AddParam("source", source)
            .AddParam("reason", reason)
            .AddParamIfNotNull("object", object)
            .AddParamIfNotNull("message", message)
            .Send(false, "SendGameHandledException");
    }
};

}  // namespace quillora::net
