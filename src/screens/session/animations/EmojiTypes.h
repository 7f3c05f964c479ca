#pragma once

#include <string_view>

#include "core/log/Tag.h"
#include "engine/base/Reflect.h"

namespace quillora::session {

enum class EmojiType {
    None = -1,
    Wink,
    PartingFace,
    SunGlasses,
    ThumbUp,
    FaceWithCowboyHat,
    FaceWithGlasses,
    StarStruck,
    OpenMouth,
    ThinkingFace,
    WinkAndFingers,
    FaceWithMonocle,
    EmojiCount
};
ENUM_NAMES(EmojiType, None, Wink, PartingFace, SunGlasses, ThumbUp, FaceWithCowboyHat, FaceWithGlasses, StarStruck,
           OpenMouth, ThinkingFace, WinkAndFingers, FaceWithMonocle)

/// The emojis that a skeleton moves.
enum class EmojiArmatureType { None = -1, Fire, Target, ThumbUp, Crown, EmojiCount };
ENUM_NAMES(EmojiArmatureType, None, Fire, Target, ThumbUp, Crown)

/// Under which the emoji settings of its kind list its template.
template <class Type>
constexpr int EmojiIdOf(Type type) {
    return static_cast<int>(type) + 1;
}

struct EmojiConstants {
    static inline const log::Tag Tag{"[Emoji]"};
};

}  // namespace quillora::session
