/*
 * Turns changes of a property into motions that handle the value as a `Vec4`. The free functions
 * pair a getter with a setter; `AnyTween` puts them into a `TweenNode`, which reads its start when
 * it begins, works out its end from that and sets values between the two. A start given beforehand
 * replaces the getter. `Path` turns a share of a way into a place on it, so that `moveAlong` is a
 * tween of one number.
 */
#include "engine/motion/Tween.h"

#include "engine/base/Log.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Material.h"
#include "engine/motion/MotionNode.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"

namespace engine {

namespace {

class TweenNode final : public MotionNode {
public:
    TweenNode(TweenTarget target, const Vec4& given)
        : _target(std::move(target)), _hasTarget(_target.object), _given(given) {
        ease = defaultEase;
    }

    double length() const override { return seconds; }
    const Tracked* target() const override { return _target.object.get(); }
    void show(double time) override { set(time < 0 ? _from : valueAt(time)); }
    // With `further`, a tween from 10 to 15 goes from 15 to 20 next: the way, 5, is taken before
    // `_from` is overwritten. If there is a getter, the start is read again at the beginning; if
    // not, the value computed here serves. A plain reset keeps a given start.
    void reset(bool further) override {
        MotionNode::reset(further);
        if (!further) return;
        // The same way again, from wherever that is then.
        _given = _to - _from;
        _from = valueAt(total());
        _hasStart = !_target.get;
        relative = true;
    }
    void applyStart() override {
        if (_hasStart && _hasTarget && !isOver()) set(_from);
    }
    void startAt(const Vec4& start) {
        _from = start;
        _hasStart = true;
    }
    void set(const Vec4& value) {
        if (!guarded([&] { _target.set(value); })) end();
    }

    float seconds = 0;
    bool relative = false;

private:
    // The start is read now and not when the tween was made, so it begins where earlier motions
    // left the object. With a start of 10 and 5 given, the end is 15 if relative, otherwise 5.
    void begin() override {
        if (!_hasStart && !guarded([&] { _from = _target.get(); })) end();
        _to = relative ? _from + _given : _given;
    }
    void moveTo(double time) override { set(valueAt(time)); }
    bool isTargetGone() const override { return _hasTarget && !_target.object; }

    // On the way back the ease runs in reverse. With Further, the runs before count as whole ways:
    // half through the third run of a linear tween from 0 to 10, progress is 2.5 and the value 25.
    Vec4 valueAt(double time) const {
        const auto [run, part] = placeAt(time);
        const float progress =
            ease(isOnWayBack(run) ? 1 - part : part) + (loop == Loop::Further ? static_cast<float>(run) : 0);
        // The end itself, whatever rounding would make of it.
        return progress == 1 ? _to : _from + (_to - _from) * progress;
    }

    TweenTarget _target;
    // Tells a tween made without an object from one whose object is gone. The constructor reads it
    // from `_target`, so it must be declared after that.
    bool _hasTarget, _hasStart = false;
    Vec4 _given, _from, _to;
};

TweenNode& tweenOf(const std::unique_ptr<MotionNode>& node) {
    return static_cast<TweenNode&>(*node);
}

/// Bézier curves behind each other, by the share of their whole length.
class Path {
public:
    // Three points for each curve: its end first, then the two control points, as `at` reads them.
    // `startAt` must come before `atShare`, which needs the lengths.
    explicit Path(std::vector<Vec3> points) : _points(std::move(points)) {
        if (_points.empty() || _points.size() % 3)
            throw std::invalid_argument("A path takes three points for each curve");
    }

    // Measures straight pieces between ten places on each curve, so two curves give 21 lengths,
    // the first being 0. It may be called again for another start.
    void startAt(Vec3 start) {
        _start = start;
        _lengths.assign(1, 0);
        Vec3 last = start;
        for (std::size_t step = 1; step <= _points.size() / 3 * Steps; ++step) {
            const Vec3 next = at(static_cast<float>(step) / Steps);
            _lengths.push_back(_lengths.back() + (next - last).length());
            last = next;
        }
    }

