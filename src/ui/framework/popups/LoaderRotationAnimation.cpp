#include "ui/framework/popups/LoaderRotationAnimation.h"

#include "engine/motion/Tween.h"

namespace quillora::ui {

void LoaderRotationAnimation::onEnabled() {
    rect().setRotation(0);
    _sequence.play(engine::rotate(*this, -360).over(_cycleTime).ease(engine::linear).forever().unscaled());
}

}  // namespace quillora::ui
