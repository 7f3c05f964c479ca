#pragma once

#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "engine/object/Component.h"

namespace quillora::awards {

/// Whether the finger has gone further sideways than up or down since it came down.
bool GoesSideways(const engine::PointerEvent& event);

/// Tells of the drags on its object, and of those that lists hand on to it.
class AwardsDragListener : public engine::Component, public engine::DragHandler {
public:
    /// With the finger's way since it came down, in pixels; turned round in a language from right to left.
    engine::Event<engine::Vec2> DragStarted, DragEnded;

    /// Of the last drag, as it began.
    bool IsHorizontal() const { return _isHorizontal; }

    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent&) override {}
    void onEndDrag(const engine::PointerEvent& event) override;

private:
    bool _isHorizontal = false;

    REFLECT(AwardsDragListener, (engine::Component))
};

}  // namespace quillora::awards
