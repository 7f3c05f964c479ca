#pragma once

#include <cstdint>
#include <set>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace quillora::app {

/// What the carousel keeps from one main menu to the next. A service, so that it lives as long as the program; it is
/// never saved.
struct BannerMemory : engine::Tracked {
    /// Of those that the player has met: the kind in the high half, the sub id in the low one.
    std::set<std::uint64_t> ShownBanners;

    /// Of the banner on which the carousel last settled; all 0 for none.
    struct Focus {
        std::uint32_t OrderPriority = 0, ShowPriority = 0, SubId = 0;
    } Last;

    REFLECT(BannerMemory, (engine::Tracked))
};

}  // namespace quillora::app
