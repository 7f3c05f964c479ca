#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/Math.h"
#include "engine/motion/Motion.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace engine {

class CanvasGroup;
class Graphic;
class Material;
class ScrollView;

// A tween keeps its values as up to four numbers, each on its own way from start to end.
inline Vec4 toNumbers(float v) {
    return {v, 0, 0, 0};
}
inline Vec4 toNumbers(Vec2 v) {
    return {v.x, v.y, 0, 0};
}
inline Vec4 toNumbers(Vec3 v) {
    return {v.x, v.y, v.z, 0};
}
inline Vec4 toNumbers(Vec4 v) {
    return v;
}
inline Vec4 toNumbers(Color c) {
    return {c.r, c.g, c.b, c.a};
}
template <class V>
V fromNumbers(const Vec4& v) {
    if constexpr (std::is_same_v<V, float>)
        return v.x;
    else if constexpr (std::is_same_v<V, Vec2>)
        return {v.x, v.y};
    else if constexpr (std::is_same_v<V, Vec3>)
        return {v.x, v.y, v.z};
    else
        return {v.x, v.y, v.z, v.w};
}

/// What a tween changes.
struct TweenTarget {
    Ref<const Tracked> object;
    std::function<Vec4()> get;
    std::function<void(const Vec4&)> set;
};

class AnyTween : public Motion {
protected:
    /// Of a target; or of plain numbers, which have a start instead.
    AnyTween(TweenTarget target, const Vec4& to);
    AnyTween(const Vec4& from, const Vec4& to, std::function<void(const Vec4&)> set);
    void setSeconds(float seconds);
    void setStart(const Vec4& start);
    void setRelative();
};

/// Takes something from one value to another. It reads the value it starts from when it starts, and it ends silently
/// when its target is destroyed.
template <class V>
class [[nodiscard]] Tween : public MotionOptions<Tween<V>, AnyTween> {
public:
    Tween(TweenTarget target, V to) : Tween::MotionOptions(std::move(target), toNumbers(to)) {}
    Tween(V from, V to, std::function<void(const Vec4&)> set)
        : Tween::MotionOptions(toNumbers(from), toNumbers(to), std::move(set)) {}

    Tween&& over(float seconds) { return this->setSeconds(seconds), this->self(); }
    /// Starts here, and takes the target there in this call.
    Tween&& from(V start) { return this->setStart(toNumbers(start)), this->self(); }
    Tween&& from(float all)
        requires std::is_same_v<V, Vec3>
    {
        return from(Vec3(all, all, all));
    }
    /// The value it was given is the way to go and not its end.
    Tween&& relative() { return this->setRelative(), this->self(); }
};

/// Any numbers: `tween(0.f, 1.f, [this](float progress) { ... }).over(0.3f)`.
template <class V, class F>
    requires std::is_invocable_v<F&, V>
Tween<V> tween(V from, std::type_identity_t<V> to, F set) {
    return Tween<V>(from, to, [set = std::move(set)](const Vec4& v) mutable { set(fromNumbers<V>(v)); });
}

/// Any property: `tween(_list, &ScrollView::position, &ScrollView::setPosition, Vec2{0, 1})`.
template <class T, class Get, class Set, class V>
Tween<V> tween(const Ref<T>& target, Get get, Set set, V to) {
    T* object = &*target;
    return Tween<V>({target, [object, get] { return toNumbers(std::invoke(get, *object)); },
                     [object, set](const Vec4& v) { std::invoke(set, *object, fromNumbers<V>(v)); }},
                    to);
}
template <class T, class Get, class Set, class V>
Tween<V> tween(T* target, Get get, Set set, V to) {
    return tween(Ref<T>(target), std::move(get), std::move(set), to);
}

/// A material's property, such as "_Color1".
Tween<float> tween(const Ref<Material>& material, std::string property, float to);
Tween<Vec4> tween(const Ref<Material>& material, std::string property, Vec4 to);
Tween<Color> tween(const Ref<Material>& material, std::string property, Color to);

/// Anything with a rectangle: an object, a component of one, or a Ref to either.
class OnScreen {
public:
    template <class T>
    OnScreen(const Ref<T>& target) : _rect(&target->rect()) {}
    template <class T>
    OnScreen(T* target) : OnScreen(Ref<T>(target)) {}
    template <class T>
        requires requires(const T& target) { target.rect(); }
    OnScreen(const T& target) : _rect(&target.rect()) {}

    operator RectTransform*() const { return _rect; }

private:
    RectTransform* _rect;
};

Tween<float> fade(CanvasGroup* target, float alpha);
Tween<float> fade(Graphic* target, float alpha);
template <class T>
Tween<float> fade(const Ref<T>& target, float alpha) {
    return fade(&*target, alpha);
}
Tween<Color> tint(Graphic* target, Color color);
template <class T>
Tween<Color> tint(const Ref<T>& target, Color color) {
    return tint(&*target, color);
}

Tween<Vec3> scale(OnScreen target, Vec3 to);
Tween<Vec3> scale(OnScreen target, float to);
Tween<float> scaleY(OnScreen target, float to);

/// The anchored position.
Tween<Vec2> move(OnScreen target, Vec2 to);
Tween<float> moveX(OnScreen target, float to);
Tween<float> moveY(OnScreen target, float to);
Tween<Vec2> moveInWorld(OnScreen target, Vec2 to);
/// From where it is, at an even pace along cubic Bézier curves, each given by three points: its end, the control point
/// next to its start, the control point next to its end. In the world, or in the parent's coordinates.
Tween<float> moveAlong(OnScreen target, std::vector<Vec3> curves, bool inWorld = true);

/// The size delta, which is the size when the anchors are one point.
Tween<Vec2> resize(OnScreen target, Vec2 to);
Tween<Vec4> moveAnchors(OnScreen target, Vec2 min, Vec2 max);

/// The normalized position: 0 at the left and at the bottom, 1 at the right and at the top.
Tween<Vec2> scroll(const Ref<ScrollView>& view, Vec2 to);
Tween<float> scrollY(const Ref<ScrollView>& view, float to);

/// Degrees about the axis that faces the viewer, counted literally: from 10 to 370 is a whole turn.
Tween<float> rotate(OnScreen target, float to);
/// The same by the nearest way: from 10 to 370 nothing moves.
Tween<float> rotateNearest(OnScreen target, float to);
/// The same two for the angle on the screen, whatever the parents do meanwhile.
Tween<float> rotateInWorld(OnScreen target, float to);
Tween<float> rotateNearestInWorld(OnScreen target, float to);

}  // namespace engine
