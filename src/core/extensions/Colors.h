#pragma once

#include <string>

#include "engine/base/Math.h"

namespace quillora::extensions {

using engine::Color;

constexpr Color SetR(Color color, float r) {
    return {r, color.g, color.b, color.a};
}
constexpr Color SetG(Color color, float g) {
    return {color.r, g, color.b, color.a};
}
constexpr Color SetB(Color color, float b) {
    return {color.r, color.g, b, color.a};
}
constexpr Color SetA(Color color, float a) {
    return color.withAlpha(a);
}
/// Keeps the alpha.
constexpr Color SetRGB(Color color, Color other) {
    return other.withAlpha(color.a);
}
constexpr Color MultiplayRGB(Color color, float coef) {
    return {color.r * coef, color.g * coef, color.b * coef, color.a};
}

/// "#FF8000". Channels are not clamped: one above 1 may take more than two digits.
std::string ToStringHexRGB(Color color);
std::string ToStringHexRGBA(Color color);

/// Wraps a text in the tags of the rich-text labels.
std::string ToStringColorize(const std::string& text, engine::Color32 color);
std::string ToStringSized(const std::string& text, float size);

}  // namespace quillora::extensions
