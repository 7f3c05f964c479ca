#pragma once

#include <string>
#include <string_view>

#include "engine/text/Label.h"
#include "localization/components/LocalizedTmpFont.h"

namespace quillora::widgets {

/// Whether the game's language is written from right to left.
bool IsArabic();
/// The text of a key in the game's language, as it was written.
std::string Translate(std::string_view key);
/// The text as a label needs it: in languages from right to left with its letters joined and in visual order.
std::string Shaped(std::string_view text);

/// Shows a shaped text in the language's font, so that the label can be measured at once.
void ShowText(engine::Label& label, std::string text);
/// The same for a text that may wrap; the label must have its width.
void ShowLines(engine::Label& label, std::string text);

}  // namespace quillora::widgets
