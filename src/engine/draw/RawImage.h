#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Texture.h"
#include "engine/object/RectTransform.h"

namespace engine {

/// A texture, or a part of one, over the whole rectangle: for what cameras draw and what is made at run time.
class RawImage : public Graphic {
public:
    Ref<Texture> texture() const override { return _texture; }
    void setTexture(Ref<Texture> texture) { change(_texture, std::move(texture)); }
    /// From (0, 0) at the lower left to (1, 1).
    Rect part() const { return _part; }
    void setPart(Rect part) { change(_part, part); }

protected:
    void buildMesh(Mesh& mesh) override { mesh.rectangle(rect().rectangle(), _part, color()); }

private:
    Ref<Texture> _texture;
    Rect _part{0, 0, 1, 1};

    REFLECT(RawImage, (Graphic), _texture, _part)
};

}  // namespace engine
