#pragma once

#include <string_view>

#include "engine/base/Reflect.h"

namespace quillora::localization {

enum class ExceptionReason {
    no_data,
    invalid_value,
    parse_error,
    no_file,
    read_exception,
    write_exception,
    download_error
};
ENUM_NAMES(ExceptionReason, no_data, invalid_value, parse_error, no_file, read_exception, write_exception,
           download_error)

struct LocalizationAnalytics {
    static constexpr std::string_view ModuleName = "localization", Version = "2.4.0";

    /// Something that went wrong and was lived with.
    static void SendHandledException(std::string_view source, ExceptionReason reason, std::string_view subject,
                                     std::string_view message = {});
};

}  // namespace quillora::localization
