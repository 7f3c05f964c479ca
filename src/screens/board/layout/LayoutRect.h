#pragma once

#include <span>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/object/RectTransform.h"

namespace quillora::board {

/// A place on the game screen. Unlike `engine::Rect`, (x, y) is its *top* left corner, measured from the bottom left of
/// the safe area; it reaches `height` downwards from there.
struct LayoutRect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float Right() const { return x + width; }
    constexpr float Bottom() const { return y - height; }
    constexpr engine::Vec2 Size() const { return {width, height}; }
    constexpr engine::Vec2 Center() const { return {x + width / 2, y - height / 2}; }
    /// Negative margins enlarge.
    constexpr LayoutRect Inset(engine::Insets margin) const {
        return {x + margin.left, y - margin.top, width - margin.left - margin.right,
                height - margin.top - margin.bottom};
    }
    constexpr LayoutRect Inset(float margin) const { return Inset({margin, margin, margin, margin}); }
    friend constexpr bool operator==(LayoutRect, LayoutRect) = default;
};

/// The smallest one that covers them all; all zero for none.
LayoutRect Bounds(std::span<const LayoutRect> rects);

inline constexpr engine::Vec2 TopLeftPivot{0, 1}, CenterPivot{0.5f, 0.5f};

/// Makes the element cover the rectangle, measured from its parent's bottom left corner. A missing element is skipped.
void SetRect(const engine::Ref<engine::RectTransform>& element, LayoutRect rect, engine::Vec2 pivot = TopLeftPivot);
void SetRect(const engine::Ref<engine::RectTransform>& element, LayoutRect rect, float marginLeft, float marginRight,
             float marginTop, float marginBottom);
/// Pair by pair; nothing when their numbers differ, unless that is to be ignored.
void SetRects(std::span<const engine::Ref<engine::RectTransform>> elements, std::span<const LayoutRect> rects,
              bool ignoreElementsCount = false);

/// A rectangle within the element, in screen pixels; (x, y) is still its top left corner.
LayoutRect LocalToScreenRect(const engine::RectTransform& element, LayoutRect rect);
/// Moves the pivot to the middle of a rectangle of the layout, while the element stays where it is.
void SetPivotToCenterOfRect(engine::RectTransform& element, LayoutRect rect);

}  // namespace quillora::board
