/*
 * Turns the time of a motion into its progress, and reads eases from data. The call operator
 * settles the ends and the side, `in` holds the shape of each curve as it runs at the start, and
 * `bezierAt` solves the curves given by points. The reader takes a string as a side followed by a
 * curve, and anything else as four numbers.
 */
#include "engine/motion/Ease.h"

#include "engine/base/Math.h"
#include "engine/base/ValueType.h"

namespace engine {

float Ease::operator()(float time) const {
    // Times outside the range are held at the ends, which also makes the end exactly 1, free of
    // rounding.
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    switch (_side) {
        case Side::In:
            return in(time);
        case Side::Out:
            // The other sides are the `in` shape turned round. With Quad, Out at 0.25 gives 1 -
            // 0.75 * 0.75 = 0.4375, and InOut at 0.75 gives 1 - 0.25 / 2 = 0.875.
            return 1 - in(1 - time);
        case Side::InOut:
            return time < 0.5f ? in(2 * time) / 2 : 1 - in(2 - 2 * time) / 2;
    }
    return time;
}

float Ease::in(float time) const {
    switch (_curve) {
        case Curve::Linear:
            return time;
        case Curve::Sine:
            return 1 - std::cos(time * Pi / 2);
        case Curve::Quad:
            return time * time;
        case Curve::Cubic:
            return time * time * time;
        case Curve::Quart:
            return time * time * time * time;
        case Curve::Circ:
            return 1 - std::sqrt(1 - time * time);
        case Curve::Back: {
            // Halved for each side, the way beyond the end would look smaller than that of the one-sided eases.
            const float amount = _side == Side::InOut ? _x1 * 1.525f : _x1;
            // Below zero until time reaches amount / (amount + 1), about 0.63 for 1.70158, and 1
            // at the end whatever the amount.
            return time * time * ((amount + 1) * time - amount);
        }
        case Curve::Bezier:
            return bezierAt(time);
    }
    return time;
}

float Ease::bezierAt(float time) const {
    // One coordinate of the curve at parameter s, with the end points 0 and 1 already multiplied
    // in.
    const auto along = [](float p1, float p2, float s) {
        return ((1 + 3 * (p1 - p2)) * s + 3 * (p2 - 2 * p1)) * s * s + 3 * p1 * s;
    };
    // Newton's steps, kept between bounds that close in on the only answer: time never runs back along the curve.
    float low = 0, high = 1, s = time;
    for (int i = 0; i < 24; ++i) {
        const float error = along(_x1, _x2, s) - time;
        if (std::fabs(error) < 1e-6f) break;
        (error > 0 ? high : low) = s;
        const float slope = 3 * ((1 + 3 * (_x1 - _x2)) * s + 2 * (_x2 - 2 * _x1)) * s + 3 * _x1;
        const float next = s - error / slope;
        // A flat slope throws the step out of the bounds, and then the middle is taken. With x1 =
        // 1 and x2 = 0 the slope is 0 at s = 0.5.
        s = next > low && next < high ? next : (low + high) / 2;
    }
    return along(_y1, _y2, s);
}

void Reader<Ease>::read(const Value& value, Ease& out, ReadScope&) {
    if (!value.isString()) {
        float points[4];
        readNumbers(value, points);
        // Within these limits x never falls as s grows, which the bounds in `bezierAt` rely on.
        // The y values are free, so progress may overshoot.
        if (std::min(points[0], points[2]) < 0 || std::max(points[0], points[2]) > 1)
            throw ValueError(value.line(), "the times of a curve's points must lie between 0 and 1");
        out = bezier(points[0], points[1], points[2], points[3]);
        return;
    }
    const std::string_view name = value.asString();
    if (name == "linear") {
        out = linear;
        return;
    }
    static constexpr std::pair<std::string_view, Ease::Side> sides[] = {
        {"inOut", Ease::Side::InOut}, {"in", Ease::Side::In}, {"out", Ease::Side::Out}};
    static constexpr std::pair<std::string_view, Ease::Curve> curves[] = {
        {"Sine", Ease::Curve::Sine},   {"Quad", Ease::Curve::Quad}, {"Cubic", Ease::Curve::Cubic},
        {"Quart", Ease::Curve::Quart}, {"Circ", Ease::Curve::Circ}, {"Back", Ease::Curve::Back}};
    // The rest of the name must be a whole curve: "inOutQuad" also starts with "in", but "OutQuad"
    // is no curve, so the order of the sides does not matter.
    for (const auto& [sideName, side] : sides)
        for (const auto& [curveName, curve] : curves)
            if (name.starts_with(sideName) && name.substr(sideName.size()) == curveName) {
                out = Ease(curve, side);
                return;
            }
    throw ValueError(value.line(), "there is no ease \"" + value.asString() + "\"");
}

}  // namespace engine
