#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/text/FontFile.h"

namespace engine {

/// A texture with all glyphs that labels have drawn lately, shared by them so that they are drawn together. When it is
/// full, new glyphs go to a new one; the old one ends with the last label that uses it.
class GlyphAtlas {
public:
    static std::shared_ptr<GlyphAtlas> current();
    /// Makes a new one the current one.
    static std::shared_ptr<GlyphAtlas> next();

    struct Glyph {
        Rect place;  ///< in pixels from the glyph's origin; empty when there is nothing to draw
        Rect uv;
    };
    /// Glyphs are kept for sizes in steps of an eighth of a pixel and places in steps of a quarter.
    static constexpr int SizeSteps = 8, ShiftSteps = 4;
    /// None when there is no room.
    const Glyph* find(const FontFile& file, std::uint32_t glyph, int size, int shift);

    Texture& texture() const { return *_texture; }

private:
    GlyphAtlas();
    /// The top left corner of a free part.
    std::optional<Vec2i> reserve(Vec2i size);

    struct Shelf {
        int top, height, used;
    };
    std::unique_ptr<Texture> _texture;
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    std::vector<Shelf> _shelves;
};

}  // namespace engine
