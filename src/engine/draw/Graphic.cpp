/*
 * Keeps a graphic's look and builds its mesh on demand, when it is marked or its rectangle has a
 * new size or place. Mesh effects then rewrite the fresh mesh in component order.
 */
#include "engine/draw/Graphic.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "engine/object/RectTransform.h"

namespace engine {

void Graphic::setColor(Color color) {
    change(_color, color);
}

Color Graphic::tint() const {
    if (_tintSeconds <= 0) return _tint;
    const auto passed = static_cast<float>((app().clock().unscaledTime() - _tintStart) / _tintSeconds);
    return lerp(_tintBefore, _tint, std::min(passed, 1.f));
}

void Graphic::fadeTint(Color to, float seconds) {
    // Read before the fields change, so a new fade takes over from a running one without a jump.
    _tintBefore = tint();
    _tint = to;
    _tintStart = app().clock().unscaledTime();
    _tintSeconds = seconds;
}

void Graphic::setMaterial(Ref<Material> material) {
    _material = std::move(material);
}

const Mesh& Graphic::mesh() {
    const Rect rectangle = rect().rectangle();
    if (!_dirty && _meshRectangle == rectangle) return _mesh;
    // Cleared before building, so a mark set during the build leads to another one.
    _dirty = false;
    _meshRectangle = rectangle;
    static std::uint32_t newest = 0;
    _meshVersion = ++newest;  // no other graphic has it, nor one that takes this one's place in memory
    _mesh.clear();
    guarded([this] {
        buildMesh(_mesh);
        for (const auto& component : object().components())
            if (auto* effect = dynamic_cast<MeshEffect*>(component.get()); effect && effect->isActiveAndEnabled())
                effect->modify(_mesh, *this);
    });
    return _mesh;
}

// Does nothing on an object without a graphic.
void MeshEffect::markForRebuild() {
    if (auto* graphic = get<Graphic>()) graphic->markForRebuild();
}

}  // namespace engine
