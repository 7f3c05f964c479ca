#pragma once

#include <string>
#include <string_view>

namespace quillora::extensions {

/// By the rules of a locale such as "de-DE", whatever the device's is.
std::string ToUpper(std::string_view text, const std::string& locale);

}  // namespace quillora::extensions
