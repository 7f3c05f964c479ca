/*
 * Works out where rectangles lie from anchors, pivot, offsets, scale and rotation. Setters store a
 * value and clear the cached world transform, the cached size or both, down through the children
 * concerned; toWorld() and size() fill them again when asked, going up through the parents. A
 * rectangle that covers the screen has no parent here and takes its size and scale from the
 * screen. Setters that change a size must clear both caches, because children are placed relative
 * to their parent's rectangle.
 */
#include "engine/object/RectTransform.h"

#include "engine/app/Application.h"
#include "engine/ui/Layout.h"

namespace engine {

// Applies the right-hand transform first. With an outer scale of 2 and shift of 10, an inner shift
// of 3 becomes 2 * 3 + 10 = 16.
Transform2 operator*(const Transform2& o, const Transform2& i) {
    return {o.a * i.a + o.b * i.c,
            o.a * i.b + o.b * i.d,
            o.c * i.a + o.d * i.c,
            o.c * i.b + o.d * i.d,
            o.a * i.tx + o.b * i.ty + o.tx,
            o.c * i.tx + o.d * i.ty + o.ty,
            o.z + i.z};
}

Transform2 Transform2::inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0, -z};
    const float s = 1 / determinant;
    Transform2 r{d * s, -b * s, -c * s, a * s, 0, 0, -z};
    // Chosen so that the old shift maps back to zero: for a scale of 2 and tx of 10, r.a is 0.5
    // and r.tx is -5.
    r.tx = -(r.a * tx + r.b * ty);
    r.ty = -(r.c * tx + r.d * ty);
    return r;
}

RectTransform* RectTransform::parent() const {
    return object().parent() && !_screen ? &object().parent()->rect() : nullptr;
}

void RectTransform::markMoved() {
    // Computing a child's transform computes its parent's first, so below an unknown one nothing
    // is known and the walk can stop. It also means that several moves without a read between them
    // raise the version once.
    if (!_worldKnown) return;
    _worldKnown = false;
    ++_version;
    for (std::size_t i = 0; i < object().childCount(); ++i) object().child(i).rect().markMoved();
}

void RectTransform::markResized() {
    // Read before noteResized(), so that it tells whether an earlier change had already been
    // noted.
    const bool noted = _waitsForLayout;
    app().layout().noteResized(*this);
    if (noted && !_sizeKnown) return;  // and so is all that stretches with it
    _sizeKnown = false;
    for (std::size_t i = 0; i < object().childCount(); ++i) {
        RectTransform& child = object().child(i).rect();
        // With both anchors on one point the child's size doesn't depend on the parent; its place
        // may, and markMoved() sees to that.
        if (child._anchorMin != child._anchorMax) child.markResized();
    }
}

void RectTransform::parentChanged() {
    markMoved();
    markResized();
}

void RectTransform::coverScreen(Vec2 pixels, float scaleFactor) {
    _screen = {pixels, scaleFactor};
    markMoved();
    markResized();
}
void RectTransform::leaveScreen() {
    if (!_screen) return;
    _screen.reset();
    markMoved();
    markResized();
}

void RectTransform::setAnchorMin(Vec2 value) {
    setAnchors(value, _anchorMax);
}
void RectTransform::setAnchorMax(Vec2 value) {
    setAnchors(_anchorMin, value);
}
void RectTransform::setAnchors(Vec2 min, Vec2 max) {
    if (_anchorMin == min && _anchorMax == max) return;
    _anchorMin = min;
    _anchorMax = max;
    markMoved();
    markResized();
}
void RectTransform::setPivot(Vec2 value) {
    if (_pivot == value) return;
    _pivot = value;
    markMoved();
}
void RectTransform::setAnchoredPosition(Vec2 value) {
    if (_anchoredPosition == value) return;
    _anchoredPosition = value;
    markMoved();
}
void RectTransform::setSizeDelta(Vec2 value) {
    if (_sizeDelta == value) return;
    _sizeDelta = value;
    markMoved();
    markResized();
}

