#pragma once

namespace engine {

struct ApplicationSettings;

/// The window on the screen, if there is one: it shows the pictures and feeds the input.
class Window {
public:
    explicit Window(const ApplicationSettings& settings);
    ~Window();
    void pump();     ///< hands what has happened to the input and the application
    void present();
};

}  // namespace engine
