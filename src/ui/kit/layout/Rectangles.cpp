/*
 * Does arithmetic on rectangles and reads, compares and copies those of UI objects. Upright world
 * boxes are the basis of the screen box, the intersection and the visibility check, while
 * `GetRectIn` converts corners one by one and joins them with `Union`. Null pointers give an empty
 * result or no change.
 */
#include "ui/kit/layout/Rectangles.h"

#include "core/extensions/Enums.h"
#include "core/screen/ScreenUtils.h"

namespace quillora::kit {

using engine::Rect;
using engine::RectTransform;
using engine::Vec2;

std::optional<Rect> RectExtensions::Intersection(Rect a, Rect b) {
    // Ranges 0 to 10 and 6 to 14 share 6 to 10. For separate ones, such as 0 to 4 and 6 to 9, the
    // corners below would come out in the wrong order, 6 before 4.
    if (!a.overlaps(b)) return std::nullopt;
    return Rect::between({std::max(a.x, b.x), std::max(a.y, b.y)},
                         {std::min(a.xMax(), b.xMax()), std::min(a.yMax(), b.yMax())});
}

Rect RectExtensions::Union(Rect a, Rect b) {
    return Rect::between({std::min(a.x, b.x), std::min(a.y, b.y)},
                         {std::max(a.xMax(), b.xMax()), std::max(a.yMax(), b.yMax())});
}

inline namespace RectTransformExtension {

void SetAnchoredPositionX(RectTransform& rt, float x) {
    rt.setAnchoredPosition({x, rt.anchoredPosition().y});
}
void SetAnchoredPositionY(RectTransform& rt, float y) {
    rt.setAnchoredPosition({rt.anchoredPosition().x, y});
}
void IncreaseWidth(RectTransform& rt, float additionalWidth) {
    rt.setSizeDelta(rt.sizeDelta() + Vec2{additionalWidth, 0});
}

Rect GetWorldRect(const RectTransform* rt) {
    return rt ? rt->worldRectangle() : Rect();
}

Rect GetScreenRect(const RectTransform* rt, ScreenCoordType coordType) {
    Rect box = GetWorldRect(rt);
    // Flips the vertical axis: on a screen 1000 high, a box from 100 to 300 gets y = 1000 - 300 =
    // 700. Without the check of `rt`, a null would give the screen's height as y instead of zero.
    if (rt && coordType == ScreenCoordType::TopLeft)
        box.y = static_cast<float>(core::ScreenUtils::ScreenSize().y) - box.yMax();
    return box;
}

Rect GetRectIn(const RectTransform& rt, const RectTransform& space) {
    // Starts from the first corner and not from an empty rectangle, which would pull the origin
    // into the box.
    std::optional<Rect> box;
    for (const engine::Vec3 corner : rt.worldCorners()) {
        const Vec2 point = space.localPoint(corner.xy());
        const Rect dot = Rect::between(point, point);
        box = Union(box.value_or(dot), dot);
    }
    return *box;
}

std::optional<Rect> GetWorldIntersectionRect(const RectTransform* a, const RectTransform* b) {
    if (!a || !b) return std::nullopt;
    return Intersection(a->worldRectangle(), b->worldRectangle());
}

void CopyFrom(RectTransform& target, const RectTransform* source, RectTransformIgnoreOptions ignore) {
    using Option = RectTransformIgnoreOptions;
    if (!source) return;
    // Each flag leaves out one property: `Anchor | Pivot` is 3, which skips these two and copies
    // the other five.
    const auto copies = [ignore](Option option) { return !extensions::HasFlag(ignore, option); };
    if (copies(Option::Anchor)) target.setAnchors(source->anchorMin(), source->anchorMax());
    if (copies(Option::Pivot)) target.setPivot(source->pivot());
    if (copies(Option::AnchoredPosition)) target.setAnchoredPosition(source->anchoredPosition());
    if (copies(Option::LocalPosition)) target.setLocalPosition(source->localPosition());
    if (copies(Option::LocalRotation)) target.setRotation(source->rotation());
    if (copies(Option::LocalScale)) target.setScale(source->scale());
    if (copies(Option::SizeDelta)) target.setSizeDelta(source->sizeDelta());
}

}  // namespace RectTransformExtension

bool ScrollUtils::IsFullyVisible(const RectTransform& obj, const RectTransform& viewport) {
    const Rect box = obj.worldRectangle(), view = viewport.worldRectangle();
    // `Contains` would reject an object exactly as large as the viewport, so the edges are
    // compared here, inclusively.
    return box.x >= view.x && box.y >= view.y && box.xMax() <= view.xMax() && box.yMax() <= view.yMax();
}

}  // namespace quillora::kit
