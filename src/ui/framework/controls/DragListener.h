#pragma once

#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "engine/object/Component.h"

namespace quillora::ui {

/// Tells when the player starts and ends to drag on its object.
class DragListener : public engine::Component, public engine::DragHandler {
public:
    engine::Event<> DragStarted, DragEnded;

    void onBeginDrag(const engine::PointerEvent&) override { DragStarted.raise(); }
    void onDrag(const engine::PointerEvent&) override {}
    void onEndDrag(const engine::PointerEvent&) override { DragEnded.raise(); }

private:
    REFLECT(DragListener, (engine::Component))
};

}  // namespace quillora::ui
