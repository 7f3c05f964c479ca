#pragma once

#include <algorithm>

#include "engine/app/Application.h"

namespace quillora::board {

/// How much of its way something that follows a finger goes in this frame: all of it up to 60 frames a second.
inline float FrameBlend() {
    return std::clamp(engine::app().clock().deltaTime() * 60, 0.f, 1.f);
}

}  // namespace quillora::board
