#pragma once

#include <optional>

#include "engine/ui/ScrollView.h"

namespace quillora::kit {

/// Hands every drag on its object to the scroll view around it.
class DragEventTranslatorToScrollRect : public engine::Component, public engine::DragHandler {
public:
    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent& event) override;

protected:
    /// The nearest one above the own object; may be none.
    engine::ScrollView* ParentScrollRect() const;

private:
    REFLECT(DragEventTranslatorToScrollRect, (engine::Component))
};

/// On a list that scrolls sideways within one that scrolls up and down: hands that one the vertical drags.
class DragEventRepeaterForScrollRect : public DragEventTranslatorToScrollRect {
public:
    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent& event) override;

private:
    engine::Ref<engine::ScrollView> _scrollRect;  ///< the inner one, which rests meanwhile; may be missing
    bool _isVerticalDrag = false;

    REFLECT(DragEventRepeaterForScrollRect, (DragEventTranslatorToScrollRect), _scrollRect)
};

/// Follows the finger anywhere on its canvas.
class DraggableElement : public engine::Component, public engine::DragHandler {
public:
    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent&) override { _offset.reset(); }

private:
    std::optional<engine::Vec3> _offset;  ///< from the finger, while it is dragged

    REFLECT(DraggableElement, (engine::Component))
};

}  // namespace quillora::kit
