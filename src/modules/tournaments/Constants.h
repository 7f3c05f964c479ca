/*
 * Holds the module's name and version for analytics and saved data.
 */
#pragma once

#include "modules/common/failures/ModuleIdentity.h"

namespace quillora::tournaments {

inline constexpr modules::ModuleIdentity Module{"Tournaments", "2.5.1"};

}  // namespace quillora::tournaments
