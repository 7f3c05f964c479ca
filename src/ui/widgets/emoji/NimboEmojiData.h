#pragma once

#include <string>

#include "engine/base/Math.h"

namespace quillora::widgets {

/// One reaction: a face and what it says.
struct NimboEmojiData {
    int EmojiId = 0;
    bool IsArabic = false;
    std::string Text;
    std::string SubText;         ///< empty for no second bubble
    engine::Vec2 EmojiAreaSize;  ///< its width limits the bubbles, its height perhaps the element
    bool ShowParticles = false;
    bool FitEmojiHeightInAreaSize = false;
    bool NeedArabicFix = false;  ///< the texts haven't been shaped yet
};

}  // namespace quillora::widgets
