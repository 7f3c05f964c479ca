#pragma once

#include "engine/base/Math.h"
#include "engine/object/Component.h"

namespace engine {

class Graphic;

/// Shows what is below its object only within the shape of the graphic on that object, however the two are turned.
/// Masks may stand in masks. Where the graphic's picture is less than half opaque, it hides.
class Mask : public Component {
public:
    /// Whether the graphic itself is drawn too.
    bool showGraphic() const { return _showGraphic; }
    void setShowGraphic(bool show);

private:
    bool _showGraphic = true;

    REFLECT(Mask, (Component), _showGraphic)
};

/// Shows what is below its object only within its rectangle, which must stand upright: the quick way for scroll views.
class RectMask : public Component {
    REFLECT(RectMask, (Component))
};

/// What gives the object's `Mask` its shape; none when it has no working one.
Graphic* maskShapeOf(const Object& object);
bool hasRectMask(const Object& object);
/// Whether the masks above the object let a pointer through at this point.
bool maskAllows(const Object& object, Vec2 world);

}  // namespace engine
