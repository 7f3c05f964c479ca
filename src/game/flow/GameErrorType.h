#pragma once

#include "engine/base/Reflect.h"

namespace quillora::game {

/// Why a game can't go on.
enum class GameErrorType { Timeout, NoConnection, NoInternet, SomethingWentWrong };
ENUM_NAMES(GameErrorType, Timeout, NoConnection, NoInternet, SomethingWentWrong)

}  // namespace quillora::game
