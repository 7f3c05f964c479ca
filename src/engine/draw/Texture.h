#pragma once

#include <cstddef>
#include <memory>
#include <span>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "engine/draw/Picture.h"

namespace engine {

/// Pixels on the graphics card. In shaders their colours are multiplied by their alpha, and v grows upwards.
class Texture : public Asset {
public:
    /// `Alpha8` is coverage, drawn in the colour of the graphic. `RgbaFloat` is data for shaders, which find the first
    /// row at v = 0 and every number as it was given.
    enum class Format { Rgba8, Alpha8, RgbaFloat };
    enum class Filter { Linear, Point };

    /// Rows run from the top to the bottom of the picture; empty pixels leave the content undefined.
    static std::unique_ptr<Texture> create(Vec2i size, Format format, std::span<const std::byte> pixels = {},
                                           Filter filter = Filter::Linear);
    /// PNG or JPEG. Throws with the reason when the bytes are no such picture.
    static std::unique_ptr<Texture> decode(std::span<const std::byte> file);
    /// For a PNG file that is known to be good: it is decoded when it is first drawn. Templates name many pictures that
    /// only another style or device shows.
    static std::unique_ptr<Texture> decodeLater(std::span<const std::byte> png);
    /// How pictures can be packed for graphics cards.
    enum class Packing {
        // clang-format off
        Etc1, Etc2Rgb, Etc2Rgba, Etc2RgbA1, Dxt1, Dxt5, Bc4, Bc5, Bc7, Astc4x4, Astc5x5, Astc6x6, Astc8x8, Astc10x10,
        Astc12x12, Pvrtc2Rgb, Pvrtc2Rgba, Pvrtc4Rgb, Pvrtc4Rgba
        // clang-format on
    };
    /// A picture that came packed, in `copies` sizes: behind each follows one half as large. Throws when it is cut
    /// short and when the machine's card doesn't know the packing.
    static std::unique_ptr<Texture> unpack(Vec2i size, Packing packing, std::span<const std::byte> data,
                                           Filter filter = Filter::Linear, int copies = 1);
    ~Texture() override;

    Vec2i size() const { return _size; }
    Format format() const { return _format; }
    /// Replaces a part, given in pixels from the top left.
    void update(Vec2i corner, Vec2i size, std::span<const std::byte> pixels);
    /// Waits for the card, so it is nothing for every frame.
    Picture read() const;

private:
    friend class Renderer;
    Texture() = default;
    static std::unique_ptr<Texture> createEmpty(Vec2i size, Format format, Filter filter, int copies);
    /// On the card; the first call may bind it to the active unit.
    unsigned handle() const;
    /// Counts up whenever any texture gets other pixels or ends.
    static std::uint64_t& changes();

    Vec2i _size;
    Format _format = Format::Rgba8;
    bool _hasSmallerCopies = false;
    mutable unsigned _handle = 0;
    mutable std::vector<std::byte> _undecoded;
    unsigned _framebuffer = 0, _stencil = 0;  // of one that a camera draws to

    REFLECT(Texture, (Asset))
};

ENUM_NAMES(Texture::Packing, Etc1, Etc2Rgb, Etc2Rgba, Etc2RgbA1, Dxt1, Dxt5, Bc4, Bc5, Bc7, Astc4x4, Astc5x5, Astc6x6,
           Astc8x8, Astc10x10, Astc12x12, Pvrtc2Rgb, Pvrtc2Rgba, Pvrtc4Rgb, Pvrtc4Rgba)

/// A part of a texture with what is needed to stretch it.
class Sprite : public Asset {
public:
    /// `pixels` is the part of the texture, from its lower left; `border` the parts that nine-slicing keeps.
    static std::unique_ptr<Sprite> create(Ref<Texture> texture, Rect pixels, Insets border = {},
                                          float pixelsPerUnit = 1, Vec2 pivot = {0.5f, 0.5f});

    const Ref<Texture>& texture() const { return _texture; }
    /// The picture's design size in canvas units, whatever the density of its texture.
    Vec2 size() const { return {_pixels.width / _pixelsPerUnit, _pixels.height / _pixelsPerUnit}; }
    Rect pixels() const { return _pixels; }
    Insets border() const { return _border; }  ///< in texture pixels
    float pixelsPerUnit() const { return _pixelsPerUnit; }
    Vec2 pivot() const { return _pivot; }
    Rect uv() const;

protected:
    const Asset* companion() const override { return _texture.get(); }

private:
    Ref<Texture> _texture;
    Rect _pixels;
    Insets _border;
    float _pixelsPerUnit = 1;
    Vec2 _pivot;

    REFLECT(Sprite, (Asset))
};

}  // namespace engine
