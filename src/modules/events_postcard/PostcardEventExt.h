#pragma once

#include "core/log/VLog.h"
#include "engine/motion/Motion.h"
#include "modules/common/pictures/PictureUtils.h"

namespace quillora::postcard {

/// For views: pictures from bytes, and the end of a motion.
struct PostcardEventExt : modules::PictureUtils {
    /// Ends a tween or a sequence, if it still runs; with `complete` it arrives first.
    static void SafeKill(engine::Playing& motion, bool complete) {
        if (complete) motion.complete();
        motion.stop();
    }
};

/// The tags of the module's debug lines.
struct Logs {
    static inline const log::Tag Tag{"[events.Postcard]"}, Verbose{"[events.Postcard] [VERBOSE]"};

    static bool IsLogVerbose() { return log::VLog::IsLog(Verbose); }
};

}  // namespace quillora::postcard
