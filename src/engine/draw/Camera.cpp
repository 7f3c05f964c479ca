/*
 * Keeps the enabled cameras in the order they were enabled, so the main one is the earliest of
 * them without a target. Rendering by hand does nothing for a screen camera.
 */
#include "engine/draw/Camera.h"

#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"

namespace engine {

namespace {
std::vector<Camera*> active;
}

Ref<Camera> Camera::main() {
    const auto found = std::find_if(active.begin(), active.end(), [](Camera* camera) { return !camera->_target; });
    return found == active.end() ? nullptr : *found;
}

void Camera::onEnabled() {
    active.push_back(this);
}
void Camera::onDisabled() {
    std::erase(active, this);
}

void Camera::render() {
    if (_target) app().renderer().paint(*_target);
}

}  // namespace engine
