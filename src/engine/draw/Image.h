#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Layout.h"

namespace engine {

/// A picture, or a plain rectangle of one colour when it has none.
class Image : public Graphic, public LayoutSource {
public:
    enum class Type { Simple, Sliced, Tiled, Filled };
    enum class Fill { Horizontal, Vertical, Radial360 };

    const Ref<Sprite>& sprite() const { return _sprite; }
    void setSprite(Ref<Sprite> sprite);
    Type type() const { return _type; }
    void setType(Type type);
    bool preserveAspect() const { return _preserveAspect; }
    void setPreserveAspect(bool preserve);
    /// Larger values make the border of a sliced picture thinner.
    float pixelsPerUnitMultiplier() const { return _pixelsPerUnitMultiplier; }
    void setPixelsPerUnitMultiplier(float multiplier);
    float fillAmount() const { return _fillAmount; }
    void setFillAmount(float amount);
    Fill fill() const { return _fill; }
    /// Where the filling starts: left or bottom 0, right or top 1; of a circle bottom 0, right 1, top 2, left 3.
    int fillOrigin() const { return _fillOrigin; }
    bool fillClockwise() const { return _fillClockwise; }
    void setFill(Fill fill, int origin, bool clockwise = true);
    /// Gives the rectangle the picture's own size.
    void setNativeSize();
    /// The picture's own size, unless it is one to be stretched or repeated.
    LayoutSize layoutSize(Axis axis) override;

    Ref<Texture> texture() const override;

protected:
    void buildMesh(Mesh& mesh) override;

private:
    Ref<Sprite> _sprite;
    Type _type = Type::Simple;
    bool _preserveAspect = false;
    float _pixelsPerUnitMultiplier = 1;
    Fill _fill = Fill::Radial360;
    int _fillOrigin = 0;
    bool _fillClockwise = true;
    float _fillAmount = 1;

    REFLECT(Image, (Graphic), _sprite, _type, _preserveAspect, _pixelsPerUnitMultiplier, _fill, _fillOrigin,
            _fillClockwise, _fillAmount)
};
ENUM_NAMES(Image::Type, Simple, Sliced, Tiled, Filled)
ENUM_NAMES(Image::Fill, Horizontal, Vertical, Radial360)

}  // namespace engine
