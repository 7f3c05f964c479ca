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
    engine::Ref<engine::Image> _shadowImage;
    engine::Ref<ZoomBehaviour> _zoomBehaviour;

    REFLECT(ZoomMaskShadow, (engine::Component), _shadowImage, _zoomBehaviour)
};

}  // namespace quillora::board
