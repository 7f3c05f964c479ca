/*
 * Sizes a pill to its label and hangs rectangles from their parent's top; the text must be shown
 * before it is measured.
 */
#include "ui/widgets/common/Pill.h"

#include "engine/object/Object.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

float FitPill(engine::RectTransform& pill, engine::Label& label, std::string text, float extraWidth, float minWidth) {
    ShowText(label, std::move(text));
    const float width = std::max(minWidth, label.preferredSize().x + extraWidth);
    pill.setWidth(width);
    return width;
}

void PlaceFromTop(engine::RectTransform& rect, float inset, float height) {
    rect.setAnchors({rect.anchorMin().x, 1}, {rect.anchorMax().x, 1});
    rect.setSizeDelta({rect.sizeDelta().x, height});
    // The pivot decides how far down the position lies: inset 10, height 40 and pivot 0.5 give
    // -30.
    rect.setAnchoredPosition({rect.anchoredPosition().x, -inset - height * (1 - rect.pivot().y)});
}

}  // namespace quillora::widgets
