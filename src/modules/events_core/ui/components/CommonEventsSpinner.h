#pragma once

#include "engine/motion/Tween.h"

namespace quillora::events {

/// Turns its object while it is switched on, and leaves it upright for the picture that may take its place.
class CommonEventsSpinner : public engine::Component {
protected:
    void onEnabled() override {
        _turning.play(engine::rotate(*this, -360).from(0).over(_cycleTime).ease(engine::linear).forever().unscaled());
    }
    void onDisabled() override {
        _turning.stop();
        rect().setRotation(0);
    }

private:
    float _cycleTime = 0.6f;
    engine::Animation _turning{this};

    REFLECT(CommonEventsSpinner, (engine::Component), _cycleTime)
};

}  // namespace quillora::events
