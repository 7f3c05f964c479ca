/*
 * Plays the device inside a desktop window: SDL's events become input, focus, pause and device
 * changes, and the rendered picture is stretched over the window. Building a `Window` yields a
 * current OpenGL ES context or throws with SDL's reason. After that `pump` feeds events through
 * the handlers of `State`, and `present` copies whatever framebuffer is bound for reading.
 * Positions and sizes are worked out from the device's screen size at the moment of use, so
 * turning or changing the device leaves no stale copy here.
 */
#include "engine/platform/Window.h"

#include <EGL/egl.h>
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/draw/Picture.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"

namespace engine {

namespace {

/// Of the free part of the computer's screen.
constexpr float LargestShare = 0.95f;

// Pairs rather than a map, since several codes lead to one key. Codes that are not listed reach
// the input only as typed text, if they produce any.
constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back},        {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
};

// Reads SDL's last error, so it has to follow the failed call directly; another SDL call in
// between could replace the text.
void require(bool good) {
    if (!good) throw std::runtime_error(fmt::format("The window can't be opened: {}", SDL_GetError()));
}

/// Where no display answers, the library draws into memory, and the program would run unseen.
void requireDisplay() {
    // The video part of SDL must be running: before that the name is null, and no `string_view`
    // may be made from null.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // For SDL these drivers are a success and leave no error, so a reason is set for `require` to
    // report.
    if (driver == "offscreen" || driver == "dummy") SDL_SetError("no display can be reached");
    require(driver != "offscreen" && driver != "dummy");
}

// The smallest of three scales wins, which keeps the proportions and never enlarges. A device of
// 1080 x 1920 on a free area of 1920 x 1040 could take 1.69 by width but only 0.515 by height, so
// the window becomes 556 x 988.
Vec2i windowSize() {
    // If SDL can't tell the bounds, this huge area stays and the scale is 1 for any ordinary
    // device.
    SDL_Rect free{0, 0, 1 << 16, 1 << 16};
    SDL_GetDisplayUsableBounds(0, &free);
    const Vec2i size = app().device().screenSize();
    const float scale = std::min({1.f, LargestShare * free.w / size.x, LargestShare * free.h / size.y});
    return {static_cast<int>(std::lround(size.x * scale)), static_cast<int>(std::lround(size.y * scale))};
}

std::string titleOf(std::string name) {
    // `toupper` is undefined for negative values, which a plain char above 127 can be; hence the
    // detour through unsigned char.
    if (!name.empty()) name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
    return name;
}

/// The picture "icon" of the first asset folder that has one.
void setIcon(SDL_Window* window, const std::vector<std::filesystem::path>& folders) {
    for (const auto& folder : folders) {
        std::ifstream file(folder / "icon.png", std::ios::binary);
        if (!file) continue;
        const std::string bytes(std::istreambuf_iterator<char>(file), {});
        Picture icon = Picture::decode(std::as_bytes(std::span(bytes)));
        // The surface only borrows the pixels, in rows of four bytes a pixel without padding, so
        // `icon` has to live until the surface is freed.
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.size.x, icon.size.y, 32,
                                                                  4 * icon.size.x, SDL_PIXELFORMAT_RGBA32);
        // SDL makes its own copy here, so surface and picture can both go afterwards.
        SDL_SetWindowIcon(window, surface);
        return SDL_FreeSurface(surface);
    }
}

}  // namespace

struct Window::State {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    Subscription screenChanged;
    bool needsPicture = true;

    /// From the window's points, y down, to the device's pixels.
    Vec2 devicePoint(float x, float y) const {
        // Mouse positions come in points, which on a dense screen are fewer than pixels, so they
        // are divided by the window's size and not by the drawable's.
        Vec2i size;
        SDL_GetWindowSize(window, &size.x, &size.y);
        return devicePart(x / size.x, y / size.y);
    }
    // Takes parts of the window from 0 to 1, counted from the top left, and turns y upwards:
    // (0.25, 0.25) on 1080 x 1920 is (270, 1440).
    static Vec2 devicePart(float x, float y) {
        const Vec2i size = app().device().screenSize();
        return {x * size.x, (1 - y) * size.y};
    }

    void handle(const SDL_Event& event);
    void handleWindow(const SDL_WindowEvent& event);
    void handleKey(const SDL_KeyboardEvent& event);
    void handleMouse(int x, int y, bool down) {
        // Mouse events carry no modifier keys, so Ctrl is asked for separately.
        app().input().mouse(devicePoint(x, y), down, SDL_GetModState() & KMOD_CTRL);
    }
};