    Vec3 atShare(float share) const {
        const float length = share * _lengths.back();
        // The last length is left out of the search, so `above` points to an element even for a
        // share past 1. If the lengths begin with 0, 2, 6 and 3 is sought, `step` is 1 and a
        // quarter of the next piece is added: place 0.125.
        const auto above = std::upper_bound(_lengths.begin() + 1, _lengths.end() - 1, length);
        const std::size_t step = above - _lengths.begin() - 1;
        const float width = *above - _lengths[step];
        return at((step + (width > 0 ? (length - _lengths[step]) / width : 1)) / Steps);
    }

private:
    static constexpr int Steps = 10;  // for each curve, to measure it

    /// `place` counts curves. Before the first and after the last one it runs on along them.
    Vec3 at(float place) const {
        // The curve is kept in range but `t` is not: with two curves, place 2.1 gives curve 1 and
        // a `t` of 1.1, a point beyond its end.
        const std::size_t curve = std::min<std::size_t>(std::max(place, 0.f), _points.size() / 3 - 1);
        const float t = place - curve, u = 1 - t;
        const Vec3 start = curve ? _points[curve * 3 - 3] : _start;
        const Vec3* given = &_points[curve * 3];
        return start * (u * u * u) + given[1] * (3 * u * u * t) + given[2] * (3 * u * t * t) + given[0] * (t * t * t);
    }

