#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "engine/object/RectTransform.h"

namespace quillora::board {

/// A tile's touch area. It only tells what fingers do to it; the input state machine decides what follows.
class DraggableLetterEventListener : public engine::Component,
                                     public engine::PointerDownHandler,
                                     public engine::PointerUpHandler,
                                     public engine::DragHandler {
public:
    /// Of the area, about the tile's centre.
    float Scale() const { return rect().scale().x; }
    void SetScale(float scale);
    /// At any scale fingers reach it only over this width, so that it never covers a part of the tile beside it.
    void SetWidthLimit(float width);

    /// The one that is on it or drags it now.
    const std::optional<engine::PointerEvent>& Finger() const { return _finger; }

    engine::Event<const engine::PointerEvent&> OnPointerDownEvent, OnPointerUpEvent;
    engine::Event<const engine::PointerEvent&> OnBeginDragEvent, OnDragEvent, OnEndDragEvent;

protected:
    void onDisabled() override { _finger.reset(); }

private:
    void onPointerDown(const engine::PointerEvent& event) override {
        _finger = event;
        OnPointerDownEvent.raise(event);
    }
    void onPointerUp(const engine::PointerEvent& event) override {
        _finger.reset();
        OnPointerUpEvent.raise(event);
    }
    void onBeginDrag(const engine::PointerEvent& event) override { OnBeginDragEvent.raise(event); }
    void onDrag(const engine::PointerEvent& event) override {
        _finger = event;
        OnDragEvent.raise(event);
    }
    void onEndDrag(const engine::PointerEvent& event) override { OnEndDragEvent.raise(event); }

    void ApplyWidthLimit();

    std::optional<engine::PointerEvent> _finger;
    std::optional<float> _widthLimit;

    REFLECT(DraggableLetterEventListener, (engine::Component))
};

}  // namespace quillora::board
