#pragma once

#include "engine/object/Component.h"

namespace engine {

class Texture;

/// Draws the canvases that name it, into a texture when it has one, else to the screen.
class Camera : public Component {
public:
    const Ref<Texture>& target() const { return _target; }
    void setTarget(Ref<Texture> target) { _target = std::move(target); }

private:
    Ref<Texture> _target;

    REFLECT(Camera, (Component))
};

}  // namespace engine
