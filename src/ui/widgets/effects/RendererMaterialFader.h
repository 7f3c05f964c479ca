#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"

namespace quillora::widgets {

/// Lets a graphic, such as confetti, fade away some time after it was switched on.
class RendererMaterialFader : public engine::Component {
public:
    /// Opaque again, and from the start of the wait.
    void RestartFadeAnimation();
    void StartFade();
    void PauseFadeAnimation() { _fade.pause(); }
    void UnPauseFadeAnimation() { _fade.resume(); }
    void StopFadeAnimation() { _fade.stop(); }

protected:
    void onEnabled() override { RestartFadeAnimation(); }
    void onDisabled() override { StopFadeAnimation(); }

private:
    engine::Ref<engine::Graphic> _renderer;
    float _waitBeforeFadeTime = 4.5f, _fadeTime = 1;
    engine::Animation _fade{this};

    REFLECT(RendererMaterialFader, (engine::Component), _renderer, _waitBeforeFadeTime, _fadeTime)
};

}  // namespace quillora::widgets
