#pragma once

#include "engine/base/Math.h"
#include "engine/object/Component.h"

namespace engine {

class Texture;

/// Draws the canvases that name it, into a texture when it has one, else to the screen. A texture follows its canvases
/// as long as the camera is active, before anything that shows it is drawn, and keeps its last picture afterwards.
class Camera : public Component {
public:
    /// The first active one that draws to the screen, if there is one.
    static Ref<Camera> main();

    const Ref<Texture>& target() const { return _target; }
    void setTarget(Ref<Texture> target) { _target = std::move(target); }
    /// What is seen where nothing is drawn.
    Color background() const { return _background; }
    void setBackground(Color color) { _background = color; }
    /// Half the height of the view, by which effects scale themselves; what is drawn doesn't depend on it.
    float orthographicSize() const { return _orthographicSize; }
    void setOrthographicSize(float size) { _orthographicSize = size; }

    /// Draws the texture now, for those who can't wait for the frame.
    void render();

protected:
    void onEnabled() override;
    void onDisabled() override;

private:
    Ref<Texture> _target;
    Color _background = Color::clear();
    float _orthographicSize = 5;

    REFLECT(Camera, (Component), _target, _background, _orthographicSize)
};

}  // namespace engine
