#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"

namespace quillora::postcard {

/// The tutorial's hand, which wanders over the cells and presses one, again and again while it is seen.
class PostcardTutorialStep1 : public engine::Component {
public:
    void ShowAnimation();
    void HideAnimation() { _sequence.stop(); }

protected:
    void onEnabled() override { ShowAnimation(); }
    void onDisabled() override { HideAnimation(); }

private:
    engine::Ref<engine::Image> _hand, _cell;
    engine::Vec2 _handPos0, _handPos1, _handPos2, _handPos3;
    engine::Vec3 _handScale{0.825f, 0.825f, 1};  ///< while it presses
    float _durationFadeOn = 0.3f, _durationMove = 0.5f, _durationScaleClick = 0.3f, _durationCellFadeOn = 0.3f,
          _durationFadeOff = 0.3f;
    bool _fixHandOnArabic = false;
    engine::Animation _sequence{this};

    REFLECT(PostcardTutorialStep1, (engine::Component), _hand, _cell, _handPos0, _handPos1, _handPos2, _handPos3,
            _handScale, _durationFadeOn, _durationMove, _durationScaleClick, _durationCellFadeOn, _durationFadeOff,
            _fixHandOnArabic)
};

}  // namespace quillora::postcard
