#pragma once

#include "engine/ui/ScrollView.h"

namespace quillora::modules {

/// A list inside something that goes the other way, such as pages that go sideways or a longer list around a strip: a
/// drag in that direction belongs to everything that takes drags on the outer object.
class InnerScrollRect : public engine::ScrollView {
public:
    /// The list was dragged itself.
    engine::Event<> OnVerticalMove;

    void onBeginDrag(const engine::PointerEvent& event) override {
        const engine::Vec2 way = event.position - event.pressPosition;
        _isForOuter = _outer && horizontal() != (std::abs(way.x) > std::abs(way.y));
        if (_isForOuter) return ForOuter([&](engine::DragHandler& handler) { handler.onBeginDrag(event); });
        ScrollView::onBeginDrag(event);
        OnVerticalMove.raise();
    }
    void onDrag(const engine::PointerEvent& event) override {
        if (_isForOuter) return ForOuter([&](engine::DragHandler& handler) { handler.onDrag(event); });
        ScrollView::onDrag(event);
        OnVerticalMove.raise();
    }
    void onEndDrag(const engine::PointerEvent& event) override {
        if (!std::exchange(_isForOuter, false)) return ScrollView::onEndDrag(event);
        ForOuter([&](engine::DragHandler& handler) { handler.onEndDrag(event); });
    }
    void SetOuter(engine::Ref<engine::Object> outer) { _outer = std::move(outer); }

private:
    template <class F>
    void ForOuter(F&& call) const {
        if (!_outer) return;
        for (engine::DragHandler* handler : _outer->all<engine::DragHandler>()) call(*handler);
    }

    engine::Ref<engine::Object> _outer;
    bool _isForOuter = false;

    REFLECT(InnerScrollRect, (engine::ScrollView))
};

}  // namespace quillora::modules
