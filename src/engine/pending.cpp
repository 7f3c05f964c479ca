// Parts of the engine that are declared but not built yet. Whoever builds one takes it out of here.
#include "engine/app/Application.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/platform/Device.h"
#include "engine/platform/Window.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace engine {

// input
void Input::dispatch() {}

// platform
Device::Device(const ApplicationSettings& settings) : _screenSize(settings.size), _density(settings.density) {}
Window::Window(const ApplicationSettings&) {}
Window::~Window() = default;
void Window::pump() {}
void Window::present() {}

// draw
Renderer::Renderer(const ApplicationSettings&) {}
Renderer::~Renderer() = default;
void Renderer::draw() {}
std::unique_ptr<Texture> Texture::create(Vec2i size, Format format, std::span<const std::byte>, Filter) {
    std::unique_ptr<Texture> texture(new Texture);
    texture->_size = size;
    texture->_format = format;
    return texture;
}
std::unique_ptr<Texture> Texture::decode(std::span<const std::byte>) { return create({1, 1}, Format::Rgba8); }
Texture::~Texture() = default;
void Texture::update(Vec2i, Vec2i, std::span<const std::byte>) {}
std::unique_ptr<Sprite> Sprite::create(Ref<Texture> texture, Rect pixels, Insets border, float pixelsPerUnit, Vec2 pivot) {
    auto sprite = std::make_unique<Sprite>();
    sprite->_texture = std::move(texture);
    sprite->_pixels = pixels;
    sprite->_border = border;
    sprite->_pixelsPerUnit = pixelsPerUnit;
    sprite->_pivot = pivot;
    return sprite;
}
Rect Sprite::uv() const { return {0, 0, 1, 1}; }
void Graphic::setColor(Color color) {
    _color = color;
    markForRebuild();
}
void Graphic::setMaterial(Ref<Material> material) { _material = std::move(material); }
const Mesh& Graphic::mesh() {
    if (std::exchange(_dirty, false)) {
        _mesh.clear();
        buildMesh(_mesh);
    }
    return _mesh;
}
void MeshEffect::markForRebuild() {}
void Image::setSprite(Ref<Sprite> sprite) { _sprite = std::move(sprite); }
Ref<Texture> Image::texture() const { return _sprite ? _sprite->texture() : nullptr; }
void Image::buildMesh(Mesh& mesh) { mesh.rectangle(rect().rectangle(), {0, 0, 1, 1}, color()); }

// text
void Label::setText(std::string text) { _text = std::move(text); }
Ref<Texture> Label::texture() const { return nullptr; }
void Label::buildMesh(Mesh&) {}

// ui
void Canvas::onCreated() {}
void Canvas::onEnabled() {}
void Canvas::onDisabled() {}
void CanvasScaler::apply() {}
void CanvasGroup::setInteractable(bool interactable) { _interactable = interactable; }

}  // namespace engine
