#pragma once

#include <cstdint>

#include "modules/common/failures/ModuleIdentity.h"

namespace quillora::postcard {

struct Constants {
    static constexpr char TypeName[] = "postcard", Version[] = "1.2.0";
    static constexpr modules::ModuleIdentity Module{TypeName, Version};
    static constexpr std::uint32_t EventTypeId = 107;
    static constexpr char ModuleDirectory[] = "com.quillora.events.postcard";
    /// Seconds from an event's finish date until it is gone, whether or not its last popup was seen.
    static constexpr std::uint32_t TerminationAfter = 2 * 24 * 3600;
};

}  // namespace quillora::postcard
