#pragma once

#include <string>

#include "engine/text/Label.h"

namespace quillora::widgets {

/// Shows a shaped text on one line and makes the pill around the label as wide as it needs: the text's width and
/// `extraWidth` for padding and icons, but `minWidth` at least. Answers that width.
float FitPill(engine::RectTransform& pill, engine::Label& label, std::string text, float extraWidth,
              float minWidth = 0);

/// Hangs the rectangle below its parent's upper edge, and leaves the horizontal alone.
void PlaceFromTop(engine::RectTransform& rect, float inset, float height);

}  // namespace quillora::widgets
