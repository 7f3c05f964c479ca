/*
 * Keeps track of which OpenGL context is in use and reads pictures back from it. useWindow and
 * leaveWindow only record what the window has done, while require falls back on a context without
 * a surface when there is none.
 */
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
        throw std::runtime_error(
            fmt::format("OpenGL ES 3 can't be started without a display (EGL error {:#x})", eglGetError()));
}

}  // namespace

void useWindow() {
    current = Context::Window;
}
void leaveWindow() {
    current = Context::None;
}

void require() {
    if (current != Context::None) return;
    // It is created once and stays, so a call after leaveWindow takes up the same context again.
    if (own == EGL_NO_CONTEXT) makeOwn();
    eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, own);
    current = Context::Own;
}

bool available() {
    return current != Context::None;
}

Picture read(Vec2i size) {
    Picture picture{size, {}};
    picture.pixels.resize(std::size_t(size.x) * size.y);
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    Color32* const pixels = picture.pixels.data();
    // OpenGL delivers the lowest row first. Of 5 rows, 0 and 4 change places, then 1 and 3, and
    // the middle one stays.
    for (int y = 0; y < size.y / 2; ++y)
        std::swap_ranges(pixels + y * size.x, pixels + (y + 1) * size.x, pixels + (size.y - 1 - y) * size.x);
    // Undoes the multiplication by alpha, with rounding: 64 at alpha 128 becomes (16320 + 64) /
    // 128 = 128.
    for (Color32& pixel : picture.pixels)
        if (pixel.a != 0 && pixel.a != 255)
            for (std::uint8_t* channel : {&pixel.r, &pixel.g, &pixel.b})
                *channel = static_cast<std::uint8_t>(std::min(255, (*channel * 255 + pixel.a / 2) / pixel.a));
    return picture;
}

}  // namespace engine::gl
