/*
 * Passes drags from an inner object to the scroll view around it and lets elements follow the
 * finger. The translator looks the outer view up anew for each event and forwards to it. The
 * repeater builds on that, but chooses the direction once, when a drag begins, and the later
 * events keep to that choice.
 */
#include "ui/kit/gestures/DragComponents.h"

#include "engine/ui/Canvas.h"

namespace quillora::kit {

using engine::PointerEvent;

engine::ScrollView* DragEventTranslatorToScrollRect::ParentScrollRect() const {
    return object().parent() ? object().parent()->getInParents<engine::ScrollView>() : nullptr;
}

void DragEventTranslatorToScrollRect::onBeginDrag(const PointerEvent& event) {
    if (auto* outer = ParentScrollRect()) outer->onBeginDrag(event);
}

void DragEventTranslatorToScrollRect::onDrag(const PointerEvent& event) {
    if (auto* outer = ParentScrollRect()) outer->onDrag(event);
}

void DragEventTranslatorToScrollRect::onEndDrag(const PointerEvent& event) {
    if (auto* outer = ParentScrollRect()) outer->onEndDrag(event);
}

void DragEventRepeaterForScrollRect::onBeginDrag(const PointerEvent& event) {
    // A delta of (3, -8) is vertical, since 8 > 3; (5, 5) isn't. Without an outer view no drag
    // counts as vertical, so the inner list keeps its sideways scrolling.
    _isVerticalDrag = ParentScrollRect() && std::abs(event.delta.y) > std::abs(event.delta.x);
    if (!_isVerticalDrag) return;
    DragEventTranslatorToScrollRect::onBeginDrag(event);
    if (_scrollRect) _scrollRect->setHorizontal(false);
}

void DragEventRepeaterForScrollRect::onDrag(const PointerEvent& event) {
    if (_isVerticalDrag) DragEventTranslatorToScrollRect::onDrag(event);
}

void DragEventRepeaterForScrollRect::onEndDrag(const PointerEvent& event) {
    if (!_isVerticalDrag) return;
    DragEventTranslatorToScrollRect::onEndDrag(event);
    if (_scrollRect) _scrollRect->setHorizontal(true);
}

// A canvas's world units are the pixels that fingers are told in.
void DraggableElement::onBeginDrag(const PointerEvent& event) {
    // Keeps the grabbed point under the finger: an element at 100 touched at 130 gets -30, so a
    // finger at 150 puts it at 120.
    if (getInParents<engine::Canvas>()) _offset = rect().position() - event.position;
}

void DraggableElement::onDrag(const PointerEvent& event) {
    if (_offset) rect().setPosition(*_offset + event.position);
}

}  // namespace quillora::kit
