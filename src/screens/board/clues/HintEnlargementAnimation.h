#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "game/model/level/GridPosition.h"

namespace quillora::board {

/// Lets one clue grow above its neighbours and shrink back. It stands on the part that grows, which fills its cell.
class HintEnlargementAnimation : public engine::Component {
public:
    static constexpr float ZoomedScale = 2, ZoomDuration = 0.3f;

    /// On phones, clues at the grid's sides grow inwards.
    void Init(game::GridPosition position, engine::Vec2i gridSize, bool canBeEnlarged);
    bool CanBeEnlarged() const { return _canBeEnlarged; }
    bool IsOutOfItsCell() const { return _scalingBackground->active(); }

    // Each cuts the other short.
    void Enlarge(engine::RectTransform& enlargedHintsParent);
    void ScaleDown();

private:
    engine::Sequence ScaleTo(float size, float rimAlpha) const;
    void ReturnToCell();

    engine::Ref<engine::Image> _hintBackgroundImage;
    engine::Ref<engine::Object> _scalingBackground;  // shown only while the clue is out of its cell
    engine::Ref<engine::Image> _scalingBackgroundImage;
    engine::Ref<engine::Image> _scalingBorderImage, _scalingShadowImage;  // may be none

    engine::Ref<engine::Object> _defaultParent;
    bool _canBeEnlarged = false;
    engine::Animation _playingAnimationTween{this};

    REFLECT(HintEnlargementAnimation, (engine::Component), _hintBackgroundImage, _scalingBackground,
            _scalingBackgroundImage, _scalingBorderImage, _scalingShadowImage)
};

}  // namespace quillora::board
