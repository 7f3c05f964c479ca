#pragma once

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"

namespace quillora::board {

class ZoomBehaviour;

/// Pans the zoomed grid.
class GridDragger : public engine::Component {
public:
    void Initialize(ZoomBehaviour& zoom);

    bool CanBeDragged() const;
    /// One step, in screen pixels.
    void ApplyMoverDelta(engine::Vec2 moveDelta);

    engine::Event<> OnAfterDragUpdate;

private:
    engine::Ref<ZoomBehaviour> _zoom;

    REFLECT(GridDragger, (engine::Component))
};

/// After every step of panning or zooming, pushes the grid back so that no gap opens between it and its frame.
class GridDragLimiter : public engine::Component {
public:
    void UpdateContentPosition();

protected:
    void onCreated() override;

private:
    engine::Ref<engine::RectTransform> _borderTransform;
    engine::Ref<ZoomBehaviour> _zoomBehaviour;

    REFLECT(GridDragLimiter, (engine::Component), _borderTransform, _zoomBehaviour)
};

}  // namespace quillora::board
