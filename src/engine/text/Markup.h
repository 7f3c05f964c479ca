#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

/// How a part of a text differs from its label.
struct TextStyle {
    bool ownColor = false;  ///< else the label's, and only the alpha below counts
    Color32 color;
    float size = 1;  ///< a factor on the label's font size
    bool bold = false, italic = false;
};

struct StyledCharacter {
    char32_t code;
    std::uint32_t source;  ///< of its first byte in the text with its tags
    std::uint32_t style;   ///< index
};

/// Takes the tags out of a text: <color=#rrggbb[aa]> and <color=name>, <alpha=#aa>, <size=20> and <size=120%>, <b>,
/// <i>, with </color>, </size>, </b> and </i>. Everything else in angle brackets is text. Absolute sizes are divided by
/// `fontSize`. Without `readsTags` all of it is text.
void readMarkup(std::string_view text, float fontSize, bool readsTags, std::vector<StyledCharacter>& characters,
                std::vector<TextStyle>& styles);

std::string withoutTags(std::string_view text);

}  // namespace engine
