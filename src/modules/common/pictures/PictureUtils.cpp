/*
 * Decodes a file's bytes into a texture and lays a sprite over it; a std::exception from decoding
 * ends as null, so callers test the result instead of catching.
 */
#include "modules/common/pictures/PictureUtils.h"

#include "core/log/VLog.h"
#include "core/pictures/PVRImage.h"

namespace quillora::modules {

std::unique_ptr<engine::Texture> PictureUtils::ToTexture(std::span<const std::byte> bytes) try {
    return engine::Texture::decode(bytes);
} catch (const std::exception&) {
    return nullptr;
}

std::unique_ptr<engine::Texture> PictureUtils::ToTexturePvr(std::span<const std::byte> bytes,
                                                            engine::Texture::Filter filterMode) try {
    const auto* first = reinterpret_cast<const std::uint8_t*>(bytes.data());
    const core::PVRImage image({first, first + bytes.size()});
    // Invalid data gives null without a log entry; only an exception is logged.
    return image.IsValid() ? image.LoadIntoTexture(filterMode) : nullptr;
} catch (const std::exception& e) {
    log::VDebug::LogException(std::runtime_error(std::string("[LiveOpsUtils] ToTexturePvr: ") + e.what()));
    return nullptr;
}

PictureUtils::OwnedSprite PictureUtils::ToSprite(std::span<const std::byte> bytes, bool isPvr, float pixelsPerUnit) {
    return ToSprite(isPvr ? ToTexturePvr(bytes, engine::Texture::Filter::Linear) : ToTexture(bytes), pixelsPerUnit);
}

PictureUtils::OwnedSprite PictureUtils::ToSprite(std::unique_ptr<engine::Texture> texture, float pixelsPerUnit) {
    // A failed decoding arrives here as null and leaves as an empty pair.
    if (!texture) return {};
    const engine::Rect whole{0, 0, static_cast<float>(texture->size().x), static_cast<float>(texture->size().y)};
    // The sprite is made from a bare pointer, before the texture is moved away. OwnedSprite
    // declares it after the texture, so it is destroyed first.
    auto sprite = engine::Sprite::create(texture.get(), whole, {}, pixelsPerUnit);
    return {std::move(texture), std::move(sprite)};
}

}  // namespace quillora::modules
