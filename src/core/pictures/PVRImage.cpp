/*
 * Reads the header of a PVR texture file and turns the data behind the metadata into an engine
 * texture. The constructor copies the header field by field and checks nothing but the length;
 * format, byte order, size and offsets are tested when a picture is asked for. Compressed formats
 * go to the engine with their packing, while YUY2 is converted to RGBA here.
 */
#include "core/pictures/PVRImage.h"

#include <stdexcept>

namespace quillora::core {

namespace {

using Format = PVRImage::PixelFormat;
using Packing = engine::Texture::Packing;

// None for YUY2 as well as for formats that can't be loaded, so callers must tell the two apart.
std::optional<Packing> packingOf(Format format) {
    switch (format) {
        case Format::PVRTC_2bpp_RGB:
            return Packing::Pvrtc2Rgb;
        case Format::PVRTC_2bpp_RGBA:
            return Packing::Pvrtc2Rgba;
        case Format::PVRTC_4bpp_RGB:
            return Packing::Pvrtc4Rgb;
        case Format::PVRTC_4bpp_RGBA:
            return Packing::Pvrtc4Rgba;
        case Format::ETC1:
            return Packing::Etc1;
        case Format::DXT1:
            return Packing::Dxt1;
        case Format::DXT5:
            return Packing::Dxt5;
        case Format::BC4:
            return Packing::Bc4;
        case Format::BC5:
            return Packing::Bc5;
        case Format::BC7:
            return Packing::Bc7;
        case Format::ETC2_RGB:
            return Packing::Etc2Rgb;
        case Format::ETC2_RGBA:
            return Packing::Etc2Rgba;
        case Format::ETC2_RGB_A1:
            return Packing::Etc2RgbA1;
        case Format::ASTC_4x4:
            return Packing::Astc4x4;
        case Format::ASTC_5x5:
            return Packing::Astc5x5;
        case Format::ASTC_6x6:
            return Packing::Astc6x6;
        case Format::ASTC_8x8:
            return Packing::Astc8x8;
        case Format::ASTC_10x10:
            return Packing::Astc10x10;
        case Format::ASTC_12x12:
            return Packing::Astc12x12;
        default:
            return std::nullopt;
    }
}

/// No graphics card reads this one. Four bytes are two pixels: each has its own brightness, and they share their
/// colour.
std::unique_ptr<engine::Texture> FromYuy2(engine::Vec2i size, std::span<const std::uint8_t> data,
                                          engine::Texture::Filter filter) {
    // An odd width still fills a whole last pair: 5 pixels take 3 pairs, 12 bytes.
    const std::size_t rowLength = std::size_t(size.x + 1) / 2 * 4;
    if (data.size() < rowLength * size.y) throw std::runtime_error("The texture file is cut short");
    std::vector<engine::Color32> pixels;
    pixels.reserve(std::size_t(size.x) * size.y);
    // Adding 0.5 rounds to the nearest. The clamp comes before the cast, as a float beyond the
    // byte's range has no defined conversion.
    const auto channel = [](float value) { return static_cast<std::uint8_t>(std::clamp(value + 0.5f, 0.f, 255.f)); };
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x) {
            // For x = 3 this is the pair at byte 4 of the row, and the pixel's brightness is that
            // pair's byte 2.
            const std::uint8_t* pair = &data[y * rowLength + x / 2 * 4];
            // Brightness runs from 16 to 235 and colour is centred on 128: with both colours at
            // 128, 16 gives black and 235 gives 255.
            const float light = 1.164f * (pair[x % 2 * 2] - 16), blue = pair[1] - 128.f, red = pair[3] - 128.f;
            pixels.push_back({channel(light + 1.596f * red), channel(light - 0.392f * blue - 0.813f * red),
                              channel(light + 2.017f * blue), 255});
        }
    return engine::Texture::create(size, engine::Texture::Format::Rgba8, std::as_bytes(std::span(pixels)), filter);
}

// Takes fields off the front of the bytes one after another. It doesn't check the length, so the
// constructor must do that before.
class HeaderReader {
public:
    explicit HeaderReader(std::span<const std::uint8_t> bytes) : _bytes(bytes) {}
    template <class T>
    void operator()(T& field) {
        std::memcpy(&field, _bytes.data(), sizeof(T));
        _bytes = _bytes.subspan(sizeof(T));
    }

private:
    std::span<const std::uint8_t> _bytes;
};

}  // namespace