    std::vector<Vec3> _points;
    Vec3 _start;
    std::vector<float> _lengths;  // up to each step
};

}  // namespace

AnyTween::AnyTween(TweenTarget target, const Vec4& to) : Motion(std::make_unique<TweenNode>(std::move(target), to)) {}
// There is no object and no getter, so the start has to be given here, and the motion cannot end
// by losing its target.
AnyTween::AnyTween(const Vec4& from, const Vec4& to, std::function<void(const Vec4&)> set)
    : AnyTween(TweenTarget{nullptr, nullptr, std::move(set)}, to) {
    tweenOf(_node).startAt(from);
}
void AnyTween::setSeconds(float seconds) {
    tweenOf(_node).seconds = seconds;
}
void AnyTween::setStart(const Vec4& start) {
    tweenOf(_node).startAt(start);
    _node->applyStart();
}
void AnyTween::setRelative() {
    tweenOf(_node).relative = true;
}

namespace {
// `V` picks the getter and the overload of `set`. Both lambdas keep their own copy of the name, as
// they outlive this call.
template <class V>
Tween<V> property(const Ref<Material>& material, std::string name, V (Material::*get)(std::string_view) const, V to) {
    return tween(
        material, [name, get](Material& m) { return (m.*get)(name); },
        [name](Material& m, V value) { m.set(name, value); }, to);
}
}  // namespace

Tween<float> tween(const Ref<Material>& material, std::string name, float to) {
    return property(material, std::move(name), &Material::number, to);
}
Tween<Vec4> tween(const Ref<Material>& material, std::string name, Vec4 to) {
    return property(material, std::move(name), &Material::vector, to);
}
Tween<Color> tween(const Ref<Material>& material, std::string name, Color to) {
    return property(material, std::move(name), &Material::color, to);
}

Tween<float> fade(CanvasGroup* target, float alpha) {
    return tween(target, &CanvasGroup::alpha, &CanvasGroup::setAlpha, alpha);
}
Tween<float> fade(Graphic* target, float alpha) {
    return tween(target, &Graphic::alpha, &Graphic::setAlpha, alpha);
}
Tween<Color> tint(Graphic* target, Color color) {
    return tween(target, &Graphic::color, &Graphic::setColor, color);
}

Tween<Vec3> scale(OnScreen target, Vec3 to) {
    return tween<RectTransform>(target, &RectTransform::scale, [](RectTransform& r, Vec3 v) { r.setScale(v); }, to);
}
Tween<Vec3> scale(OnScreen target, float to) {
    return scale(target, Vec3(to, to, to));
}
// Reads the other axes at each step, so that another tween may change them at the same time;
// `moveX`, `moveY` and `moveInWorld` do likewise.
Tween<float> scaleY(OnScreen target, float to) {
    return tween<RectTransform>(
        target, [](RectTransform& r) { return r.scale().y; },
        [](RectTransform& r, float y) { r.setScale(Vec3(r.scale().x, y, r.scale().z)); }, to);
}

Tween<Vec2> move(OnScreen target, Vec2 to) {
    return tween<RectTransform>(target, &RectTransform::anchoredPosition, &RectTransform::setAnchoredPosition, to);
}
Tween<float> moveX(OnScreen target, float to) {
    return tween<RectTransform>(
        target, [](RectTransform& r) { return r.anchoredPosition().x; },
        [](RectTransform& r, float x) { r.setAnchoredPosition({x, r.anchoredPosition().y}); }, to);
}
Tween<float> moveY(OnScreen target, float to) {
    return tween<RectTransform>(
        target, [](RectTransform& r) { return r.anchoredPosition().y; },
        [](RectTransform& r, float y) { r.setAnchoredPosition({r.anchoredPosition().x, y}); }, to);
}
Tween<Vec2> moveInWorld(OnScreen target, Vec2 to) {
    return tween<RectTransform>(
        target, [](RectTransform& r) { return r.position().xy(); },
        [](RectTransform& r, Vec2 v) { r.setPosition(Vec3(v, r.position().z)); }, to);
}
Tween<float> moveAlong(OnScreen target, std::vector<Vec3> curves, bool inWorld) {
    const auto path = std::make_shared<Path>(std::move(curves));
    const auto start = [path, inWorld](RectTransform& r) {
        path->startAt(inWorld ? r.position() : r.localPosition());
        return 0.f;
    };
    // Measured at once as well: with a given start the getter is not called, and `atShare` would
    // find no lengths. When the getter does run, it measures again from where the target is then.
    start(*target);
    return tween<RectTransform>(
        target, start,
        [path, inWorld](RectTransform& r, float share) {
            inWorld ? r.setPosition(path->atShare(share)) : r.setLocalPosition(path->atShare(share));
        },
        1.f);
}

Tween<Vec2> resize(OnScreen target, Vec2 to) {
    return tween<RectTransform>(target, &RectTransform::sizeDelta, &RectTransform::setSizeDelta, to);
}
Tween<Vec4> moveAnchors(OnScreen target, Vec2 min, Vec2 max) {
    return tween<RectTransform>(
        target,
        [](RectTransform& r) { return Vec4{r.anchorMin().x, r.anchorMin().y, r.anchorMax().x, r.anchorMax().y}; },
        [](RectTransform& r, Vec4 v) { r.setAnchors({v.x, v.y}, {v.z, v.w}); }, Vec4{min.x, min.y, max.x, max.y});
}

Tween<Vec2> scroll(const Ref<ScrollView>& view, Vec2 to) {
    return tween(view, [](ScrollView& v) { return v.normalizedPosition(); }, &ScrollView::setNormalizedPosition, to);
}
Tween<float> scrollY(const Ref<ScrollView>& view, float to) {
    return tween(view, &ScrollView::verticalNormalizedPosition, &ScrollView::setVerticalNormalizedPosition, to);
}

namespace {
void setAngle(RectTransform& rect, float z) {
    rect.setRotation(Vec3(rect.rotation().x, rect.rotation().y, z));
}
/// The same angle, counted so that it lies within half a turn of the end.
float near(float end, float angle) {
    // For an end of 10 and an angle of 350, the remainder of 340 is -20, which gives -10: a turn
    // of 20 degrees instead of 340 the other way.
    return end + std::remainder(angle - end, 360.f);
}
}  // namespace

Tween<float> rotate(OnScreen target, float to) {
    return tween<RectTransform>(target, [](RectTransform& r) { return r.rotation().z; }, setAngle, to);
}
// Recounts the start and leaves the end as given; a start set beforehand skips the getter and is
// not recounted.
Tween<float> rotateNearest(OnScreen target, float to) {
    const auto get = [to](RectTransform& r) { return near(to, r.rotation().z); };
    return tween<RectTransform>(target, get, setAngle, to);
}
Tween<float> rotateInWorld(OnScreen target, float to) {
    return tween<RectTransform>(target, &RectTransform::worldRotation, &RectTransform::setWorldRotation, to);
}
Tween<float> rotateNearestInWorld(OnScreen target, float to) {
    const auto get = [to](RectTransform& r) { return near(to, r.worldRotation()); };
    return tween<RectTransform>(target, get, &RectTransform::setWorldRotation, to);
}

}  // namespace engine
