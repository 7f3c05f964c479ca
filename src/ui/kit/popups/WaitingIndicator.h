#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"

namespace quillora::kit {

/// Turns its object round and round while it is switched on.
class Waiting : public engine::Component {
public:
    void Stop() { _rotateTween.stop(); }

protected:
    void onEnabled() override;

private:
    float _rotateDuration = 1;  ///< seconds for a turn
    engine::Animation _rotateTween{this};

    REFLECT(Waiting, (engine::Component), _rotateDuration)
};

/// A spinner on a background that fades in and out. It switches its own object on and off.
class WaitingIndicator : public engine::Component {
public:
    bool IsActive() const { return isActiveAndEnabled(); }
    void Show();
    void Hide();

protected:
    void onCreated() override { _backAlpha = _back->alpha(); }

private:
    engine::Ref<engine::RectTransform> _indicator;
    engine::Ref<engine::Image> _back;
    float _fadeInDuration = 0.2f, _fadeOutDuration = 0.2f, _rotateDuration = 1;

    float _backAlpha = 1;  ///< as the template has it
    engine::Animation _rotateTween{this}, _fadeTween{this};

    REFLECT(WaitingIndicator, (engine::Component), _indicator, _back, _fadeInDuration, _fadeOutDuration,
            _rotateDuration)
};

}  // namespace quillora::kit
