/*
 * Declares the single call with which localization code reports errors it has handled, and the
 * module name and version that go with every report.
 */
#pragma once

#include <string_view>

#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::localization {

using ExceptionReason = platform::HandledExceptionReason;

struct LocalizationAnalytics {
    static constexpr std::string_view ModuleName = "localization", Version = "2.4.0";

    /// Something that went wrong and was lived with.
    static void SendHandledException(std::string_view source, ExceptionReason reason, std::string_view subject,
                                     std::string_view message = {});
};

}  // namespace quillora::localization
