#pragma once

#include <string_view>

#include "platform/analytics/QuilloraAnalytics.h"

namespace quillora::modules {

enum class FailureReason {
    no_data,
    invalid_value,
    parse_error,
    serialize_error,
    no_file,
    read_exception,
    write_exception,
    download_error
};
ENUM_NAMES(FailureReason, no_data, invalid_value, parse_error, serialize_error, no_file, read_exception,
           write_exception, download_error)

/// How a module names itself to analytics:
///
///     constexpr ModuleIdentity Module{"awards", "2.2.0"};
///     Module.ReportFailure("Catalog", FailureReason::parse_error);
struct ModuleIdentity {
    std::string_view Name, Version;

    /// "game_handled_exception": a failure that the module has survived. Object and message are sent only when given.
    void ReportFailure(std::string_view source, FailureReason reason, platform::OptionalText object = {},
                       platform::OptionalText message = {}) const;
    /// The last parameter of the module's own events, "module_ver".
    platform::QuilloraAnalytics& AddVersion(platform::QuilloraAnalytics& event) const;
};

}  // namespace quillora::modules
