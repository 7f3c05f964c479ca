/*
 * Places the slots from left to right by their preferred widths; measuring and placing both add
 * the gap through WithGap, so the reported width fits the places given.
 */
#include "app/modules/banners/carousel/BannerRowLayout.h"

namespace quillora::app {

using engine::Axis;

namespace {
float WidthOf(const engine::RectTransform& slot) {
    return engine::Layout::sizeOf(slot.object(), Axis::Horizontal).preferred;
}
}  // namespace

engine::LayoutSize BannerRowLayout::layoutSize(Axis axis) {
    if (axis != Axis::Horizontal) return HorizontalLayoutGroup::layoutSize(axis);
    float slots = 0;
    for (const engine::RectTransform* slot : children()) slots += WithGap(WidthOf(*slot));
    // Slots of 400, 0 and 400 with a spacing of 20 give 420 + 0 + 420; without the last gap that
    // is 820, plus the padding.
    const float width = paddingAlong(axis) + std::max(slots - spacing(), 0.f);
    return {width, width, 0};
}

void BannerRowLayout::layOut(Axis axis) {
    if (axis != Axis::Horizontal) return HorizontalLayoutGroup::layOut(axis);
    float start = padding().left;
    for (engine::RectTransform* slot : children()) {
        const float width = WidthOf(*slot);
        place(*slot, axis, start, width);
        start += WithGap(width);
    }
}

}  // namespace quillora::app
