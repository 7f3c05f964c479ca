#pragma once

#include <optional>

#include "engine/object/RectTransform.h"

namespace quillora::kit {

inline namespace RectExtensions {

/// Both corners of `inner` are points of `outer`, whose upper and right edges aren't: no rectangle contains itself.
constexpr bool Contains(engine::Rect outer, engine::Rect inner) {
    return outer.contains(inner.min()) && outer.contains(inner.max());
}
constexpr float CalculateArea(engine::Rect rect) {
    return rect.width * rect.height;
}
/// None for rectangles that only touch.
std::optional<engine::Rect> Intersection(engine::Rect a, engine::Rect b);
/// The smallest rectangle around both.
engine::Rect Union(engine::Rect a, engine::Rect b);

}  // namespace RectExtensions

/// Flags.
enum class RectTransformIgnoreOptions {
    None = 0,
    Anchor = 1,
    Pivot = 2,
    AnchoredPosition = 4,
    LocalPosition = 8,
    LocalRotation = 16,
    LocalScale = 32,
    SizeDelta = 64
};
constexpr RectTransformIgnoreOptions operator|(RectTransformIgnoreOptions a, RectTransformIgnoreOptions b) {
    return static_cast<RectTransformIgnoreOptions>(static_cast<int>(a) | static_cast<int>(b));
}
enum class ScreenCoordType { BottomLeft, TopLeft };

inline namespace RectTransformExtension {

void SetAnchoredPositionX(engine::RectTransform& rt, float x);
void SetAnchoredPositionY(engine::RectTransform& rt, float y);
void IncreaseWidth(engine::RectTransform& rt, float additionalWidth);

/// The upright box around it; all zero for none.
engine::Rect GetWorldRect(const engine::RectTransform* rt);
/// The same in pixels of what its canvas is drawn to, which is why it takes no camera.
engine::Rect GetScreenRect(const engine::RectTransform* rt, ScreenCoordType coordType = ScreenCoordType::BottomLeft);
/// The same in the coordinates of another rectangle.
engine::Rect GetRectIn(const engine::RectTransform& rt, const engine::RectTransform& space);
std::optional<engine::Rect> GetWorldIntersectionRect(const engine::RectTransform* a, const engine::RectTransform* b);

/// Nothing happens without a source.
void CopyFrom(engine::RectTransform& target, const engine::RectTransform* source,
              RectTransformIgnoreOptions ignore = RectTransformIgnoreOptions::None);

}  // namespace RectTransformExtension

namespace ScrollUtils {
/// Edges count as inside.
bool IsFullyVisible(const engine::RectTransform& obj, const engine::RectTransform& viewport);
}  // namespace ScrollUtils

}  // namespace quillora::kit
