#pragma once

#include <algorithm>
#include <string>

#include "engine/motion/Motion.h"
#include "modules/common/pictures/PictureUtils.h"

namespace quillora::daily {

struct DailyChallengeUtils : modules::PictureUtils {
    /// Also for a motion that has ended or was never played.
    static void SafeKill(engine::Playing& motion, bool complete = false) {
        complete ? motion.complete() : motion.stop();
    }

    /// Fit for a file's name.
    static std::string ToDateTimeStringNormalized(std::string text) {
        std::ranges::replace(text, ':', '_');
        return text;
    }
};

}  // namespace quillora::daily
