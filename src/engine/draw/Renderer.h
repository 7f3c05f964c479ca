#pragma once

#include "engine/base/Math.h"

namespace engine {

struct ApplicationSettings;

/// Step 8 of the frame.
class Renderer {
public:
    explicit Renderer(const ApplicationSettings& settings);
    ~Renderer();
    void draw();
};

}  // namespace engine
