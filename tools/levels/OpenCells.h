#pragma once

#include <span>

#include "Aim.h"
#include "Level.h"
#include "Random.h"

namespace quillora::tools {

int GivenLetters(const Layout& layout, const Aim& aim);

/// The cells that are left to play. Letters are given where the clues are hardest, spread over the words, and never
/// more than half of one.
std::vector<std::uint8_t> ChooseOpenCells(const Layout& layout, std::span<const Level::Word> words, const Aim& aim,
                                          Random& random);

}  // namespace quillora::tools
