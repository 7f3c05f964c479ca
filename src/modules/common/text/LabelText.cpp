/*
 * Both ways end in ShowShaped, which measures only once the text is set; a written text is shaped
 * first.
 */
#include "modules/common/text/LabelText.h"

namespace quillora::modules {

engine::Vec2 ShowShaped(engine::Label& label, std::string text) {
    widgets::ShowLines(label, std::move(text));
    return label.preferredSize();
}

engine::Vec2 ShowWritten(engine::Label& label, std::string_view text) {
    return ShowShaped(label, widgets::Shaped(text));
}

}  // namespace quillora::modules
