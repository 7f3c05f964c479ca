#pragma once

namespace engine {

/// Step 5 of the frame.
class Tweens {
public:
    void step();
};

}  // namespace engine
