/*
 * Does the geometry of zooming along each axis separately: where a screen point lies within the
 * content, and how far the content must shift to fill a frame.
 */
#include "screens/board/zoom/ContentWrapper.h"

namespace quillora::board {

using engine::Rect;
using engine::Vec2;

Vec2 ContentWrapper::FractionAt(Vec2 screenPosition) const {
    const auto fraction = [](float offset, float length) {
        // Content without length gives 0 instead of a division by zero.
        return length > 0 ? std::clamp(offset / length, 0.f, 1.f) : 0;
    };
    const Rect rect = GetWorldRect();
    return {fraction(screenPosition.x - rect.x, rect.width), fraction(screenPosition.y - rect.y, rect.height)};
}

Rect Covering(Rect content, Rect frame) {
    const auto cover = [](float start, float frameStart, float excess) {
        // Content 300 wide in a frame from 0 to 200 has an excess of 100, so its start is held
        // between -100 and 0. At a width of 100 the excess is -100 and the start becomes 50, which
        // centres it.
        return excess > 0 ? std::clamp(start, frameStart - excess, frameStart) : frameStart - excess / 2;
    };
    content.x = cover(content.x, frame.x, content.width - frame.width);
    content.y = cover(content.y, frame.y, content.height - frame.height);
    return content;
}

}  // namespace quillora::board
