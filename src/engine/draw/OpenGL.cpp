#include "engine/draw/OpenGL.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

namespace engine::gl {

namespace {

enum class Context { None, Window, Own } current = Context::None;

EGLDisplay display = EGL_NO_DISPLAY;
EGLContext own = EGL_NO_CONTEXT;

void makeOwn() {
    display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
    const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API) ||
        !(own = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version)))
        throw std::runtime_error(fmt::format("OpenGL ES 3 can't be started without a display (EGL error {:#x})", eglGetError()));
}

}  // namespace

void useWindow() { current = Context::Window; }
void leaveWindow() { current = Context::None; }

void require() {
    if (current != Context::None) return;
    if (own == EGL_NO_CONTEXT) makeOwn();
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, own);
    current = Context::Own;
}

bool available() { return current != Context::None; }

}  // namespace engine::gl
