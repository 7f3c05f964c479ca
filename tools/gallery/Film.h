#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace gallery {

/// Stands at the top of a scene that moves: as files it is shown at these times, in seconds after it has begun.
class Film : public engine::Component {
public:
    const std::vector<float>& Times() const { return _times; }

private:
    std::vector<float> _times;

    REFLECT(Film, (engine::Component), _times)
};

}  // namespace gallery
