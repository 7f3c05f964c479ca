#pragma once

#include <string>
#include <string_view>

namespace quillora::extensions {

/// The text without what no font of the game has, as emoji: it would be boxes. Of two spaces around that one stays.
std::string Drawable(std::string_view text);
/// The same on one line, with single spaces. Empty when nothing of it can be seen.
std::string DrawableLine(std::string_view text);

}  // namespace quillora::extensions
