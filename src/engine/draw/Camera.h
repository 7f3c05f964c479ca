#pragma once

#include "engine/object/Component.h"

namespace engine {

class Texture;

/// Draws the canvases that name it, into a texture when it has one, else to the screen. A texture is drawn anew in each
/// frame in which the camera is active, before anything that shows it.
class Camera : public Component {
public:
    const Ref<Texture>& target() const { return _target; }
    void setTarget(Ref<Texture> target) { _target = std::move(target); }
    /// What the texture holds where nothing is drawn.
    Color background() const { return _background; }
    void setBackground(Color color) { _background = color; }

private:
    Ref<Texture> _target;
    Color _background = Color::clear();

    REFLECT(Camera, (Component), _target, _background)
};

}  // namespace engine
