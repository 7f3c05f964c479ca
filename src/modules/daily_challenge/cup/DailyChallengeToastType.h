#pragma once

#include "engine/base/Reflect.h"

namespace quillora::daily {

/// Why a cup's picture isn't there.
enum class DailyChallengeToastType { error = 0, offline = 1 };
ENUM_NAMES(DailyChallengeToastType, error, offline)

}  // namespace quillora::daily
