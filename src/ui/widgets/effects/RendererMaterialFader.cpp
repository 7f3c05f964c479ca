/*
 * Fades a graphic from opaque to clear after a wait, in one animation.
 */
#include "ui/widgets/effects/RendererMaterialFader.h"

#include "engine/motion/Tween.h"

namespace quillora::widgets {

void RendererMaterialFader::RestartFadeAnimation() {
    // A fade that was cut short leaves the graphic partly clear.
    _renderer->setAlpha(1);
    StartFade();
}

void RendererMaterialFader::StartFade() {
    _fade.play(engine::tween(1.f, 0.f, [this](float alpha) { _renderer->setAlpha(alpha); })
                   .after(_waitBeforeFadeTime)
                   .over(_fadeTime));
}

}  // namespace quillora::widgets
