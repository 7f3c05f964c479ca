#pragma once

#include <cstdint>

#include "modules/common/failures/ModuleIdentity.h"

namespace quillora::paper_plane {

struct Constants {
    static constexpr char TypeName[] = "paper-plane", Version[] = "1.1.0";
    static constexpr modules::ModuleIdentity Module{TypeName, Version};
    static constexpr std::uint32_t EventTypeId = 115;
    static constexpr char ModuleDirectory[] = "com.quillora.events.paper-plane-tournament";
    /// Seconds from an event's finish date until it is gone, whether or not its last popup was seen.
    static constexpr std::uint32_t TerminationAfter = 2 * 24 * 3600;
    static constexpr char Deeplink[] = "papltourn";
};

}  // namespace quillora::paper_plane
