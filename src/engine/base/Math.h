/*
 * Plain value types for vectors, rectangles and colours, with the arithmetic on them. They own
 * nothing and can be copied freely. Rect builds on Vec2, and a Vec2 turns into a Vec3 without a
 * cast. Color holds float channels for calculation and Color32 the same in four bytes; each
 * converts to the other implicitly, with clamping and rounding on the way to bytes.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
    // Multiplies x by x and y by y, which scales each axis on its own; it is not a dot product.
    friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Vec2 operator*(float s, Vec2 a) { return a * s; }
    friend constexpr Vec2 operator/(Vec2 a, float s) { return {a.x / s, a.y / s}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    constexpr Vec2& operator*=(float s) { return *this = *this * s; }
    friend constexpr bool operator==(Vec2, Vec2) = default;

    float length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Lets a Vec2 stand where a Vec3 is wanted: adding Vec2 {1, 2} to Vec3 {0, 0, 5} gives {1, 2,
    // 5}.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 xy() const { return {x, y}; }

    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend constexpr bool operator==(Vec3, Vec3) = default;

    float length() const { return std::sqrt(x * x + y * y + z * z); }
};

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;

    friend constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
    friend constexpr Vec4 operator-(Vec4 a, Vec4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
    friend constexpr Vec4 operator*(Vec4 a, float s) { return {a.x * s, a.y * s, a.z * s, a.w * s}; }
    friend constexpr bool operator==(Vec4, Vec4) = default;
};

struct Vec2i {
    int x = 0, y = 0;
    friend constexpr bool operator==(Vec2i, Vec2i) = default;
};

/// Left, right, top, bottom, measured inwards.
struct Insets {
    float left = 0, right = 0, top = 0, bottom = 0;
    friend constexpr bool operator==(Insets, Insets) = default;
};

/// Lower-left corner and size; y grows upwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float xMin() const { return x; }
    constexpr float yMin() const { return y; }
    constexpr float xMax() const { return x + width; }
    constexpr float yMax() const { return y + height; }
    constexpr Vec2 min() const { return {x, y}; }
    constexpr Vec2 max() const { return {x + width, y + height}; }
    constexpr Vec2 size() const { return {width, height}; }
    constexpr Vec2 center() const { return {x + width * 0.5f, y + height * 0.5f}; }
    /// The lower and left edges belong to the rectangle, the upper and right ones do not.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x < xMax() && p.y >= y && p.y < yMax(); }
    // Strict on every side, so rectangles that merely touch don't overlap: one from 0 to 10 and
    // one that starts at 10 fail on 10 < 10.
    constexpr bool overlaps(Rect o) const { return o.x < xMax() && x < o.xMax() && o.y < yMax() && y < o.yMax(); }
    // Expects min to be the lower-left corner. Swapped corners give a negative size, and then
    // contains() is false for every point.
    static constexpr Rect between(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

/// Channels from 0 to 1, not premultiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Tints channel by channel, alpha included; white leaves the other colour as it is.
    friend constexpr Color operator*(Color p, Color q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
    friend constexpr bool operator==(Color, Color) = default;

    static constexpr Color white() { return {}; }
    static constexpr Color black() { return {0, 0, 0, 1}; }
    // The invisible channels are black, so a blend from here to white passes through
    // half-transparent grey. To fade a colour in without that, start from its own withAlpha(0).
    static constexpr Color clear() { return {0, 0, 0, 0}; }
};

struct Color32 {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Color32() = default;
    constexpr Color32(std::uint8_t r, std::uint8_t g, std::uint8_t b, std::uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    /// Nearest step of each channel; exact halves go to the even one.
    Color32(Color c) : r(channel(c.r)), g(channel(c.g)), b(channel(c.b)), a(channel(c.a)) {}
    // Divides by 255, not 256, so that a full byte gives exactly 1.
    operator Color() const { return {r / 255.f, g / 255.f, b / 255.f, a / 255.f}; }
    friend constexpr bool operator==(Color32, Color32) = default;

private:
    // Clamps first, because a float outside the range of a byte has no defined conversion. 0.5
    // becomes 127.5 and then, in the default rounding mode, 128.
    static std::uint8_t channel(float v) {
        return static_cast<std::uint8_t>(std::nearbyint(std::clamp(v, 0.f, 1.f) * 255.f));
    }
};

inline constexpr float Pi = 3.14159265358979f;
constexpr float radians(float degrees) {
    return degrees * (Pi / 180.f);
}
constexpr float degrees(float radians) {
    return radians * (180.f / Pi);
}

// t isn't clamped: lerp(10.f, 20.f, 1.5f) gives 25. Rounding can keep t = 1 from hitting b exactly
// when a is far larger.
template <class T>
constexpr T lerp(T a, T b, float t) {
    return a + (b - a) * t;
}
// Color has no + or - for the template above to use, so each channel is blended by itself.
constexpr Color lerp(Color a, Color b, float t) {
    return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

/// Equal but for rounding: within a millionth of the larger value.
inline bool nearlyEqual(float a, float b) {
    // The strict < needs the tiny floor, or 0 would not equal 0. The tolerance shrinks with the
    // values: 0 and 1e-7 differ, while 1000 and 1000.0005 are equal at a tolerance of about 0.001.
    return std::fabs(b - a) < std::max(1e-6f * std::max(std::fabs(a), std::fabs(b)), 1.1e-44f);
}

}  // namespace engine
