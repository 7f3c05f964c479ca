/*
 * Remembers where and when a drag began and, at its end, raises the event if the way was quick,
 * long enough and in the expected direction.
 */
#include "ui/framework/controls/SwipeEventTrigger.h"

#include "engine/app/Application.h"

namespace quillora::ui {

SwipeDirection SwipeEventTrigger::GetSwipeDirection(engine::Vec2 delta) {
    // Equal parts fall through to the vertical: (10, 10) is Up, (-30, 10) is Left.
    if (std::abs(delta.x) > std::abs(delta.y)) return delta.x > 0 ? SwipeDirection::Right : SwipeDirection::Left;
    return delta.y > 0 ? SwipeDirection::Up : SwipeDirection::Down;
}

void SwipeEventTrigger::onBeginDrag(const engine::PointerEvent& event) {
    _start = {event.position, engine::app().clock().unscaledTime()};
}

void SwipeEventTrigger::onEndDrag(const engine::PointerEvent& event) {
    // Taking the start out means that each end of a drag needs its own beginning.
    const auto start = std::exchange(_start, std::nullopt);
    if (!start || engine::app().clock().unscaledTime() - start->Time > MaxSwipeTime) return;
    const engine::Vec2 way = event.position - start->Position;
    if (way.length() >= SwipeThreshold && GetSwipeDirection(way) == ExpectedDirection) SwipeEvent.raise();
}

}  // namespace quillora::ui
