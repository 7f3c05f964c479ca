#pragma once

#include <string>
#include <string_view>

namespace quillora::extensions {

/// For labels whose fonts have none. Of two spaces around an emoji one stays.
std::string WithoutEmoji(std::string_view text);

}  // namespace quillora::extensions