Window::Window(const ApplicationSettings& settings) : _state(std::make_unique<State>()) {
    // The context that an application without a window left behind may not be current while another kind is sought.
    eglMakeCurrent(eglGetCurrentDisplay(), EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
    // Otherwise SDL would add mouse events for a finger, and one touch would reach the input
    // twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    require(SDL_Init(SDL_INIT_VIDEO) == 0);
    requireDisplay();
    // The attributes must be set before the window is created, because they decide what kind of
    // window and context SDL makes.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const Vec2i size = windowSize();
    _state->window = SDL_CreateWindow(titleOf(settings.name).c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      size.x, size.y, SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI);
    require(_state->window);
    setIcon(_state->window, settings.assets);
    _state->context = SDL_GL_CreateContext(_state->window);
    require(_state->context);
    // The swap waits for the screen's refresh, so `present` can hold up the frame.
    SDL_GL_SetSwapInterval(1);
    // The callback holds the bare window pointer, so the subscription must not outlive the window.
    _state->screenChanged = app().device().onScreenChanged.subscribe([window = _state->window] {
        const Vec2i size = windowSize();
        Vec2i now;
        SDL_GetWindowSize(window, &now.x, &now.y);
        if (size == now) return;  // a move that changes nothing is waited for a tenth of a second
        SDL_SetWindowSize(window, size.x, size.y);
        SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
    });
}

Window::~Window() {
    // Ended first, so that a change of the device can't resize a window that is gone. The context
    // then goes before its window.
    _state->screenChanged.end();
    if (_state->context) SDL_GL_DeleteContext(_state->context);
    if (_state->window) SDL_DestroyWindow(_state->window);
    SDL_Quit();
}

void Window::pump() {
    for (SDL_Event event; SDL_PollEvent(&event);) _state->handle(event);
}

bool Window::needsPicture() const {
    return _state->needsPicture;
}
void Window::minimize() {
    SDL_MinimizeWindow(_state->window);
}
void Window::showError(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

void Window::State::handle(const SDL_Event& event) {
    Input& input = app().input();
    const auto touch = [&](TouchPhase phase) {
        // Fingers are already given as parts of the window, so they skip the division in
        // `devicePoint`.
        input.touch(static_cast<int>(event.tfinger.fingerId), devicePart(event.tfinger.x, event.tfinger.y), phase);
    };
    switch (event.type) {
        case SDL_QUIT:
            app().quit();
            break;
        case SDL_WINDOWEVENT:
            handleWindow(event.window);
            break;
        case SDL_KEYDOWN:
            handleKey(event.key);
            break;
        // Text arrives here with keyboard layout and Shift already applied; `handleKey` passes on
        // only the keys in the table.
        case SDL_TEXTINPUT:
            input.type(event.text.text);
            break;
        case SDL_MOUSEMOTION:
            // The state of the left button comes with each motion, so a drag stays down and a
            // plain move stays up.
            handleMouse(event.motion.x, event.motion.y, event.motion.state & SDL_BUTTON_LMASK);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                handleMouse(event.button.x, event.button.y, event.type == SDL_MOUSEBUTTONDOWN);
            break;
        case SDL_MOUSEWHEEL:
            input.wheel(devicePoint(event.wheel.mouseX, event.wheel.mouseY),
                        {event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_FINGERDOWN:
            touch(TouchPhase::Began);
            break;
        case SDL_FINGERMOTION:
            touch(TouchPhase::Moved);
            break;
        case SDL_FINGERUP:
            touch(TouchPhase::Ended);
            break;
    }
}

void Window::State::handleWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            app().setFocused(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            app().setFocused(false);
            break;
        // A phone has one program on the screen; out of sight is paused.
        case SDL_WINDOWEVENT_MINIMIZED:
            app().setPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            app().setPaused(false);
            // A restored window has to be drawn again too.
            [[fallthrough]];
        case SDL_WINDOWEVENT_EXPOSED:
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            needsPicture = true;
            break;
    }
}

void Window::State::handleKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode pressed = event.keysym.sym;
    const bool edits =
        pressed == SDLK_BACKSPACE || pressed == SDLK_DELETE || pressed == SDLK_LEFT || pressed == SDLK_RIGHT;
    // A held key repeats only where that helps editing. Without this, holding F9 would keep
    // turning the device.
    if (event.repeat && !edits) return;
    Device& device = app().device();
    if (pressed == SDLK_F9) {
        const Vec2i size = device.screenSize();
        device.turn(size.x < size.y ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
    } else if (pressed == SDLK_F10) {
        const auto& all = DeviceProfile::all();
        const auto now = std::find_if(all.begin(), all.end(),
                                      [&](const auto& profile) { return profile.name == device.profile().name; });
        // The last profile, or one that is not in the list, leads to the first: of three, 1, 2, 3,
        // then 1 again. The end is tested before `now + 1`, which must not be formed from it.
        device.use(now == all.end() || now + 1 == all.end() ? all.front() : now[1]);
    }
    for (const auto& [code, key] : Keys)
        if (code == pressed) app().input().key(key, event.keysym.mod & KMOD_SHIFT);
}

Vec2i Window::pictureSize() const {
    const Vec2i device = app().device().screenSize();
    Vec2i own;
    SDL_GL_GetDrawableSize(_state->window, &own.x, &own.y);
    // The limit is one and a half times the window's width. With a drawable width of 700 it is
    // 1050, so a device 1440 wide is drawn 1400 wide; with 1000 it is 1500, and the same device
    // keeps its own size.
    return device.x > 3 * own.x / 2 ? Vec2i{2 * own.x, 2 * own.y} : device;
}

void Window::present() {
    _state->needsPicture = false;
    const Vec2i from = pictureSize();
    Vec2i to;
    SDL_GL_GetDrawableSize(_state->window, &to.x, &to.y);
    // The scissor rectangle also cuts a blit, so one left on by the renderer would leave part of
    // the window unpainted.
    glDisable(GL_SCISSOR_TEST);
    // Only the drawing side is bound to the window; binding both would lose the renderer's
    // framebuffer as the source.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, from.x, from.y, 0, 0, to.x, to.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
    SDL_GL_SwapWindow(_state->window);
}

}  // namespace engine
