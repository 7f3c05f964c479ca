#pragma once

#include "engine/motion/Motion.h"

namespace quillora::ui {

struct UiTweenUtils {
    /// Ends what may have ended long ago, or was never played; `complete` takes it to its end first.
    static void SafeKill(engine::Playing& animation, bool complete = false) {
        if (!animation.isActive()) return;
        if (complete)
            animation.complete();
        else
            animation.stop();
    }
};

}  // namespace quillora::ui
