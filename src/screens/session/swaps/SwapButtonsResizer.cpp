/*
 * Gives two button labels the width they lack, in stages that each measure anew what the stage
 * before has left over. The arithmetic works on lacking widths alone; the resizers know where the
 * width is kept, in the label's rectangle or in the layout elements of its row.
 */
#include "screens/session/swaps/SwapButtonsResizer.h"

#include "ui/kit/layout/Rectangles.h"

namespace quillora::session {

namespace {

constexpr float ButtonPaddingMinWidth = 16, MinLayoutPadding = 16, LayoutMinSpace = 8;
constexpr float Negligible = 0.001f;

void Widen(engine::LayoutElement& element, float width) {
    element.setPreferredWidth(element.preferredWidth() + width);
}

}  // namespace

void SwapLabelResizerBase::IncreaseButtonWidth(float width) {
    kit::IncreaseWidth(*_buttonRectTransform, width);
}

float DefaultSwapLabelResizer::AdditionalRequiredWidth() const {
    return std::max(_label->preferredSize().x - _label->rect().width(), 0.f);
}

void DefaultSwapLabelResizer::DecreasePaddingsWidth(float total) {
    kit::IncreaseWidth(_label->rect(), total);
}

float SwapLabelWithLayoutResizer::AdditionalRequiredWidth() const {
    return std::max(_label->preferredSize().x - _labelLayoutElement->preferredWidth(), 0.f);
}

void SwapLabelWithLayoutResizer::IncreaseButtonWidth(float width) {
    // The label's element must grow with the button, or AdditionalRequiredWidth would go on
    // reporting the same lack.
    Widen(*_labelLayoutElement, width);
    SwapLabelResizerBase::IncreaseButtonWidth(width);
}

// The row keeps its total width: for 10, the label gains 10 and each space loses 5.
void SwapLabelWithLayoutResizer::DecreasePaddingsWidth(float total) {
    Widen(*_labelLayoutElement, total);
    Widen(*_leftSpace, -total / 2);
    Widen(*_rightSpace, -total / 2);
}

void SwapButtonsResizer::ResizeButtons() {
    if (std::exchange(_hasPerformedResizing, true) || AreNeedsMet()) return;
    const auto both = {_swapButtonWithAdsResizer, _swapAndPassButtonResizer};
    const float spacing = _buttonsLayout->spacing();

    // A row of 400 with spacing 16 and two buttons of 150 leaves 400 - 32 - 16 - 300 = 52. A
    // negative room widens nothing.
    WidenButtons(_buttonsLayout->rect().width() - 2 * MinLayoutPadding - spacing -
                 _swapButtonWithAdsResizer->ButtonWidth() - _swapAndPassButtonResizer->ButtonWidth());
    // Padding of 24 on each side can give up at most 2 * (24 - 16) = 16.
    for (const auto& button : both)
        if (const float need = button->AdditionalRequiredWidth(); need > Negligible)
            button->DecreasePaddingsWidth(std::min(need, 2 * (button->PaddingWidth() - ButtonPaddingMinWidth)));
    // The spacing shrinks by exactly what the buttons gained, so the row gets no wider.
    _buttonsLayout->setSpacing(spacing - WidenButtons(spacing - LayoutMinSpace));
    if (!AreNeedsMet())
        for (const auto& button : both) button->EnableAutoSizing();
    engine::Layout::markForRebuild(_buttonsLayout->object());
}

float SwapButtonsResizer::WidenButtons(float room) {
    const float swap = _swapButtonWithAdsResizer->AdditionalRequiredWidth();
    const float pass = _swapAndPassButtonResizer->AdditionalRequiredWidth();
    const float taken = std::clamp(room, 0.f, swap + pass);
    // Lacks of 30 and 10 with room for 30: 20 evens them out and 5 goes to each, so they get 25
    // and 5 and both still lack 5.
    const float toEvenOut = std::min(taken, std::abs(swap - pass)), forEach = (taken - toEvenOut) / 2;
    _swapButtonWithAdsResizer->IncreaseButtonWidth(forEach + (swap < pass ? 0 : toEvenOut));
    _swapAndPassButtonResizer->IncreaseButtonWidth(forEach + (swap < pass ? toEvenOut : 0));
    return taken;
}

bool SwapButtonsResizer::AreNeedsMet() const {
    return _swapButtonWithAdsResizer->AdditionalRequiredWidth() + _swapAndPassButtonResizer->AdditionalRequiredWidth() <
           Negligible;
}

}  // namespace quillora::session
