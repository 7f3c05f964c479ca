/*
 * Reports where a drag has gone at its start and its end, both measured from the point of the
 * press, and remembers whether it began sideways.
 */
#include "modules/awards/ui/scroller/AwardsDragListener.h"

#include "ui/widgets/common/Texts.h"

namespace quillora::awards {

namespace {
engine::Vec2 WayOf(const engine::PointerEvent& event) {
    // Both axes are turned round, so (30, 4) becomes (-30, -4). GoesSideways compares lengths and
    // needs no turning.
    return (event.position - event.pressPosition) * (widgets::IsArabic() ? -1.f : 1.f);
}
}  // namespace

bool GoesSideways(const engine::PointerEvent& event) {
    const engine::Vec2 way = event.position - event.pressPosition;
    // A tie counts as upright.
    return std::abs(way.x) > std::abs(way.y);
}

void AwardsDragListener::onBeginDrag(const engine::PointerEvent& event) {
    _isHorizontal = GoesSideways(event);
    DragStarted.raise(WayOf(event));
}

void AwardsDragListener::onEndDrag(const engine::PointerEvent& event) {
    DragEnded.raise(WayOf(event));
}

}  // namespace quillora::awards
