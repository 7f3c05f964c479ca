/*
 * Small helpers that change one coordinate of a transform, or destroy components, sprites and
 * textures. The setters read the current value, replace one part and write the whole back; the
 * flips go through the scale setters.
 */
#include "core/extensions/Objects.h"

namespace quillora::extensions {

using engine::RectTransform;
using engine::Vec3;

// The coordinates not named are written back as read, so calls for different axes can follow each
// other in any order.
void SetPositionX(RectTransform& transform, float x) {
    const Vec3 at = transform.position();
    transform.setPosition({x, at.y, at.z});
}
void SetPositionY(RectTransform& transform, float y) {
    const Vec3 at = transform.position();
    transform.setPosition({at.x, y, at.z});
}
void SetPositionZ(RectTransform& transform, float z) {
    const Vec3 at = transform.position();
    transform.setPosition({at.x, at.y, z});
}
// Moves relative to the present place, so repeated calls add up, unlike SetPositionX.
void AddPositionX(RectTransform& transform, float x) {
    transform.setPosition(transform.position() + Vec3(x, 0));
}
void AddPositionY(RectTransform& transform, float y) {
    transform.setPosition(transform.position() + Vec3(0, y));
}
void AddPositionZ(RectTransform& transform, float z) {
    transform.setPosition(transform.position() + Vec3(0, 0, z));
}

void SetScaleX(RectTransform& transform, float x) {
    transform.setScale({x, transform.scale().y, transform.scale().z});
}
void SetScaleY(RectTransform& transform, float y) {
    transform.setScale({transform.scale().x, y, transform.scale().z});
}
void SetScaleZ(RectTransform& transform, float z) {
    transform.setScale({transform.scale().x, transform.scale().y, z});
}
// Changes the sign and keeps the size: 1.5 becomes -1.5, and a second flip restores it. A scale of
// 0 stays 0.
void FlipX(RectTransform& transform) {
    SetScaleX(transform, -transform.scale().x);
}
void FlipY(RectTransform& transform) {
    SetScaleY(transform, -transform.scale().y);
}
void FlipZ(RectTransform& transform) {
    SetScaleZ(transform, -transform.scale().z);
}

// Takes the whole object along, including its other components; use Destroy to remove just this
// one.
void DestroyWithObject(const engine::Ref<engine::Component>& component) {
    if (component) component->object().destroy();
}
void Destroy(const engine::Ref<engine::Component>& component) {
    if (component) component->destroy();
}

// The texture goes first, as the sprite refers to it.
void DestroyWithTexture(std::unique_ptr<engine::Sprite> sprite, std::unique_ptr<engine::Texture> texture) {
    texture.reset();
    sprite.reset();
}
// Takes ownership of both, so they are gone on return even when there is no image. Either pointer
// may be null.
void DestroySprite(const engine::Ref<engine::Image>& image, std::unique_ptr<engine::Sprite> sprite,
                   std::unique_ptr<engine::Texture> texture) {
    DestroyWithTexture(std::move(sprite), std::move(texture));
    if (image) image->setSprite(nullptr);
}

}  // namespace quillora::extensions
