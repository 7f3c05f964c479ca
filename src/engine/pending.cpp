// Parts of the engine that are declared but not built yet. Whoever builds one takes it out of here.
#include "engine/app/Application.h"
#include "engine/app/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"

namespace engine {

// input
class PointerProcess {};
Input::Input() = default;
Input::~Input() = default;
void Input::dispatch() {}

// motion
void Tweens::step() {}
void Routines::step() {}
void Routines::endOfFrame() {}
void Routines::stopAll(Component&) {}
RoutineHandle Component::start(Routine) { return {}; }
void Component::stopRoutines() {}

// platform
struct Window::State {};
Window::Window(const ApplicationSettings&) {}
Window::~Window() = default;
void Window::pump() {}
void Window::present() {}

// ui
void Canvas::onCreated() { fitToScreen(); }
void Canvas::fitToScreen() {
    if (object().parent()) return;
    const Vec2i size = _camera && _camera->target() ? _camera->target()->size() : app().device().screenSize();
    rect().setPivot({0, 0});
    rect().setSize({float(size.x), float(size.y)});
}
Canvas& Canvas::rootCanvas() {
    Object* above = object().parent();
    Canvas* outer = above ? above->getInParents<Canvas>() : nullptr;
    return outer ? outer->rootCanvas() : *this;
}
std::vector<Canvas*> Canvas::inDrawingOrder() {
    std::vector<Canvas*> all;
    for (const Scene* scene : {&app().scenes().current(), &app().scenes().persistent()})
        for (const auto& root : scene->roots())
            for (Canvas* canvas : root->allInChildren<Canvas>())
                if (canvas->isActiveAndEnabled()) all.push_back(canvas);
    std::stable_sort(all.begin(), all.end(), [](Canvas* a, Canvas* b) { return a->sortingOrder() < b->sortingOrder(); });
    return all;
}
void Canvas::onEnabled() {}
void Canvas::onDisabled() {}
void CanvasScaler::apply() {}
void CanvasGroup::setInteractable(bool interactable) { _interactable = interactable; }

}  // namespace engine
