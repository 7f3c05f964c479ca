#pragma once

#include <cstdint>

namespace engine {

class ReadScope;
class Value;
template <class T>
struct Reader;

/// How the progress of a motion follows its time. Both go from 0 to 1; on the way the progress may leave that range.
/// Data files name one ("outBack") or give a curve's control points ([0.25, 0.1, 0.25, 1]).
class Ease {
public:
    enum class Curve : std::uint8_t { Linear, Sine, Quad, Cubic, Quart, Circ, Back, Bezier };
    enum class Side : std::uint8_t { In, Out, InOut };

    constexpr Ease() = default;
    constexpr Ease(Curve curve, Side side) : _curve(curve), _side(side) {}

    float operator()(float time) const;

    /// A back ease that goes further beyond its end, or less far.
    constexpr Ease overshoot(float amount) const {
        Ease ease = *this;
        ease._x1 = amount;
        return ease;
    }

private:
    friend constexpr Ease bezier(float x1, float y1, float x2, float y2);
    float in(float time) const;
    float bezierAt(float time) const;

    Curve _curve = Curve::Linear;
    Side _side = Side::In;
    float _x1 = 1.70158f;  // the usual overshoot, a tenth of the way; for Bézier curves the first control point
    float _y1 = 0, _x2 = 0, _y2 = 0;
};

inline constexpr Ease linear;
inline constexpr Ease inSine(Ease::Curve::Sine, Ease::Side::In), outSine(Ease::Curve::Sine, Ease::Side::Out),
    inOutSine(Ease::Curve::Sine, Ease::Side::InOut);
inline constexpr Ease inQuad(Ease::Curve::Quad, Ease::Side::In), outQuad(Ease::Curve::Quad, Ease::Side::Out),
    inOutQuad(Ease::Curve::Quad, Ease::Side::InOut);
inline constexpr Ease inCubic(Ease::Curve::Cubic, Ease::Side::In), outCubic(Ease::Curve::Cubic, Ease::Side::Out),
    inOutCubic(Ease::Curve::Cubic, Ease::Side::InOut);
inline constexpr Ease inQuart(Ease::Curve::Quart, Ease::Side::In), outQuart(Ease::Curve::Quart, Ease::Side::Out),
    inOutQuart(Ease::Curve::Quart, Ease::Side::InOut);
inline constexpr Ease inCirc(Ease::Curve::Circ, Ease::Side::In), outCirc(Ease::Curve::Circ, Ease::Side::Out),
    inOutCirc(Ease::Curve::Circ, Ease::Side::InOut);
inline constexpr Ease inBack(Ease::Curve::Back, Ease::Side::In), outBack(Ease::Curve::Back, Ease::Side::Out),
    inOutBack(Ease::Curve::Back, Ease::Side::InOut);

/// Of every tween that names none.
inline constexpr Ease defaultEase = outQuad;

/// The cubic Bézier curve from (0, 0) to (1, 1) with these control points; x is time, from 0 to 1, y is progress.
constexpr Ease bezier(float x1, float y1, float x2, float y2) {
    Ease ease(Ease::Curve::Bezier, Ease::Side::In);
    ease._x1 = x1;
    ease._y1 = y1;
    ease._x2 = x2;
    ease._y2 = y2;
    return ease;
}

template <>
struct Reader<Ease> {
    static void read(const Value& value, Ease& out, ReadScope& scope);
};

}  // namespace engine
