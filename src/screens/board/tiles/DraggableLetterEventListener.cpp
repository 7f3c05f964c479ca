/*
 * Keeps a tile's touch area within its width limit, which is applied again whenever the scale or
 * the limit changes.
 */
#include "screens/board/tiles/DraggableLetterEventListener.h"

#include <algorithm>

#include "engine/draw/Graphic.h"

namespace quillora::board {

void DraggableLetterEventListener::SetScale(float scale) {
    rect().setScale(scale);
    ApplyWidthLimit();
}

void DraggableLetterEventListener::SetWidthLimit(float width) {
    _widthLimit = width;
    ApplyWidthLimit();
}

void DraggableLetterEventListener::ApplyWidthLimit() {
    if (!_widthLimit) return;
    // The padding is in unscaled units: a width of 100 at scale 1.5 with a limit of 120 leaves 80,
    // so 10 go from each side.
    const float excess = std::max(0.f, rect().width() - *_widthLimit / Scale());
    get<engine::Graphic>()->setRaycastPadding({.left = excess / 2, .right = excess / 2});
}

}  // namespace quillora::board
