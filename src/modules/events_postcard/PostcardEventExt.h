#pragma once

#include "core/log/VLog.h"
#include "modules/common/pictures/PictureUtils.h"

namespace quillora::postcard {

/// For views that get a picture as bytes.
using PostcardEventExt = modules::PictureUtils;

/// The tags of the module's debug lines.
struct Logs {
    static constexpr std::string_view Tag = "[events.Postcard]", Verbose = "[events.Postcard] [VERBOSE]";

    static constexpr bool IsLogVerbose() { return log::VLog::IsLog(Verbose); }

private:
    static inline const bool _areDeclared = log::VLog::DeclareTags({Tag, Verbose});
};

}  // namespace quillora::postcard
