/*
 * Passes calls on to an engine button, a background and a label, skipping whichever of them is
 * absent. Click handlers are stored in the engine button's own event. The width methods measure
 * the label's rendered text, add the padding and hand the result to `AskForWidth`.
 */
#include "ui/kit/buttons/NimboButton.h"

#include "engine/ui/LayoutGroup.h"

namespace quillora::kit {

void NimboButton::Subscribe(const Handler& onClick) {
    if (auto* button = Button()) button->onClick.subscribe(onClick);
}

void NimboButton::Unsubscribe(const Handler& onClick) {
    // Each turn removes one registration, until `unsubscribe` reports that none was left.
    auto* button = Button();
    while (button && button->onClick.unsubscribe(onClick)) continue;
}

void NimboButton::UnsubscribeAll() {
    if (auto* button = Button()) button->onClick.clear();
}

void ExtendedNimboButton::SetInteractable(bool interactable) {
    if (auto* button = Button()) button->setInteractable(interactable);
}

void ExtendedNimboButton::SetVisible(bool isVisible) {
    // Without an engine button even the background and the label stay as they are.
    if (!Button()) return;
    SetInteractable(isVisible);
    if (_bg) _bg->object().setActive(isVisible);
    if (_lableText) _lableText->object().setActive(isVisible);
}

void ExtendedNimboButton::SetSprite(engine::Ref<engine::Sprite> sprite) {
    if (_bg) _bg->setSprite(std::move(sprite));
}

void ExtendedNimboButton::SetBgColor(engine::Color color) {
    if (_bg) _bg->setColor(color);
}

void ExtendedNimboButton::SetTitle(std::string text) {
    if (_lableText) _lableText->setText(std::move(text));
}

void ExtendedNimboButton::SetTextColor(engine::Color color) {
    if (_lableText) _lableText->setColor(color);
}

void ExtendedNimboButton::SetWidthByTextConstrain(float borderTextPadding, float maxWidth) {
    const float wanted = GetTextBounds().width + borderTextPadding;
    // With a padding of 40 and a limit of 200, a text of 180 wants 220: the label is narrowed to
    // 160 with auto size on, and the button asks for 200.
    const bool isTooWide = wanted > maxWidth;
    if (_lableText) {
        _lableText->setAutoSize(isTooWide);
        if (isTooWide) _lableText->rect().setWidth(maxWidth - borderTextPadding);
    }
    AskForWidth(std::min(wanted, maxWidth));
}

void ExtendedNimboButton::AskForWidth(float width) {
    auto* element = get<engine::LayoutElement>();
    if (!element) return SetWidth(width);
    // Minimum and preferred width are set alike, so that a layout group doesn't squeeze the button
    // below the width asked for.
    element->setMinWidth(width);
    element->setPreferredWidth(width);
}

}  // namespace quillora::kit
