#pragma once

#include <algorithm>
#include <string_view>

#include "core/extensions/Collections.h"
#include "core/extensions/Geometry.h"
#include "engine/app/Application.h"
#include "engine/draw/Graphic.h"
#include "game/model/level/GridPosition.h"

namespace quillora::shell {

using extensions::EqualsXY;

// A vector with another coordinate.
constexpr engine::Vec2 SetX(engine::Vec2 v, float x) {
    return {x, v.y};
}
constexpr engine::Vec2 SetY(engine::Vec2 v, float y) {
    return {v.x, y};
}
constexpr engine::Vec2 AddX(engine::Vec2 v, float d) {
    return {v.x + d, v.y};
}
constexpr engine::Vec2 AddY(engine::Vec2 v, float d) {
    return {v.x, v.y + d};
}
constexpr engine::Vec3 SetX(engine::Vec3 v, float x) {
    return {x, v.y, v.z};
}
constexpr engine::Vec3 SetY(engine::Vec3 v, float y) {
    return {v.x, y, v.z};
}
constexpr engine::Vec3 SetZ(engine::Vec3 v, float z) {
    return {v.x, v.y, z};
}
constexpr engine::Vec3 SetXY(engine::Vec3 v, float x, float y) {
    return {x, y, v.z};
}
constexpr engine::Vec3 ToVector3(engine::Vec2 v) {
    return v;
}
constexpr engine::Vec2 ToVector2(engine::Vec3 v) {
    return v.xy();
}
constexpr game::GridPosition ToGridPosition(engine::Vec2i v) {
    return {v.x, v.y};
}

inline void SetAlpha(engine::Graphic& graphic, float alpha) {
    graphic.setAlpha(alpha);
}
inline void SetAlpha1(engine::Graphic& graphic) {
    graphic.setAlpha(1);
}
inline void SetAlpha0(engine::Graphic& graphic) {
    graphic.setAlpha(0);
}

/// For hands that are written out: an empty place is a dash.
constexpr char16_t ToGameLetter(char16_t letter) {
    return letter == 0 ? u'-' : letter;
}
/// Nothing but white space and empty letters.
bool IsNullOrBlank(std::u16string_view text);
bool IsNullOrBlank(std::string_view text);

template <class Rows, class T>
void Fill(Rows& rows, const T& value) {
    for (auto& row : rows) std::ranges::fill(row, value);
}

/// The element at an index that wraps around at both ends. An empty list gives an empty value, and the index 0.
template <class List>
auto GetLooped(const List& list, int index, int& resultIndex) {
    const int count = static_cast<int>(std::size(list));
    resultIndex = count == 0 ? 0 : (index % count + count) % count;
    return count == 0 ? std::ranges::range_value_t<List>() : list[resultIndex];
}
template <class List>
auto GetLooped(const List& list, int index) {
    return GetLooped(list, index, index);
}

/// The list must not be empty.
template <class List>
auto GetRandomElementAndRemoveFromList(List& list) {
    return extensions::GetRandomElementAndRemove(list, engine::app().random());
}

}  // namespace quillora::shell
