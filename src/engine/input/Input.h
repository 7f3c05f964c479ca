#pragma once

#include "engine/base/Math.h"

namespace engine {

/// Step 2 of the frame.
class Input {
public:
    void dispatch();
};

}  // namespace engine
