#pragma once

#include "engine/draw/Texture.h"

namespace quillora::modules {

/// Pictures from the bytes of a file. None when they are no such picture.
struct PictureUtils {
    /// A picture over the whole of a texture of its own.
    struct OwnedSprite {
        std::unique_ptr<engine::Texture> Texture;
        std::unique_ptr<engine::Sprite> Sprite;
    };

    /// PNG or JPEG.
    static std::unique_ptr<engine::Texture> ToTexture(std::span<const std::byte> bytes);
    static std::unique_ptr<engine::Texture> ToTexturePvr(std::span<const std::byte> bytes,
                                                         engine::Texture::Filter filterMode);
    static OwnedSprite ToSprite(std::span<const std::byte> bytes, bool isPvr, float pixelsPerUnit);
    static OwnedSprite ToSprite(std::unique_ptr<engine::Texture> texture, float pixelsPerUnit);
};

}  // namespace quillora::modules
