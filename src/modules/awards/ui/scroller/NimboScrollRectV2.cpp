/*
 * Decides at the start of a drag who gets it: sideways drags go to the parent scroll view and its
 * listener, others scroll this view. Movement by the engine and by SetContentAnchoredPosition meet
 * in OnContentPositionUpdate, which tells listeners only when the position differs from the last
 * one.
 */
#include "modules/awards/ui/scroller/NimboScrollRectV2.h"

namespace quillora::awards {

using engine::PointerEvent;

NimboScrollRectV2::NimboScrollRectV2() {
    setHorizontal(false);
    setElasticity(0);
}

void NimboScrollRectV2::onCreated() {
    onValueChanged.subscribe(this, [this](engine::Vec2) { OnContentPositionUpdate(); });
}

void NimboScrollRectV2::SetParentCompoments(engine::Ref<engine::ScrollView> scrollRect,
                                            engine::Ref<AwardsDragListener> dragListener) {
    _parentScroll = std::move(scrollRect);
    _parentDragListener = std::move(dragListener);
}

void NimboScrollRectV2::SetContentAnchoredPosition(float y) {
    if (y == ScrolledBy()) return;
    content()->setAnchoredPosition({content()->anchoredPosition().x, y});
    // Called directly, so that the rows and listeners follow at once. Should onValueChanged report
    // the same move later, the stored position keeps it from being told twice.
    OnContentPositionUpdate();
}

void NimboScrollRectV2::OnContentPositionUpdate() {
    // The exchange stores the new position and answers the old one, so a mere change of size
    // raises nothing.
    if (std::exchange(_prevPosition, ScrolledBy()) != ScrolledBy()) ContentPositionUpdate.raise(ScrollIndex);
}

void NimboScrollRectV2::HandOn(void (DragHandler::*step)(const PointerEvent&), const PointerEvent& event) {
    // Only the scroll view is tested, so a listener has to be given along with it.
    if (!UseParentsComponents()) return;
    (*_parentScroll.*step)(event);
    (*_parentDragListener.*step)(event);
}

void NimboScrollRectV2::onBeginDrag(const PointerEvent& event) {
    // Settled once for the whole drag: a finger that begins sideways and then turns downwards
    // still moves the pages.
    _isHorizontal = GoesSideways(event);
    _isHorizontal ? HandOn(&DragHandler::onBeginDrag, event) : ScrollView::onBeginDrag(event);
}

void NimboScrollRectV2::onDrag(const PointerEvent& event) {
    _isHorizontal ? HandOn(&DragHandler::onDrag, event) : ScrollView::onDrag(event);
}

void NimboScrollRectV2::onEndDrag(const PointerEvent& event) {
    ScrollView::onEndDrag(event);  // of a finger that was scrolling before another one went sideways
    if (_isHorizontal) HandOn(&DragHandler::onEndDrag, event);
}

void NimboScrollRectV2::onWheel(const PointerEvent& event) {
    PointerEvent upright = event;
    // A mainly sideways wheel scrolls upright: notches of (3, 1) become y = -3.
    if (std::abs(event.notches.x) > std::abs(event.notches.y)) upright.notches.y = -event.notches.x;
    ScrollView::onWheel(upright);
}

}  // namespace quillora::awards
