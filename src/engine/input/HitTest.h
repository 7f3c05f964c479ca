#pragma once

#include <vector>

#include "engine/base/Math.h"

namespace engine {

class Graphic;

/// The graphics that a finger at this point of the screen can reach, the topmost first.
std::vector<Graphic*> graphicsAt(Vec2 screen);

}  // namespace engine
