#pragma once

#include "engine/base/Math.h"

namespace engine {

/// What a finger does to an object. Positions are screen pixels from the lower left; on a full-screen canvas those are
/// world units.
struct PointerEvent {
    int id = 0;  ///< of the touch
    Vec2 position;
    Vec2 delta;  ///< since the frame before
    Vec2 pressPosition;
    Vec2 notches;  ///< of the wheel
};

// A component hears of fingers by deriving from these. An event goes to the nearest object, from the topmost graphic
// under the finger upwards, that has an enabled handler for it, and there to every one in the components' order.

/// On that object: the finger came down. The release then goes to the same object, wherever the finger is by then.
class PointerDownHandler {
public:
    virtual ~PointerDownHandler() = default;
    virtual void onPointerDown(const PointerEvent& event) = 0;
};
/// Comes once for every press that the object got, before a click.
class PointerUpHandler {
public:
    virtual ~PointerUpHandler() = default;
    virtual void onPointerUp(const PointerEvent& event) = 0;
};
/// Pressed and released here. A press that became a drag of another object above is none.
class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void onPointerClick(const PointerEvent& event) = 0;
};
/// The finger came over the object or something below it, or left it by moving or by being lifted. Every object from
/// the graphic upwards is told.
class PointerOverHandler {
public:
    virtual ~PointerOverHandler() = default;
    virtual void onPointerEnter(const PointerEvent& event) {}
    virtual void onPointerExit(const PointerEvent& event) = 0;
};

/// A press that moves on becomes a drag of the nearest object that takes drags. It keeps the drag until the finger is
/// lifted.
class DragHandler {
public:
    virtual ~DragHandler() = default;
    /// At the press, when it is open whether a drag follows.
    virtual void onPotentialDrag(const PointerEvent& event) {}
    virtual void onBeginDrag(const PointerEvent& event) = 0;
    virtual void onDrag(const PointerEvent& event) = 0;
    virtual void onEndDrag(const PointerEvent& event) = 0;
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void onWheel(const PointerEvent& event) = 0;
};

}  // namespace engine
