#pragma once

#include "core/log/VLog.h"

namespace quillora::daily {

/// The tags of the module's debug lines.
struct Logs {
    static constexpr std::string_view Tag = "[dailychallenge]", Validation = "[validation]", Sync = "[sync]",
                                      Qdm = "[debug]";

    static constexpr bool IsLog() { return log::VLog::IsLog(Tag); }

private:
    static inline const bool _areDeclared = log::VLog::DeclareTags({Tag, Validation, Sync, Qdm});
};

}  // namespace quillora::daily
