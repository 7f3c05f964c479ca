/*
 * Fits a background and its two side pictures to the room they have, and keeps the scale from the
 * picture's pixels to canvas units, which the items on the field read in their turn. Init stores
 * the sprites and the landscape size before it lays anything out, and a later layout works from
 * what was stored.
 */
#include "modules/events_preparation/ui/field/EventPreparationField.h"

#include "core/screen/ScreenUtils.h"
#include "engine/ui/Canvas.h"

namespace quillora::preparation {

void EventPreparationField::Init(const Pictures& pictures) {
    _centerImage->setSprite(pictures.Center);
    _leftSideImage->setSprite(pictures.LeftSide);
    _rightSideImage->setSprite(pictures.RightSide);
    _leftSideImage->object().setActive(static_cast<bool>(pictures.LeftSide));
    _rightSideImage->object().setActive(static_cast<bool>(pictures.RightSide));
    _landscapeSize = pictures.LandscapeSize;
    ConfigureFieldLayout();
}

void EventPreparationField::ConfigureFieldLayout() {
    const engine::Vec2 room = rect().size(), picture = _centerImage->sprite()->size();
    const engine::Vec2i screen = core::ScreenUtils::ScreenSize();
    const engine::Vec2 covering = core::ScreenUtils::IsTablet() ? _landscapeSize : picture;
    // Ratios are compared crosswise, without dividing: a picture of 1000 by 1000 on a screen of
    // 2000 by 1000 gives 1000000 < 2000000, so the width sets the scale. In a room of the screen's
    // proportions the height then reaches beyond it.
    const bool isTall = covering.x * static_cast<float>(screen.y) < covering.y * static_cast<float>(screen.x);
    _bgScaleFactor = isTall ? room.x / covering.x : room.y / covering.y;

    const float height = _landscapeSize.y * _bgScaleFactor, width = picture.x * _bgScaleFactor;
    CenterRectTransform().setSizeDelta({width, height});
    CenterRectTransform().setAnchoredPosition({0, 0});
    // With one side missing, neither is sized or placed.
    if (!_leftSideImage->sprite() || !_rightSideImage->sprite()) return;
    // Half a screen pixel within the background's edges, or a line of light shows between them.
    const float edge = width / 2 - 0.5f / object().getInParents<engine::Canvas>()->rootCanvas().scaleFactor();
    for (auto& [image, x] : {std::pair{_leftSideImage, -edge}, {_rightSideImage, edge}}) {
        image->rect().setSizeDelta({image->sprite()->size().x * _bgScaleFactor, height});
        image->rect().setAnchoredPosition({x, 0});
    }
}

void EventPreparationField::SetMaterial(const engine::Ref<engine::Material>& material) {
    for (const auto& image : {_centerImage, _leftSideImage, _rightSideImage}) image->setMaterial(material);
}

}  // namespace quillora::preparation
