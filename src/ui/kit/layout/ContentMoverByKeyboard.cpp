/*
 * Compares the keyboard's height with zero on each update and moves the content only when the
 * keyboard appears or goes. Appearing lifts the content from where it is; hiding returns it to the
 * position stored at the start.
 */
#include "ui/kit/layout/ContentMoverByKeyboard.h"

#include "engine/app/Application.h"
#include "engine/motion/Tween.h"
#include "engine/platform/Device.h"
#include "engine/ui/Canvas.h"

namespace quillora::kit {

using engine::Vec2;

void ContentMoverByKeyboard::onUpdate() {
    const float height = _showDummyKeyboard ? _showDummyKeyboardHeight : engine::app().device().keyboardHeight();
    const bool isVisible = height > 0;
    // `exchange` stores the new state and returns the old one, so a height that changes while the
    // keyboard stays visible starts no move.
    if (std::exchange(_keyboardWasVisible, isVisible) == isVisible) return;
    isVisible ? MoveAbove(height) : MoveTo(_originalAnchoredPos, _delayBeforeHide);
}

void ContentMoverByKeyboard::MoveAbove(float keyboardHeight) {
    const auto* canvas = _contentRect->getInParents<engine::Canvas>();
    if (!canvas) return;
    const engine::Rect screen = canvas->rect().rectangle();
    // From pixels to canvas units: 600 of 2400 pixels on a canvas 800 high cover 200.
    const float covered = keyboardHeight / static_cast<float>(engine::app().device().screenSize().y) * screen.height;
    const Vec2 keyboardTop = _contentRect->localPoint(canvas->rect().worldPoint({screen.x, screen.y + covered}));
    const float margin = _isMargin ? (screen.width - _contentRect->width()) / 2 : 0;
    // Positive when the content's bottom edge, less the margin, lies below the keyboard's top.
    const float lift = keyboardTop.y - _contentRect->rectangle().y + margin;
    if (lift > 0) MoveTo(_contentRect->anchoredPosition() + Vec2{0, lift}, _delayBeforeShow);
}

void ContentMoverByKeyboard::MoveTo(Vec2 position, float delay) {
    _moveTween.play(engine::move(_contentRect, position).over(_moveDuration).after(delay).whileActive(this));
}

}  // namespace quillora::kit