// A position of 10, a size delta of 100 and a pivot of 0.5 give offsets of -40 and 60.
Vec2 RectTransform::offsetMin() const {
    return _anchoredPosition - _sizeDelta * _pivot;
}
Vec2 RectTransform::offsetMax() const {
    return _anchoredPosition + _sizeDelta * (Vec2{1, 1} - _pivot);
}
// The opposite offset is read first and held, and the size is set before the position, which is
// computed from it. From offsets -40 and 60, a new minimum of 0 gives size delta 60 and, with
// pivot 0.5, position 30, so the maximum is still 60.
void RectTransform::setOffsetMin(Vec2 value) {
    const Vec2 max = offsetMax();
    setSizeDelta(max - value);
    setAnchoredPosition(value + _sizeDelta * _pivot);
}
void RectTransform::setOffsetMax(Vec2 value) {
    const Vec2 min = offsetMin();
    setSizeDelta(value - min);
    setAnchoredPosition(min + _sizeDelta * _pivot);
}
void RectTransform::fillParent(Insets margin) {
    setAnchors({0, 0}, {1, 1});
    setOffsetMin({margin.left, margin.bottom});
    // Upper offsets point outwards, so an inset is negative. In a parent 400 wide, margins of 10
    // give offsets 10 and -10, a size delta of -20 and a width of 380.
    setOffsetMax({-margin.right, -margin.top});
}

Vec2 RectTransform::anchorPoint() const {
    const RectTransform* above = parent();
    if (!above) return {};
    const Rect area = above->rectangle();
    // The pivot picks a point between the two anchors. In a parent reaching from -100 to 100 with
    // anchors 0.25 and 0.75, pivot 0 gives -50 and pivot 1 gives 50.
    return area.min() + area.size() * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
}

Vec3 RectTransform::localPosition() const {
    return {anchorPoint() + _anchoredPosition, _z};
}
void RectTransform::setLocalPosition(Vec3 value) {
    if (_z != value.z) {
        _z = value.z;
        markMoved();
    }
    setAnchoredPosition(value.xy() - anchorPoint());
}
void RectTransform::setScale(Vec3 value) {
    if (_scale == value) return;
    _scale = value;
    markMoved();
}
void RectTransform::setRotation(Vec3 degrees) {
    if (_rotation == degrees) return;
    _rotation = degrees;
    markMoved();
}

Vec2 RectTransform::size() const {
    if (!_sizeKnown) {
        // Screen pixels become canvas units: 1080 pixels at scale 2 are 540 units. The stretch
        // below then adds nothing, as parent() is null on a screen.
        _size = _screen ? _screen->pixels / _screen->scale : _sizeDelta;
        if (_anchorMin != _anchorMax)
            if (const RectTransform* above = parent()) _size += above->size() * (_anchorMax - _anchorMin);
        _sizeKnown = true;
    }
    return _size;
}
Rect RectTransform::rectangle() const {
    const Vec2 whole = size();
    return {-whole.x * _pivot.x, -whole.y * _pivot.y, whole.x, whole.y};
}
// Only the difference goes into the size delta, so the part that comes from the anchors stays:
// from delta -20 and width 380, a wish for 300 gives -100.
void RectTransform::setSize(Vec2 value) {
    setSizeDelta(_sizeDelta + value - size());
}
void RectTransform::setWidth(float value) {
    setSize({value, size().y});
}
void RectTransform::setHeight(float value) {
    setSize({size().x, value});
}

