/*
 * Sets the margins before the text is shown, and takes the row's height from the size this
 * returns.
 */
#include "modules/awards/ui/rows/AwardsTabHeaderRow.h"

#include "modules/common/text/LabelText.h"

namespace quillora::awards {

void AwardsTabHeaderRow::SetText(std::string text, float leftRight) {
    _text->setMargin({.left = leftRight, .right = leftRight});
    SetHeight(modules::ShowShaped(*_text, std::move(text)).y);
}

}  // namespace quillora::awards
