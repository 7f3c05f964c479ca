/*
 * Draws the tutorial's darkness and its holes with one image, whose material reads the shapes from
 * a data texture. AddShape takes a slot and RemoveShape gives it back after a fade; each change of
 * a slot writes the whole texture anew. Show and Hide fade the overlay as a whole, apart from the
 * opacity of single shapes. If onCreated can't set up the material, no slot is ever handed out.
 */
#include "screens/session/tutorial/BlackoutMaterialWrapper.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/model/analytics/GameHandledException.h"

namespace quillora::session {

namespace {

/// The one kind of context that the engine draws with.
constexpr std::string_view GraphicsType = "OpenGLES3", GraphicsVersion = "OpenGL ES 3.0";
constexpr float ShapeFadeDuration = 0.3f;
// One column per slot and two rows, since a shape needs eight numbers and a texel holds four.
constexpr engine::Vec2i DataSize{BlackoutMaterialWrapper::DataTextureSize, 2};

}  // namespace

void BlackoutMaterialWrapper::onCreated() {
    if (!_image->material()) return;
    try {
        _dataTexture =
            engine::Texture::create(DataSize, engine::Texture::Format::RgbaFloat, {}, engine::Texture::Filter::Point);
        // The properties are set on a copy, so other users of the original material don't change
        // with it.
        _material = _image->material()->copy();
        _material->set("_GeneralOpacity", 0.f);
        _material->set("_DataTexture", engine::Ref(_dataTexture.get()));
        _image->setMaterial(_material.get());
    } catch (const std::exception& error) {
        // A null material is the sign that the other methods test before they draw.
        _material = nullptr;
        game::SendGameHandledException({"BlackoutMaterialWrapper", game::GameHandledExceptionReason::invalid_value,
                                        fmt::format("Graphics Type: {}, \nGraphics Version: {}, \n{}\n", GraphicsType,
                                                    GraphicsVersion, error.what())});
    }
}

void BlackoutMaterialWrapper::Show(float duration) {
    if (!_material) return;
    _image->setEnabled(true);
    // Corners are in canvas units and the rest in pixels, so the shader needs the canvas scale. It
    // is read at each Show, as it can change.
    _material->set("_CornerScale", getInParents<engine::Canvas>()->rootCanvas().scaleFactor());
    _fade.play(FadeOverlay(1, duration, [] {}));
}

void BlackoutMaterialWrapper::Hide(float duration) {
    if (_material) _fade.play(FadeOverlay(0, duration, [this] { _image->setEnabled(false); }));
}

engine::Motion BlackoutMaterialWrapper::FadeOverlay(float opacity, float duration, std::function<void()> onComplete) {
    return tween(engine::Ref(_material.get()), "_GeneralOpacity", opacity)
        .over(duration)
        .ease(engine::inOutSine)
        .onCompleted(std::move(onComplete));
}

int BlackoutMaterialWrapper::AddShape(const ShapeInfo& shape) {
    // A slot that is still fading out counts as taken, so -1 can come back with fewer than 64
    // shapes in use.
    if (!_material || (_freeSlots.empty() && _slots.size() == DataTextureSize)) return -1;
    if (_freeSlots.empty()) {
        _freeSlots.push_back(static_cast<int>(_slots.size()));
        _slots.emplace_back();
    }
    const int index = _freeSlots.front();
    _freeSlots.pop_front();
    // The fresh slot starts at opacity 0, from where FadeShape brings it in.
    _slots[index] = {.Shape = shape, .IsInUse = true};
    UpdateMaterialProperties();
    FadeShape(index, 1, [] {});
    return index;
}

void BlackoutMaterialWrapper::RemoveShape(int index) {
    // Takes the -1 of a failed AddShape without harm. A second removal stops here as well;
    // otherwise the index would be freed twice and two shapes could share a slot.
    if (index < 0 || index >= std::ssize(_slots) || !std::exchange(_slots[index].IsInUse, false)) return;
    FadeShape(index, 0, [this, index] {
        _slots[index] = {};
        _freeSlots.push_back(index);
        UpdateMaterialProperties();
    });
}

void BlackoutMaterialWrapper::FadeShape(int index, float opacity, std::function<void()> onComplete) {
    const auto setOpacity = [this, index](float value) {
        _slots[index].Opacity = value;
        UpdateMaterialProperties();
    };
    // Two fades must not write the same opacity. The new one starts from the present value: a
    // shape removed at 0.4 goes from 0.4 to 0.
    _slots[index].Fade.stop();
    _slots[index].Fade = engine::tween(_slots[index].Opacity, opacity, setOpacity)
                             .over(ShapeFadeDuration)
                             .onCompleted(std::move(onComplete))
                             .play(this);
}

void BlackoutMaterialWrapper::UpdateMaterialProperties() {
    std::array<engine::Vec4, 2 * DataTextureSize> texels{};
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const ShapeInfo& shape = _slots[i].Shape;
        texels[i] = {shape.Position.x, shape.Position.y, shape.Size.x, shape.Size.y};
        texels[DataTextureSize + i] = {shape.CornerRadius, shape.Smoothness, static_cast<float>(shape.ShapeType),
                                       _slots[i].Opacity};
    }
    _dataTexture->update({0, 0}, DataSize, std::as_bytes(std::span(texels)));
    // Counts free slots too, as indices must not shift. With slot 1 of three free, the count stays
    // 3 and its texels, 1 and 65, hold opacity 0.
    _material->set("_ShapeCount", static_cast<float>(_slots.size()));
}

}  // namespace quillora::session
