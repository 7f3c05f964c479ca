#pragma once

#include "engine/draw/Image.h"
#include "engine/object/RectTransform.h"

namespace quillora::board {

class ZoomBehaviour;

/// Shades the edges of the grid's mask as the zoom grows, so that the grid is seen to go on below them. It stands on an
/// object of the mask's size.
class ZoomMaskShadow : public engine::Component {
public:
    void UpdateMask();

protected:
    void onCreated() override;

private:
    void ApplyMaskColor();
    /// Only where the grid lies below it.
    void AppyMaskBorders(engine::Rect mask, engine::Rect grid);
    void FitBoard(float left, float right);

    engine::Ref<engine::Image> _shadowImage;
    engine::Ref<ZoomBehaviour> _zoomBehaviour;
    /// What the grid lies on. Where the mask is wider than the grid, as on a tablet, it widens with the zoom.
    engine::Ref<engine::RectTransform> _board;

    REFLECT(ZoomMaskShadow, (engine::Component), _shadowImage, _zoomBehaviour, _board)
};

}  // namespace quillora::board
