#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Reflect.h"

namespace quillora::net {

enum class HeaderErrorType { None, NullKey, NullValue, EmptyKey, IncorrectSymbolsKey, IncorrectSymbolsValue };
ENUM_NAMES(HeaderErrorType, None, NullKey, NullValue, EmptyKey, IncorrectSymbolsKey, IncorrectSymbolsValue)

/// What may stand in the headers of a request. `None` when it may.
struct HeaderValidator {
    static HeaderErrorType ValidateHeaderKey(std::optional<std::string_view> key);
    static HeaderErrorType ValidateHeaderValue(std::optional<std::string_view> value);
    static HeaderErrorType ValidateHeaderKeyValue(std::optional<std::string_view> key,
                                                  std::optional<std::string_view> value);
};

}  // namespace quillora::net
