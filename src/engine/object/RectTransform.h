#pragma once

#include <array>
#include <optional>

#include "engine/base/Math.h"
#include "engine/object/Component.h"

namespace engine {

/// Where parent coordinates go: x' = a·x + b·y + tx, y' = c·x + d·y + ty, with the depth added up.
struct Transform2 {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0, z = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + b * p.y + tx, c * p.x + d * p.y + ty}; }
    Vec2 applyDirection(Vec2 p) const { return {a * p.x + b * p.y, c * p.x + d * p.y}; }
    Transform2 inverse() const;  ///< a flattened transform gives zeros, not infinities
    friend Transform2 operator*(const Transform2& outer, const Transform2& inner);
};

/// An object's rectangle. Anchors are fractions of the parent's rectangle, lengths are canvas units, y grows upwards.
/// Every value read is right at once, whatever was changed above it in the same call; only layout groups wait for
/// the frame's layout step.
class RectTransform final : public Component {
public:
    Vec2 anchorMin() const { return _anchorMin; }
    Vec2 anchorMax() const { return _anchorMax; }
    Vec2 pivot() const { return _pivot; }
    /// Pivot relative to the anchors' reference point.
    Vec2 anchoredPosition() const { return _anchoredPosition; }
    /// Size beyond the anchored part of the parent; the whole size when the anchors are one point.
    Vec2 sizeDelta() const { return _sizeDelta; }
    void setAnchorMin(Vec2 value);
    void setAnchorMax(Vec2 value);
    void setAnchors(Vec2 min, Vec2 max);
    void setPivot(Vec2 value);
    void setAnchoredPosition(Vec2 value);
    void setSizeDelta(Vec2 value);
    /// Distance of the lower-left corner from the lower-left anchor, and of the upper-right one from its own.
    Vec2 offsetMin() const;
    Vec2 offsetMax() const;
    void setOffsetMin(Vec2 value);
    void setOffsetMax(Vec2 value);

    /// Position of the pivot in the parent's coordinates, whose origin is the parent's pivot.
    Vec3 localPosition() const;
    void setLocalPosition(Vec3 value);
    Vec3 scale() const { return _scale; }
    void setScale(Vec3 value);
    void setScale(float value) { setScale(Vec3(value, value, value)); }
    /// Degrees about the three axes; x and y fold the picture flat as they turn.
    Vec3 rotation() const { return _rotation; }
    void setRotation(Vec3 degrees);
    void setRotation(float degrees) { setRotation(Vec3(0, 0, degrees)); }

    /// In own coordinates, with the pivot at the origin.
    Rect rectangle() const;
    Vec2 size() const;
    float width() const { return size().x; }
    float height() const { return size().y; }
    /// Keeps the anchors.
    void setWidth(float value);
    void setHeight(float value);
    void setSize(Vec2 value);
    void setWidthAndHeight(float width, float height) { setSize({width, height}); }
    /// Anchors to the parent's edges with the given insets.
    void fillParent(Insets margin = {});

    // On a full-screen canvas, world units are screen pixels.
    Vec3 position() const;
    void setPosition(Vec3 world);
    /// Degrees about the axis that faces the viewer, with the turns of all above it; whole turns are kept.
    float worldRotation() const;
    void setWorldRotation(float degrees);
    const Transform2& toWorld() const;
    Vec2 worldPoint(Vec2 local) const { return toWorld().apply(local); }
    Vec2 localPoint(Vec2 world) const;
    /// Bottom-left, top-left, top-right, bottom-right.
    std::array<Vec3, 4> worldCorners() const;
    /// The upright box around the corners.
    Rect worldRectangle() const;
    bool containsWorldPoint(Vec2 world) const;

    /// None at the top of a scene and where a canvas covers the screen.
    RectTransform* parent() const;

    /// Place, turn and size on the screen, whatever the parent.
    struct Placement {
        Vec3 position;
        Vec2 scale{1, 1}, size;  ///< a mirrored axis has a scale below 0
        float rotation = 0;
    };
    Placement placement() const;
    /// Below a parent of scale 0, where no values would give the place, the own ones stay.
    void place(const Placement& placement);

    /// Counts up whenever anything that decides the place or size on the screen may have changed.
    std::uint32_t version() const { return _version; }

private:
    friend class Object;
    friend class ObjectCopier;
    friend class TemplateBuilder;
    friend class Canvas;
    friend class Layout;

    Vec2 anchorPoint() const;     // where an anchored position of zero lies, in the parent's coordinates
    Vec2 worldSigns() const;      // -1 for an axis that this and all above it mirror, else 1
    float turnDirection() const;  // -1 in a mirrored parent
    void markMoved();             // this and everything below it
    void markResized();           // this and what stretches with it
    void parentChanged();
    // A canvas at the top: the rectangle is the screen, and what the fields say waits until that ends.
    void coverScreen(Vec2 pixels, float scaleFactor);
    void leaveScreen();

    Vec2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f};
    Vec2 _anchoredPosition, _sizeDelta{100, 100};
    float _z = 0;
    Vec3 _scale{1, 1, 1}, _rotation;
    struct Screen {
        Vec2 pixels;
        float scale;
    };
    std::optional<Screen> _screen;
    std::uint32_t _version = 1;

    // Known values hold for what they were computed from: a rectangle's world is known only while its parent's is.
    mutable bool _worldKnown = false, _sizeKnown = false;
    mutable Transform2 _world;
    mutable Vec2 _size;
    bool _waitsForLayout = false, _marked = false;
    Vec2 _reportedSize{-1, -1};

    REFLECT(RectTransform, (Component))
};

}  // namespace engine
