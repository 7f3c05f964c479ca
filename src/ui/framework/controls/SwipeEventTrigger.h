#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "engine/object/Component.h"

namespace quillora::ui {

enum class SwipeDirection { Left, Right, Up, Down };
ENUM_NAMES(SwipeDirection, Left, Right, Up, Down)

/// Tells of a quick swipe over its object in one direction.
class SwipeEventTrigger : public engine::Component, public engine::DragHandler {
public:
    SwipeDirection ExpectedDirection = SwipeDirection::Up;
    float SwipeThreshold = 10;  ///< the shortest way, in pixels
    float MaxSwipeTime = 0.5f;  ///< in real seconds
    engine::Event<> SwipeEvent;

    /// A diagonal counts as up or down.
    static SwipeDirection GetSwipeDirection(engine::Vec2 delta);

    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent&) override {}
    void onEndDrag(const engine::PointerEvent& event) override;

private:
    struct Start {
        engine::Vec2 Position;
        double Time;
    };
    std::optional<Start> _start;

    REFLECT(SwipeEventTrigger, (engine::Component), ExpectedDirection, SwipeThreshold, MaxSwipeTime)
};

}  // namespace quillora::ui