const Transform2& RectTransform::toWorld() const {
    if (!_worldKnown && _screen) {
        // Local coordinates start at the pivot, so the shift is the pivot's pixel. For 1080 pixels
        // at scale 2 and pivot 0.5 it is 540, and the left edge at -270 units lands on pixel 0.
        const Vec2 place = _screen->pixels * _pivot;
        _world = {_screen->scale, 0, 0, _screen->scale, place.x, place.y};
        _worldKnown = true;
    }
    if (!_worldKnown) {
        const RectTransform* above = parent();
        const Vec3 place = localPosition();
        float sine = 0, cosine = 1;
        if (_rotation.z != 0) {
            sine = std::sin(radians(_rotation.z));
            cosine = std::cos(radians(_rotation.z));
        }
        // A turn about y narrows x by its cosine, and one about x does so to y: 60 degrees halve
        // the side, 180 mirror it.
        const float x = _scale.x * (_rotation.y == 0 ? 1 : std::cos(radians(_rotation.y)));
        const float y = _scale.y * (_rotation.x == 0 ? 1 : std::cos(radians(_rotation.x)));
        const Transform2 local{cosine * x, -sine * y, sine * x, cosine * y, place.x, place.y, place.z};
        _world = above ? above->toWorld() * local : local;
        _worldKnown = true;
    }
    return _world;
}
Vec2 RectTransform::localPoint(Vec2 world) const {
    return toWorld().inverse().apply(world);
}
Vec3 RectTransform::position() const {
    const Transform2& world = toWorld();
    return {world.tx, world.ty, world.z};
}
void RectTransform::setPosition(Vec3 world) {
    const RectTransform* above = parent();
    const Transform2 outer = above ? above->toWorld() : Transform2();
    setLocalPosition({outer.inverse().apply(world.xy()), world.z - outer.z});
}

std::array<Vec3, 4> RectTransform::worldCorners() const {
    const Rect r = rectangle();
    const Transform2& world = toWorld();
    const auto corner = [&](float x, float y) { return Vec3(world.apply({x, y}), world.z); };
    return {corner(r.x, r.y), corner(r.x, r.yMax()), corner(r.xMax(), r.yMax()), corner(r.xMax(), r.y)};
}
Rect RectTransform::worldRectangle() const {
    const auto corners = worldCorners();
    Vec2 min = corners[0].xy(), max = min;
    for (const Vec3& corner : corners) {
        min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
        max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
    }
    return Rect::between(min, max);
}
bool RectTransform::containsWorldPoint(Vec2 world) const {
    const Transform2& own = toWorld();
    // The inverse of a flattened transform sends every point to the pivot, which would count as a
    // hit wherever the pivot lies inside, so the determinant is tested first.
    return own.a * own.d != own.b * own.c && rectangle().contains(own.inverse().apply(world));
}

Vec2 RectTransform::worldSigns() const {
    if (_screen) return {1, 1};
    const Vec2 own{_scale.x < 0 ? -1.f : 1.f, _scale.y < 0 ? -1.f : 1.f};
    return parent() ? own * parent()->worldSigns() : own;
}

// Mirroring both axes is only a half turn, so the signs are multiplied: two times -1 keeps the
// direction, a single one reverses it.
float RectTransform::turnDirection() const {
    const Vec2 signs = parent() ? parent()->worldSigns() : Vec2{1, 1};
    return signs.x * signs.y;
}

// Adds up angles instead of reading them from the matrix, which can't tell 370 degrees from 10.
// Under a mirrored top object turned by 30, an own turn of 20 gives 30 - 20 = 10.
float RectTransform::worldRotation() const {
    if (_screen) return 0;
    return (parent() ? parent()->worldRotation() : 0) + _rotation.z * turnDirection();
}

void RectTransform::setWorldRotation(float degrees) {
    const float outer = parent() ? parent()->worldRotation() : 0;
    // The direction is 1 or -1 and so its own inverse: for 10 degrees under that same parent, (10
    // - 30) * -1 gives back 20.
    setRotation({_rotation.x, _rotation.y, (degrees - outer) * turnDirection()});
}

RectTransform::Placement RectTransform::placement() const {
    Vec2 scale{1, 1};
    for (const RectTransform* rect = this; rect; rect = rect->parent())
        scale = rect->_screen ? scale * rect->_screen->scale : scale * rect->_scale.xy();
    return {position(), scale, size(), worldRotation()};
}

void RectTransform::place(const Placement& wanted) {
    const Vec2 outer = parent() ? parent()->placement().scale : Vec2{1, 1};
    setSize(wanted.size);
    setWorldRotation(wanted.rotation);
    // Size and turn need no division by the outer scale and are set by now. The scale does: a
    // wanted 3 under an outer 2 becomes 1.5, and a 0 would give infinities.
    if (outer.x == 0 || outer.y == 0) return;
    setScale({wanted.scale.x / outer.x, wanted.scale.y / outer.y, _scale.z});
    setPosition(wanted.position);
}

}  // namespace engine
