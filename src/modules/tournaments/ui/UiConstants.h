/*
 * Holds the easing curve that the module's animations can share.
 */
#pragma once

#include "engine/motion/Ease.h"

namespace quillora::tournaments {

inline constexpr engine::Ease DefaultAnimationCurve = engine::bezier(0.25f, 0.1f, 0.25f, 0.1f);

}  // namespace quillora::tournaments
