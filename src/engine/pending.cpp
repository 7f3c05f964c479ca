// Parts of the engine that are declared but not built yet. Whoever builds one takes it out of here.
#include "engine/app/Application.h"
#include "engine/draw/Texture.h"
#include "engine/object/Object.h"
#include "engine/platform/Window.h"

namespace engine {

// platform
struct Window::State {};
Window::Window(const ApplicationSettings&) {}
Window::~Window() = default;
void Window::pump() {}
void Window::present() {}

}  // namespace engine
