#pragma once

#include <string_view>

namespace quillora::log {

/// What the debug lines of a class or module begin with. Making one declares it, so each is a constant beside them:
/// `static inline const log::Tag Tag{"[ads]"};`
struct Tag : std::string_view {
    explicit Tag(std::string_view text);
};

}  // namespace quillora::log
