#pragma once

#include <string>
#include <string_view>

namespace quillora::widgets {

/// A name that somebody has chosen, ready for a label. It has its own script, whatever the game's language, and no
/// emoji, which the game's fonts don't have.
std::string ShapedName(std::string_view name);

}  // namespace quillora::widgets
