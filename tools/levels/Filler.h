#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "Layout.h"
#include "Random.h"
#include "Words.h"

namespace quillora::tools {

/// A word that may be used.
struct Offer {
    static constexpr int mostWeight = 16;

    int answer;  ///< its position in the words
    int weight;  ///< how much it is wanted, from 1
    bool hasHalfCellClue, hasPicture;
};

/// What one run has to hold.
struct Wish {
    std::optional<int> answer, anyBut;
    bool picture = false;
};

/// Puts words into layouts.
class Filler {
public:
    /// The offers come in the order of their words.
    Filler(const Words& words, std::span<const Offer> offers);

    /// The answer for each of the layout's runs, none twice. Every letter tried costs one of the `steps`; there is no
    /// result when they run out.
    std::optional<std::vector<int>> fill(const Layout& layout, std::span<const Wish> wishes, int& steps,
                                         Random& random) const;

    /// How many words of that length have a picture.
    int pictures(std::size_t length) const;

private:
    friend class FillSearch;

    /// The words of one length. Sets of them have a bit for each, in their order.
    struct Length {
        std::vector<Offer> offers;
        std::size_t blocks = 0;             ///< of 64 words
        std::vector<std::uint64_t> with;    ///< one set for each position and letter
        std::vector<std::uint8_t> letters;  ///< of one word after the other, as places in the alphabet

        static constexpr std::size_t alphabet = 32;
        const std::uint64_t* having(std::size_t position, std::size_t letter) const {
            return &with[(position * alphabet + letter) * blocks];
        }
    };
    std::array<Length, longestWord + 1> _lengths;
};

}  // namespace quillora::tools
