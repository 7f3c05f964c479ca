#pragma once

#include <type_traits>

#include "engine/base/Math.h"
#include "engine/draw/Mesh.h"
#include "engine/object/Component.h"

namespace engine {

class Material;
class Texture;

/// A component that is drawn: it fills a mesh, which is kept until something marks it for a rebuild.
class Graphic : public Component {
public:
    Color color() const { return _color; }
    virtual void setColor(Color color);
    float alpha() const { return _color.a; }
    void setAlpha(float alpha) { setColor(_color.withAlpha(alpha)); }

    /// Laid over all that it draws, beside its own colour; controls show their state with it.
    Color tint() const;
    virtual void fadeTint(Color to, float seconds);

    /// None draws with the default shader.
    const Ref<Material>& material() const { return _material; }
    void setMaterial(Ref<Material> material);

    /// Whether pointers hit the graphic's rectangle, enlarged by the padding (negative insets enlarge).
    bool raycastTarget() const { return _raycastTarget; }
    void setRaycastTarget(bool target) { _raycastTarget = target; }
    Insets raycastPadding() const { return _raycastPadding; }
    void setRaycastPadding(Insets padding) { _raycastPadding = padding; }
    /// In world units; the answer counts only within the padded rectangle.
    virtual bool hits(Vec2 world) const { return true; }

    /// The mesh is made anew before the next drawing.
    void markForRebuild() { _dirty = true; }
    /// The current mesh with all mesh effects, made now if it is out of date.
    const Mesh& mesh();
    virtual Ref<Texture> texture() const { return nullptr; }

protected:
    virtual void buildMesh(Mesh& mesh) = 0;
    /// Before the drawing of each frame in which the place on the screen has changed, and once more when it rests.
    virtual void onPlaceChanged(bool atRest) {}
    /// Sets a field that the mesh is made from.
    template <class T>
    void change(T& field, std::type_identity_t<T> value) {
        if (field == value) return;
        field = std::move(value);
        markForRebuild();
    }

private:
    friend class DrawList;

    Color _color;
    Color _tint, _tintBefore;
    double _tintStart = 0;
    float _tintSeconds = 0;
    Ref<Material> _material;
    bool _raycastTarget = true;
    Insets _raycastPadding;
    Mesh _mesh;
    bool _dirty = true;
    Rect _meshRectangle;  // what it was made for
    std::uint32_t _meshVersion = 0;

    REFLECT(Graphic, (Component), _color, _material, _raycastTarget, _raycastPadding)
};

/// Rewrites the mesh of the graphic on the same object, in the order of the components.
class MeshEffect : public Component {
public:
    virtual void modify(Mesh& mesh, Graphic& graphic) = 0;
    void markForRebuild();

protected:
    void onEnabled() override { markForRebuild(); }
    void onDisabled() override { markForRebuild(); }

private:
    REFLECT(MeshEffect, (Component))
};

}  // namespace engine
