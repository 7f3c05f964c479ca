/*
 * Converts between layout rectangles, whose y is their top edge, and the engine's transforms,
 * which are placed by anchors and pivot. SetRect is the basis that the other setters use, and
 * SetPivotToCenterOfRect prepares an element for scaling around a chosen spot.
 */
#include "screens/board/layout/LayoutRect.h"

namespace quillora::board {

using engine::RectTransform;
using engine::Ref;
using engine::Vec2;

LayoutRect Bounds(std::span<const LayoutRect> rects) {
    if (rects.empty()) return {};
    // Starting from the first rectangle rather than from zero keeps the origin out of the result.
    float left = rects[0].x, right = rects[0].Right(), top = rects[0].y, bottom = rects[0].Bottom();
    for (const LayoutRect& rect : rects) {
        left = std::min(left, rect.x);
        right = std::max(right, rect.Right());
        top = std::max(top, rect.y);
        bottom = std::min(bottom, rect.Bottom());
    }
    return {left, top, right - left, top - bottom};
}

void SetRect(const Ref<RectTransform>& element, LayoutRect rect, Vec2 pivot) {
    if (!element) return;
    element->setAnchors({0, 0}, {0, 0});
    element->setPivot(pivot);
    element->setSizeDelta(rect.Size());
    // The pivot's own position is what gets set: for {10, 200, 50, 40} the bottom is 160, and a
    // top left pivot adds (0, 40), which gives (10, 200).
    element->setAnchoredPosition(Vec2{rect.x, rect.Bottom()} + rect.Size() * pivot);
}

void SetRect(const Ref<RectTransform>& element, LayoutRect rect, float marginLeft, float marginRight, float marginTop,
             float marginBottom) {
    SetRect(element, rect.Inset({marginLeft, marginRight, marginTop, marginBottom}));
}

void SetRects(std::span<const Ref<RectTransform>> elements, std::span<const LayoutRect> rects,
              bool ignoreElementsCount) {
    if (elements.size() != rects.size() && !ignoreElementsCount) return;
    for (std::size_t i = 0; i < std::min(elements.size(), rects.size()); ++i) SetRect(elements[i], rects[i]);
}

LayoutRect LocalToScreenRect(const RectTransform& element, LayoutRect rect) {
    const engine::Rect screen = element.worldRectangle();
    const Vec2 scale{screen.width / element.width(), screen.height / element.height()};
    return {screen.x + rect.x * scale.x, screen.y + rect.y * scale.y, rect.width * scale.x, rect.height * scale.y};
}

void SetPivotToCenterOfRect(RectTransform& element, LayoutRect rect) {
    const engine::Rect own = element.rectangle();
    const Vec2 position = element.anchoredPosition(), before = element.pivot();
    // Layout coordinates are compared with the anchored position, so the element must be anchored
    // to its parent's bottom left corner, as SetRect leaves it, and its size must not be zero.
    const Vec2 fromCorner = rect.Center() - (own.min() + position);
    const Vec2 pivot{fromCorner.x / own.width, fromCorner.y / own.height};
    element.setPivot(pivot);
    // Moving the position by the pivot's shift cancels the shift: on a width of 400, going from
    // pivot 0 to 0.25 adds 100.
    element.setAnchoredPosition(position + own.size() * (pivot - before));
}

}  // namespace quillora::board
