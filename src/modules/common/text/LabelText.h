#pragma once

#include <string>
#include <string_view>

#include "engine/base/Pattern.h"
#include "engine/text/Label.h"
#include "ui/widgets/common/Texts.h"

// Each `Show...` gives the label the language's font and the text, puts the lines of languages from right to left in
// their order, and answers the text's width on one line and its height at the label's width. So set the width first.
//
//     const float height = ShowTranslated(*_title, "dc_losescreen_title", percent).y;

namespace quillora::modules {

/// The text of a key as it was written, with the values in its places "{0}", "{1:00}" and so on.
template <class... Values>
std::string Translated(std::string_view key, const Values&... values) {
    return engine::fillPattern(widgets::Translate(key), values...);
}

/// For a text whose letters are joined and in visual order already.
engine::Vec2 ShowShaped(engine::Label& label, std::string text);
/// For a text as it was written.
engine::Vec2 ShowWritten(engine::Label& label, std::string_view text);

template <class... Values>
engine::Vec2 ShowTranslated(engine::Label& label, std::string_view key, const Values&... values) {
    return ShowWritten(label, Translated(key, values...));
}

}  // namespace quillora::modules
