#pragma once

#include <string>
#include <string_view>

namespace quillora::modules {

/// A name that somebody has chosen, ready for a label. It has its own script, whatever the game's language.
std::string ShapedName(std::string_view name);

}  // namespace quillora::modules
