#pragma once

#include <fmt/format.h>

#include <cmath>
#include <cstdint>
#include <stdexcept>
#include <string>

namespace quillora::game {

/// A cell of the grid. The corner cell is never played, so its position also stands for "nowhere".
struct GridPosition {
    std::uint8_t X = 0, Y = 0;  ///< column from the left and row from the top

    static const GridPosition Zero;

    constexpr GridPosition() = default;
    constexpr GridPosition(int x, int y) : X(static_cast<std::uint8_t>(x)), Y(static_cast<std::uint8_t>(y)) {}
    constexpr explicit GridPosition(std::uint16_t encoded) : GridPosition(encoded, encoded >> 8) {}

    /// As levels and saved games store it.
    constexpr std::uint16_t Encoded() const { return static_cast<std::uint16_t>(Y << 8 | X); }
    std::string ToString() const { return fmt::format("(X:{},Y:{})", X, Y); }

    [[noreturn]] void FailOutside() const { throw std::out_of_range(ToString() + " lies outside the grid"); }
    static float Distance(GridPosition a, GridPosition b) {
        const int x = a.X - b.X, y = a.Y - b.Y;
        return std::sqrt(static_cast<float>(x * x + y * y));
    }
    friend constexpr bool operator==(GridPosition, GridPosition) = default;
};
inline constexpr GridPosition GridPosition::Zero{};

}  // namespace quillora::game
