#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

struct FT_FaceRec_;
struct hb_buffer_t;
struct hb_font_t;

namespace engine {

/// The outlines of one typeface, from a TrueType or OpenType file. All lengths are for a font size of 1.
class FontFile : public Asset {
public:
    /// Throws with the reason when the bytes are no such file.
    explicit FontFile(std::vector<std::byte> file);
    ~FontFile() override;

    struct Metrics {
        float ascender, descender;  ///< of a line with its share of the space between lines, the latter negative
        float capitalHeight, smallHeight;
    };
    const Metrics& metrics() const { return _metrics; }
    bool has(char32_t character) const;

    struct Glyph {
        std::uint32_t id;
        std::uint32_t character;  ///< place among the characters that were shaped
        float advance;
        Vec2 offset;  ///< from the pen to the glyph's origin
    };
    /// One glyph or more for each character, in the order of the text, with kerning.
    void shape(std::span<const char32_t> text, std::vector<Glyph>& glyphs) const;
    /// The box around the outline, from the glyph's origin.
    Rect outline(std::uint32_t glyph) const;

    struct Bitmap {
        Vec2i corner;  ///< lower left, in pixels from the glyph's origin
        Vec2i size;
        std::vector<std::byte> coverage;  ///< one byte a pixel, the top row first
    };
    /// `shift` moves the outline to the right by a part of a pixel.
    void draw(std::uint32_t glyph, float pixelSize, float shift, Bitmap& bitmap) const;

    /// Differs from that of any other file that was ever loaded.
    std::uint32_t number() const { return _number; }

private:
    std::vector<std::byte> _file;
    FT_FaceRec_* _face = nullptr;
    hb_font_t* _font = nullptr;
    float _unit = 1;
    Metrics _metrics{};
    std::uint32_t _number;

    REFLECT(FontFile, (Asset))
};

}  // namespace engine