PVRImage::PVRImage(std::vector<std::uint8_t> rawData) : _rawData(std::move(rawData)) {
    if (_rawData.size() < MetaDataOffset) throw std::runtime_error("The texture file is too short");
    // Read singly, as the struct may be padded to 56 bytes to align its 64-bit member, while the
    // header in the file has 52.
    HeaderReader read(_rawData);
    read(_header.Version);
    read(_header.Flags);
    read(_header.PixelFormat);
    read(_header.ColorSpace);
    read(_header.ChannelType);
    // This is the order in the file, with the height before the width.
    for (std::uint32_t* field : {&_header.Height, &_header.Width, &_header.Depth, &_header.NumSurfaces,
                                 &_header.NumFaces, &_header.MipMapCount, &_header.MetaDataSize})
        read(*field);
}

std::span<const std::uint8_t> PVRImage::GetMetaData() const {
    // Called for its check alone: the texture data begins where the metadata ends, so if that
    // point lies within the file, the metadata is whole.
    GetTextureData();
    return std::span(_rawData).subspan(MetaDataOffset, _header.MetaDataSize);
}

std::span<const std::uint8_t> PVRImage::GetTextureData() const {
    if (TextureDataOffset() > _rawData.size()) throw std::runtime_error("The texture file is cut short");
    return std::span(_rawData).subspan(TextureDataOffset());
}

bool PVRImage::IsValidTextureFormat() const {
    return pixelFormat() == PixelFormat::YUY2 || packingOf(pixelFormat()).has_value();
}

std::optional<Packing> PVRImage::GetTextureFormat() const {
    if (IsValidTextureFormat()) return packingOf(pixelFormat());
    const std::string_view name = engine::enumName(pixelFormat());
    throw std::runtime_error(
        "Unsupported PixelFormat! " +
        (name.empty() ? std::to_string(static_cast<std::uint32_t>(pixelFormat())) : std::string(name)));
}

std::unique_ptr<engine::Texture> PVRImage::LoadIntoTexture(engine::Texture::Filter filter) const {
    constexpr std::uint32_t Largest = 4096;  // as of other pictures: unpacked, it takes far more memory than its file
    const auto packing = GetTextureFormat();
    if (!EndianMatch()) throw std::runtime_error("The texture file is in no byte order that can be read");
    // Checked before the casts to int and before memory is taken: 4096 x 4096 pixels of four bytes
    // are 64 MiB.
    if (_header.Width == 0 || _header.Height == 0 || _header.Width > Largest || _header.Height > Largest)
        throw std::runtime_error(fmt::format("A texture can't have {} x {} pixels", _header.Width, _header.Height));
    const engine::Vec2i size{static_cast<int>(_header.Width), static_cast<int>(_header.Height)};
    // Only YUY2 gets here without a packing, as GetTextureFormat has thrown for the other formats
    // that have none.
    if (!packing) return FromYuy2(size, GetTextureData(), filter);
    return engine::Texture::unpack(size, *packing, std::as_bytes(GetTextureData()), filter,
                                   static_cast<int>(_header.MipMapCount));
}

void PVRImage::LoadIntoTexture(engine::Texture& texture) const {
    // Goes through a temporary texture, whose pixels are read back and copied in from (0, 0).
    const auto picture = LoadIntoTexture()->read();
    texture.update({0, 0}, picture.size, std::as_bytes(std::span(picture.pixels)));
}

}  // namespace quillora::core
