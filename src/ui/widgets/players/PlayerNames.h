#pragma once

#include <string>
#include <string_view>

namespace engine {
class Label;
}

namespace quillora::widgets {

/// A name that somebody has chosen, for a text that mentions it: on one line, without what the game's fonts don't have.
/// One of which nothing is left is "Anonymous".
std::string ShownName(std::string_view name);
/// The same, ready for a label: it has its own script, whatever the game's language.
std::string ShapedName(std::string_view name);
/// In a label of its own. One that is too long is cut at its end, whichever side that is.
void ShowName(engine::Label& label, std::string_view name);
/// For a label, a text that isn't Arabic itself, but may mention such a name.
std::string ShapedWithNames(std::string_view text);

}  // namespace quillora::widgets
