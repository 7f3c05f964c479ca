#pragma once

#include "engine/draw/Image.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::extensions {

// One coordinate of a rectangle's place on the screen, or of its scale.
void SetPositionX(engine::RectTransform& transform, float x);
void SetPositionY(engine::RectTransform& transform, float y);
void SetPositionZ(engine::RectTransform& transform, float z);
void AddPositionX(engine::RectTransform& transform, float x);
void AddPositionY(engine::RectTransform& transform, float y);
void AddPositionZ(engine::RectTransform& transform, float z);
void SetScaleX(engine::RectTransform& transform, float x);
void SetScaleY(engine::RectTransform& transform, float y);
void SetScaleZ(engine::RectTransform& transform, float z);
void FlipX(engine::RectTransform& transform);
void FlipY(engine::RectTransform& transform);
void FlipZ(engine::RectTransform& transform);

/// A copy of the component's whole object, beside it and at the same place; answers the copy's component.
template <class T>
T& GetInstanceSameParent(const T& component, bool activate) {
    engine::Object& copy = component.object().duplicate();
    if (activate) copy.setActive(true);
    return *copy.get<T>();
}

/// With its object; nothing when it is gone already.
void DestroyWithObject(const engine::Ref<engine::Component>& component);
/// Its object stays.
void Destroy(const engine::Ref<engine::Component>& component);
/// For sprites made at run time: a texture that others share is gone for them too.
void DestroyWithTexture(std::unique_ptr<engine::Sprite> sprite, std::unique_ptr<engine::Texture> texture);
/// The same for the sprite that the image shows, which then has none.
void DestroySprite(const engine::Ref<engine::Image>& image, std::unique_ptr<engine::Sprite> sprite,
                   std::unique_ptr<engine::Texture> texture);

}  // namespace quillora::extensions
