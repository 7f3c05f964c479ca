#pragma once

#include <string>

#include "engine/draw/Texture.h"
#include "engine/motion/Motion.h"

namespace quillora::daily {

struct DailyChallengeUtils {
    /// A picture over the whole of a texture of its own.
    struct OwnedSprite {
        std::unique_ptr<engine::Texture> Texture;
        std::unique_ptr<engine::Sprite> Sprite;
    };

    /// Also for a motion that has ended or was never played.
    static void SafeKill(engine::Playing& motion, bool complete = false) {
        complete ? motion.complete() : motion.stop();
    }

    // None when the bytes are no such picture.
    /// PNG or JPEG.
    static std::unique_ptr<engine::Texture> ToTexture(std::span<const std::byte> bytes);
    static std::unique_ptr<engine::Texture> ToTexturePvr(std::span<const std::byte> bytes,
                                                         engine::Texture::Filter filterMode);
    static OwnedSprite ToSprite(std::span<const std::byte> bytes, bool isPvr, float pixelsPerUnit);
    static OwnedSprite ToSprite(std::unique_ptr<engine::Texture> texture, float pixelsPerUnit);

    /// Fit for a file's name.
    static std::string ToDateTimeStringNormalized(std::string text);
};

}  // namespace quillora::daily
