#pragma once

#include <memory>
#include <string>

#include "engine/base/Math.h"

namespace engine {

struct ApplicationSettings;

/// The window on the computer's screen, if there is one: it plays the device, whose picture it shows as large as fits,
/// and feeds the input. F9 turns the device, F10 takes the next one.
///
/// It makes an OpenGL ES 3 context and leaves it current before the renderer is built. The renderer keeps the picture
/// in a framebuffer of its own and leaves that bound for reading; `present` copies it.
class Window {
public:
    explicit Window(const ApplicationSettings& settings);
    ~Window();
    /// Hands what has happened to the input and the application.
    void pump();
    /// In pixels: the device's, but for a much smaller window twice its own. To shrink more than that would leave out
    /// pixels, and thin letters with them.
    Vec2i pictureSize() const;
    /// Shows a picture of that size.
    void present();
    /// The system has lost what was presented, as when the window was covered or got another size.
    bool needsPicture() const;
    /// Asks the system for it; `pump` tells the application when it has happened.
    void minimize();

    /// For a program that ends before it has a window: a message in one of the system's own, until the player closes
    /// it. Nothing happens where no display answers.
    static void showError(const std::string& title, const std::string& text);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
