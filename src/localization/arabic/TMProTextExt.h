#pragma once

#include "engine/text/Label.h"
#include "localization/arabic/ArabicTaggedString.h"

namespace quillora::localization {

/// A label breaks a text in visual order from its left end, so that it would be read from the bottom up. These turn the
/// lines of each paragraph round; they answer whether there was more than one.
struct TMProTextExt {
    /// An empty text is the label's own.
    static bool FixArabicLines(engine::Label& label, bool isFixArabic, const std::string& text = {});
    static bool FixArabicLinesTagged(engine::Label& label, ArabicTaggedString& taggedString);
};

struct ArabicTmpTextHelper {
    /// Left becomes right and right becomes left.
    static engine::Label::Alignment InvertHorizontalTextAlignment(engine::Label::Alignment alignment);
};

}  // namespace quillora::localization
