#pragma once

#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::platform {

using GameHandledReason = HandledExceptionReason;

/// The older calls for "game_handled_exception": the version comes first, and object and message lose the characters
/// that JSON escapes.
struct AnalyticsEvents {
    static void SendGameHandledException(OptionalText source, GameHandledReason reason, OptionalText object = {},
                                         OptionalText message = {});
    static void SendModuleHandledException(OptionalText module, OptionalText source, GameHandledReason reason,
                                           OptionalText object, OptionalText message, OptionalText version);
    static void SendCustomHandledException(OptionalText module, OptionalText source, OptionalText reason,
                                           OptionalText object, OptionalText message, OptionalText version);
};

}  // namespace quillora::platform
