#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/draw/Picture.h"

namespace engine {

struct ApplicationSettings;
class Shader;

/// Step 8 of the frame: draws all canvases in their order. In a window, whose graphics context is current when this is
/// made, every frame's pixels are made and left in the framebuffer that is bound for reading; without one only those
/// that somebody asks for.
class Renderer {
public:
    explicit Renderer(const ApplicationSettings& settings);
    ~Renderer();

    void draw();
    /// The screen as it would be drawn now.
    Picture capture();
    /// Makes the pixels of the whole frame, as every frame does in a window.
    void paint();

    /// What is seen where nothing is drawn.
    Color clearColor() const { return _clearColor; }
    void setClearColor(Color color) { _clearColor = color; }

    Shader& defaultShader();

private:
    struct Card;
    Card& card();

    bool _window;
    Color _clearColor = Color::black();
    std::unique_ptr<class DrawList> _list;
    std::unique_ptr<Card> _card;
    bool _changed = true;
};

}  // namespace engine
