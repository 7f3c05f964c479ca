#pragma once

namespace engine {

class Audio {
public:
    void step(float unscaledSeconds) {}
};

}  // namespace engine
