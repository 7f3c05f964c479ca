/*
 * Fades a picture in over 0.4 seconds each time the component is enabled, then lets it pulse until
 * it is disabled. The pulse is started by the end of the fade, so it swings between full alpha and
 * the pulsation alpha; with the defaults, from 1 to 0.5 and back takes two seconds.
 */
#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"

namespace quillora::preparation {

/// A picture that fades in whenever it is switched on, and then pulses.
class EventPreparationItemShine : public engine::Component {
public:
    engine::Image& Image() const { return *_image; }

protected:
    void onEnabled() override {
        constexpr float FadeDuration = 0.4f;
        _image->setAlpha(0);
        _appearing.play(engine::fade(_image, 1).over(FadeDuration).onCompleted([this] {
            _pulsing.play(
                engine::fade(_image, _pulsationAlpha).over(_pulsationDuration).forever(engine::Loop::BackAndForth));
        }));
    }
    void onDisabled() override {
        // Both, since either may be running; the next enabling begins at alpha 0 again.
        _appearing.stop();
        _pulsing.stop();
    }

private:
    engine::Ref<engine::Image> _image;
    float _pulsationDuration = 1;  ///< seconds, each way
    float _pulsationAlpha = 0.5f;

    engine::Animation _appearing{this}, _pulsing{this};

    REFLECT(EventPreparationItemShine, (engine::Component), _image, _pulsationDuration, _pulsationAlpha)
};

}  // namespace quillora::preparation
