#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"

namespace quillora::core {

/// A texture file in the PVR container format, version 3. The header is read as it stands; whether the file is one, and
/// in this machine's byte order, is for the caller to ask.
class PVRImage {
public:
    /// The format's own numbering.
    // clang-format off
    enum class PixelFormat : std::uint32_t {
        PVRTC_2bpp_RGB, PVRTC_2bpp_RGBA, PVRTC_4bpp_RGB, PVRTC_4bpp_RGBA, PVRTCII_2bpp, PVRTCII_4bpp, ETC1, DXT1, DXT2,
        DXT3, DXT4, DXT5, BC4, BC5, BC6, BC7, UYVY, YUY2, BW1bpp, R9G9B9E5_Shared_Exponent, RGBG8888, GRGB8888, ETC2_RGB,
        ETC2_RGBA, ETC2_RGB_A1, EAC_R11, EAC_RG11, ASTC_4x4, ASTC_5x4, ASTC_5x5, ASTC_6x5, ASTC_6x6, ASTC_8x5, ASTC_8x6,
        ASTC_8x8, ASTC_10x5, ASTC_10x6, ASTC_10x8, ASTC_10x10, ASTC_12x10, ASTC_12x12, ASTC_3x3x3, ASTC_4x3x3,
        ASTC_4x4x3, ASTC_4x4x4, ASTC_5x4x4, ASTC_5x5x4, ASTC_5x5x5, ASTC_6x5x5, ASTC_6x6x5, ASTC_6x6x6
    };
    // clang-format on
    enum class ChannelType : std::uint32_t {
        UByte_Norm,
        SByte_Norm,
        UByte,
        SByte,
        UShort_Norm,
        Short_Norm,
        UShort,
        Short,
        UInt_Norm,
        Int_Norm,
        UInt,
        Int,
        Float
    };
    enum class TextureFlags : std::uint32_t { No_Flag = 0, Pre_Multiplied = 2 };

    struct PVRHeader {
        std::uint32_t Version = 0;
        TextureFlags Flags{};
        std::uint64_t PixelFormat = 0;  ///< the upper half describes unpacked channels
        std::uint32_t ColorSpace = 0;
        PVRImage::ChannelType ChannelType{};
        std::uint32_t Height = 0, Width = 0, Depth = 0, NumSurfaces = 0, NumFaces = 0, MipMapCount = 0,
                      MetaDataSize = 0;
    };

    PVRImage() = default;
    /// Throws when the bytes hold no whole header.
    explicit PVRImage(std::vector<std::uint8_t> rawData);

    const PVRHeader& RawHeaderData() const { return _header; }
    bool IsValid() const { return EndianMatch() || _header.Version == 0x50565203; }
    bool EndianMatch() const { return _header.Version == 0x03525650; }
    PixelFormat pixelFormat() const { return static_cast<PixelFormat>(_header.PixelFormat & 0xFFFFFFFF); }
    /// It makes no difference to the picture: colours are mixed as they are stored.
    bool isLinear() const { return _header.ColorSpace == 0; }

    static constexpr std::size_t MetaDataOffset = 52;
    std::size_t TextureDataOffset() const { return MetaDataOffset + _header.MetaDataSize; }
    // Both throw when the header promises more than the file holds.
    std::span<const std::uint8_t> GetMetaData() const;
    std::span<const std::uint8_t> GetTextureData() const;

    bool IsValidTextureFormat() const;
    /// How the graphics card reads it; none for YUY2, which is unpacked here. Throws "Unsupported PixelFormat! ..." for
    /// a format that isn't valid.
    std::optional<engine::Texture::Packing> GetTextureFormat() const;
    /// Throws as `GetTextureFormat` does, and when the file is damaged.
    std::unique_ptr<engine::Texture> LoadIntoTexture(
        engine::Texture::Filter filter = engine::Texture::Filter::Linear) const;
    /// Into one that is there and is large enough.
    void LoadIntoTexture(engine::Texture& texture) const;

private:
    std::vector<std::uint8_t> _rawData;
    PVRHeader _header;
};
ENUM_NAMES(PVRImage::PixelFormat, PVRTC_2bpp_RGB, PVRTC_2bpp_RGBA, PVRTC_4bpp_RGB, PVRTC_4bpp_RGBA, PVRTCII_2bpp,
           PVRTCII_4bpp, ETC1, DXT1, DXT2, DXT3, DXT4, DXT5, BC4, BC5, BC6, BC7, UYVY, YUY2, BW1bpp,
           R9G9B9E5_Shared_Exponent, RGBG8888, GRGB8888, ETC2_RGB, ETC2_RGBA, ETC2_RGB_A1, EAC_R11, EAC_RG11, ASTC_4x4,
           ASTC_5x4, ASTC_5x5, ASTC_6x5, ASTC_6x6, ASTC_8x5, ASTC_8x6, ASTC_8x8, ASTC_10x5, ASTC_10x6, ASTC_10x8,
           ASTC_10x10, ASTC_12x10, ASTC_12x12, ASTC_3x3x3, ASTC_4x3x3, ASTC_4x4x3, ASTC_4x4x4, ASTC_5x4x4, ASTC_5x5x4,
           ASTC_5x5x5, ASTC_6x5x5, ASTC_6x6x5, ASTC_6x6x6)

}  // namespace quillora::core
