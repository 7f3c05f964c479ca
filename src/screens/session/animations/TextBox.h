#pragma once

#include <string>
#include <string_view>

#include "engine/text/Label.h"

namespace quillora::session {

/// How a box closes around its text. All lengths are canvas units.
struct TextBoxRules {
    engine::Vec2 Paddings;  ///< between the text and the box
    engine::Vec2 MinSize;
    float AreaWidth = 0;
    float Margin = 0;  ///< kept free on each side of the area
    bool IsArabic = false, NeedArabicFix = false;
};

/// Shows the text in the label, which stands in the middle of the box, and sizes both. A text that is wider than the
/// area wraps, and the box is then as wide as its longest line.
void FitTextBox(engine::RectTransform& box, engine::Label& label, const std::string& text, const TextBoxRules& rules);

/// Of the outermost canvas around the component.
engine::Vec2 RootCanvasSize(const engine::Component& component);

/// The key's text, or, without one, the key itself from `skip` on, in capitals and with spaces for underscores.
std::string TextOrKey(std::string_view key, std::size_t skip = 0);

}  // namespace quillora::session
