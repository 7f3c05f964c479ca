#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "Layout.h"
#include "Words.h"

namespace quillora::tools {

/// Puts words into layouts.
class Filler {
public:
    /// `order` holds the answers that may be used, as positions in `words`; those that stand first are tried first.
    Filler(const Words& words, std::span<const int> order);

    /// The answer for each of the layout's runs, none twice; none when the search gives up after so many steps.
    std::optional<std::vector<int>> fill(const Layout& layout, int steps) const;

private:
    friend class FillSearch;

    /// The words of one length. Sets of them have a bit for each, in their order.
    struct Length {
        std::vector<int> answers;
        std::size_t blocks = 0;             ///< of 64 words
        std::vector<std::uint64_t> with;    ///< one set for each position and letter
        std::vector<std::uint8_t> letters;  ///< of one word after the other, as places in the alphabet

        const std::uint64_t* having(std::size_t position, std::size_t letter, std::size_t letters) const {
            return &with[(position * letters + letter) * blocks];
        }
    };
    std::array<Length, longestWord + 1> _lengths;
    std::size_t _letters;
};

}  // namespace quillora::tools
