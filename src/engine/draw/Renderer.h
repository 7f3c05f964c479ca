#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/draw/Picture.h"

namespace engine {

struct ApplicationSettings;
class Camera;
class Shader;
class Texture;

/// Step 8 of the frame: draws all canvases in their order. A window's graphics context is current when this is made.
/// The screen's pixels are only made when somebody asks for them, as a window does whenever `draw` has found a change.
class Renderer {
public:
    explicit Renderer(const ApplicationSettings& settings);
    ~Renderer();

    /// Whether the screen's picture differs from the one that this found last. Nobody has to report a change: all that
    /// pixels are made from is compared. Paints what cameras see in their textures.
    bool draw();
    /// Leaves the screen's picture, as `draw` has found it, in the framebuffer that is bound for reading, stretched to
    /// so many pixels. Only the part that has changed since the last time is painted; all of it when the size or a
    /// texture is another, and while a camera draws to one.
    void paint(Vec2i size);
    /// The screen as it would be drawn now, with the smooth edges that graphics cards give. A processor that does a
    /// card's work leaves them out of a window's frames, as they take it three times as long.
    Picture capture();
    /// A copy of what `paint` or `capture` has left last, whatever has become of the objects on it; none before the
    /// first. It stays on the card.
    std::unique_ptr<Texture> lastPicture() const;
    /// Paints one texture that a camera draws to, changed or not.
    void paint(const Texture& target);

    /// What is seen where nothing is drawn and no camera says otherwise.
    Color clearColor() const { return _clearColor; }
    void setClearColor(Color color) { _clearColor = color; }

    Shader& defaultShader();

private:
    struct Card;
    Color backgroundOf(const Camera* camera) const;
    Card& card();
    void update();
    void upload();
    void paintTextures(const Texture* only = nullptr);
    void paintScreen(Vec2i size, int samples);

    bool _window;
    Color _clearColor = Color::black();
    std::unique_ptr<class DrawList> _list;
    std::unique_ptr<Card> _card;
    bool _uploaded = false;  // the list, as it is now
    bool _differs = true;    // the picture, from what the last `draw` found
    bool _wholly = true;     // it has changed, not only where the list says so
    // What it depends on beside the list.
    std::uint64_t _textureChanges = 0;
    Color _background;
};

}  // namespace engine
