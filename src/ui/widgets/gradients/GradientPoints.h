#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace quillora::widgets {

/// A stop of a gradient, which begins at 0 and ends at 1.
struct NimboGradientPoint {
    float Position = 0;
    engine::Color Color = engine::Color::clear();

    static int Compare(const NimboGradientPoint& p1, const NimboGradientPoint& p2) {
        return (p1.Position > p2.Position) - (p1.Position < p2.Position);
    }

    REFLECT(NimboGradientPoint, (), Position, Color)
};

/// One that names a colour of the theme.
struct NimboThemedGradientPoint {
    float Position = 0;
    std::string ColorKey;

    REFLECT(NimboThemedGradientPoint, (), Position, ColorKey)
};

using GradientPoints = std::vector<NimboGradientPoint>;
using ThemedGradientPoints = std::vector<NimboThemedGradientPoint>;

}  // namespace quillora::widgets
