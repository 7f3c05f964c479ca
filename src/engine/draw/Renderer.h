#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/draw/Picture.h"

namespace engine {

struct ApplicationSettings;
class Camera;
class Shader;
class Texture;

/// Step 8 of the frame: draws all canvases in their order. In a window, whose graphics context is current when this is
/// made, the screen is left in the framebuffer that is bound for reading. Without one the screen's pixels are only made
/// when somebody asks for them.
class Renderer {
public:
    explicit Renderer(const ApplicationSettings& settings);
    ~Renderer();

    /// Paints if the picture would differ from the one painted last, and says whether it did. Nobody has to report a
    /// change: all that pixels are made from is compared.
    bool draw();
    /// The screen as it would be drawn now, with the smooth edges that graphics cards give. A processor that does a
    /// card's work leaves them out of a window's frames, as they take it three times as long.
    Picture capture();
    /// Makes the pixels of the whole frame, changed or not.
    void paint();
    /// The same for one texture that a camera draws to.
    void paint(const Texture& target);

    /// What is seen where nothing is drawn and no camera says otherwise.
    Color clearColor() const { return _clearColor; }
    void setClearColor(Color color) { _clearColor = color; }

    Shader& defaultShader();

private:
    struct Card;
    struct Inputs;
    Inputs inputs() const;
    Color backgroundOf(const Camera* camera) const;
    Card& card();
    void update();
    template <class F>
    void paintPasses(F&& wanted, bool smooth = false);

    bool _window;
    Color _clearColor = Color::black();
    std::unique_ptr<class DrawList> _list;
    std::unique_ptr<Card> _card;
    std::unique_ptr<Inputs> _drawn;  // of the last `draw`; none when the list has changed since
    bool _changed = true;            // the list, since it was sent to the card
};

}  // namespace engine
