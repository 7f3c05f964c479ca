#include "Aim.h"

#include <algorithm>
#include <array>

namespace quillora::tools {
namespace {

constexpr double easy = 0.27, usual = 0.14, hard = 0.04;  // shares of given letters

constexpr std::array<Aim, 10> rhythm = {{
    {7, 9, 0.1, easy, 2},
    {7, 9, 0.5, usual, 1},
    {7, 8, 0.5, usual, 0},
    {8, 9, 0.6, usual, 1},
    {7, 9, 1.0, hard, 0},
    {7, 9, 0.1, easy, 2},
    {7, 8, 0.5, usual, 1},
    {7, 9, 0.6, usual, 0},
    {7, 9, 0.6, usual, 1},
    {8, 10, 1.0, hard, 0},
}};

constexpr std::size_t firstSteps = 5;     // levels that are all easy ones
constexpr std::size_t firstLevels = 10;   // that are short and pictured
constexpr std::size_t gentleLevels = 20;  // without a hard clue
constexpr std::size_t easing = 40;        // levels until the words are as hard as they get

}  // namespace

Aim AimOf(std::size_t place) {
    Aim aim = AimInPool(place);
    aim.hardness *= std::min(1., static_cast<double>(place) / easing);
    if (place < firstSteps) aim.given = easy;
    if (place < gentleLevels) aim.hardest = 2;
    if (place < firstLevels) return {7, 9, aim.hardness, aim.given, 2, aim.hardest};
    return aim;
}

Aim AimInPool(std::size_t place) {
    return rhythm[place % rhythm.size()];
}

}  // namespace quillora::tools
