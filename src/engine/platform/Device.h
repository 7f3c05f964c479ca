#pragma once

#include "engine/base/Math.h"

namespace engine {

struct ApplicationSettings;

/// What the program runs on. The facts may change while it runs.
class Device {
public:
    explicit Device(const ApplicationSettings& settings);
    Vec2i screenSize() const { return _screenSize; }
    float density() const { return _density; }  ///< dots per inch

private:
    Vec2i _screenSize;
    float _density;
};

}  // namespace engine
