#pragma once

#include <deque>

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Motion.h"

namespace quillora::session {

enum class ShapeType { Rect, Circle };

/// In screen pixels; only the corners are in canvas units.
struct ShapeInfo {
    engine::Vec2 Position, Size;
    float CornerRadius = 0, Smoothness = 0;
    session::ShapeType ShapeType = session::ShapeType::Rect;
};

/// Keeps the holes of the darkness in a small texture, from which its one image draws them all. Without a material it
/// does nothing.
class BlackoutMaterialWrapper : public engine::Component {
public:
    static constexpr int DataTextureSize = 64;

    /// Of the image, if it has one.
    engine::Ref<engine::Material> Material() const { return _image->material(); }
    void Show(float duration);
    void Hide(float duration);

    /// Fades it in. Its slot; -1 when all are taken.
    int AddShape(const ShapeInfo& shape);
    void MoveShape(int index, const ShapeInfo& shape) {
        _slots.at(index).Shape = shape;
        UpdateMaterialProperties();
    }
    /// Fades it out; then its slot is free.
    void RemoveShape(int index);

protected:
    void onCreated() override;

private:
    struct MaterialShapeData {
        ShapeInfo Shape;
        float Opacity = 0;
        bool IsInUse = false;
        engine::Playing Fade;
    };

    engine::Motion FadeOverlay(float opacity, float duration, std::function<void()> onComplete);
    void FadeShape(int index, float opacity, std::function<void()> onComplete);
    void UpdateMaterialProperties();

    engine::Ref<engine::Image> _image;
    std::unique_ptr<engine::Texture> _dataTexture;
    std::unique_ptr<engine::Material> _material;  // none when it couldn't be set up
    std::vector<MaterialShapeData> _slots;
    std::deque<int> _freeSlots;
    engine::Animation _fade{this};

    REFLECT(BlackoutMaterialWrapper, (engine::Component), _image)
};

}  // namespace quillora::session
