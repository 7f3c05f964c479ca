/*
 * Names the module and its version for analytics reports that belong to no event type.
 */
#pragma once

#include "modules/common/failures/ModuleIdentity.h"

namespace quillora::events {

struct Constants {
    static constexpr modules::ModuleIdentity Module{"events.core", "1.12.0"};
    static constexpr char ModuleDirectory[] = "com.quillora.events.core";
};

}  // namespace quillora::events
