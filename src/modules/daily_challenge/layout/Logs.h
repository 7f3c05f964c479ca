#pragma once

#include "core/log/VLog.h"

namespace quillora::daily {

/// The tags of the module's debug lines.
struct Logs {
    static inline const log::Tag Tag{"[dailychallenge]"}, Validation{"[validation]"}, Sync{"[sync]"}, Qdm{"[debug]"};

    static bool IsLog() { return log::VLog::IsLog(Tag); }
};

}  // namespace quillora::daily
