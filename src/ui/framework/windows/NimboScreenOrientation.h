#pragma once

#include "engine/base/Reflect.h"

namespace quillora::ui {

/// Flags. The screen itself is always one of `Portrait` and `Landscape`; it is `Landscape` only when it is wider than
/// high.
enum class NimboScreenOrientation { Nothing = 0, Portrait = 1, Landscape = 2, Everything = 3 };
ENUM_NAMES(NimboScreenOrientation, Nothing, Portrait, Landscape, Everything)

/// Whether the two have an orientation in common.
constexpr bool Overlap(NimboScreenOrientation a, NimboScreenOrientation b) {
    return (static_cast<int>(a) & static_cast<int>(b)) != 0;
}

}  // namespace quillora::ui
