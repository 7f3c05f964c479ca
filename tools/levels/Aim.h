#pragma once

#include <cstddef>

namespace quillora::tools {

/// What a level should be like.
struct Aim {
    int width, height;  ///< it gets smaller when no words fit
    double hardness;    ///< of words and clues: from 0, the easiest there are, to 1
    double given;       ///< the least share of letters that are there from the start
    int pictures;       ///< at least one unless this is 0, and at best so many
    int hardest = 3;    ///< difficulty of a clue; the hardest there is
};

/// From this share of given letters on a level is an easy one, and has most of them where two words cross.
inline constexpr double givenWhenEasy = 0.25;
/// With a hand of five, that is about four turns for each player.
inline constexpr int fewestOpenCells = 27;
inline constexpr int mostPictures = 3;

/// For that place of a main catalog, from 0: of every ten levels two are easy and two are hard. The first have only
/// easy words and many pictures.
Aim AimOf(std::size_t place);
/// The same rhythm for players who know the game.
Aim AimInPool(std::size_t place);

}  // namespace quillora::tools
