#pragma once

#include "engine/motion/Motion.h"

namespace quillora::ui {

/// Turns its object round and round as long as it is switched on, also while the game is paused.
class LoaderRotationAnimation : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _sequence.stop(); }

private:
    float _cycleTime = 1;  ///< seconds for a whole turn
    engine::Animation _sequence{this};

    REFLECT(LoaderRotationAnimation, (engine::Component), _cycleTime)
};

}  // namespace quillora::ui
