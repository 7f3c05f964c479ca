#pragma once

#include "engine/draw/Image.h"

namespace quillora::preparation {

/// The picture that is decorated: as large as covers the room for it. A tablet has more of it at the sides.
class EventPreparationField : public engine::Component {
public:
    struct Pictures {
        engine::Ref<engine::Sprite> Center, LeftSide, RightSide;  ///< the sides may be none
        engine::Vec2 LandscapeSize;                               ///< in the picture's pixels
    };
    void Init(const Pictures& pictures);
    /// Again after the screen was turned.
    void ConfigureFieldLayout();
    /// None for how they were drawn.
    void SetMaterial(const engine::Ref<engine::Material>& material);

    /// Canvas units for a pixel of the picture.
    float BgScaleFactor() const { return _bgScaleFactor; }
    engine::Vec2 LandscapeSize() const { return _landscapeSize; }
    engine::RectTransform& CenterRectTransform() const { return _centerImage->rect(); }

private:
    engine::Ref<engine::Image> _centerImage, _leftSideImage, _rightSideImage;
    engine::Vec2 _landscapeSize;
    float _bgScaleFactor = 1;

    REFLECT(EventPreparationField, (engine::Component), _centerImage, _leftSideImage, _rightSideImage)
};

}  // namespace quillora::preparation
