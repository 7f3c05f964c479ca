/*
 * Packs glyph pictures into a square texture on shelves that fill from left to right. find()
 * returns a known glyph, or draws it, reserves a cell, uploads it and remembers where it lies.
 * Cells are not given back, so when find() returns null the caller moves on to next(). Only a weak
 * pointer to the newest atlas is kept here; whoever draws with an atlas must hold it.
 */
#include "engine/text/GlyphAtlas.h"

namespace engine {

namespace {

constexpr int Side = 2048;
std::weak_ptr<GlyphAtlas> newest;

}  // namespace

std::shared_ptr<GlyphAtlas> GlyphAtlas::current() {
    return newest.expired() ? next() : newest.lock();
}

std::shared_ptr<GlyphAtlas> GlyphAtlas::next() {
    std::shared_ptr<GlyphAtlas> made(new GlyphAtlas);
    newest = made;
    return made;
}

GlyphAtlas::GlyphAtlas() : _texture(Texture::create({Side, Side}, Texture::Format::Alpha8)) {}

const GlyphAtlas::Glyph* GlyphAtlas::find(const FontFile& file, std::uint32_t glyph, int size, int shift) {
    // The shift takes the lowest two bits, the size the 18 above, then come glyph and file: size
    // 100 with shift 3 gives 403 in the low bits.
    const std::uint64_t key = std::uint64_t{file.number()} << 40 | std::uint64_t{glyph} << 20 | size << 2 | shift;
    if (const auto known = _glyphs.find(key); known != _glyphs.end()) return &known->second;

    static FontFile::Bitmap bitmap;
    file.draw(glyph, static_cast<float>(size) / SizeSteps, static_cast<float>(shift) / ShiftSteps, bitmap);
    const auto [width, height] = bitmap.size;
    // Blank glyphs are remembered too, without taking up room.
    if (width == 0 || height == 0) return &_glyphs.emplace(key, Glyph{}).first->second;

    // An empty pixel on each side is drawn with the glyph, so that its edge stays soft between pixels; one more keeps
    // its neighbours out.
    static std::vector<std::byte> cell;
    const Vec2i cellSize{width + 3, height + 3};
    const auto corner = reserve(cellSize);
    if (!corner) return nullptr;
    cell.assign(static_cast<std::size_t>(cellSize.x) * cellSize.y, std::byte{0});
    for (int row = 0; row < height; ++row)
        std::copy_n(bitmap.coverage.begin() + row * width, width, cell.begin() + (row + 1) * cellSize.x + 1);
    _texture->update(*corner, cellSize, cell);

    const auto share = [](int pixels) { return static_cast<float>(pixels) / Side; };
    const Rect place{static_cast<float>(bitmap.corner.x - 1), static_cast<float>(bitmap.corner.y - 1),
                     static_cast<float>(width + 2), static_cast<float>(height + 2)};
    // The cell's rows run from the top but v runs upward, hence the subtraction from 1.
    const Rect uv{share(corner->x), 1 - share(corner->y + height + 2), share(width + 2), share(height + 2)};
    return &_glyphs.emplace(key, Glyph{place, uv}).first->second;
}

std::optional<Vec2i> GlyphAtlas::reserve(Vec2i size) {
    const auto fits = [&](const Shelf& shelf) {
        // A glyph must fill three quarters of the shelf's height, so a shelf of 16 takes heights
        // from 12 to 16 and low glyphs don't waste high shelves.
        return shelf.used + size.x <= Side && size.y <= shelf.height && size.y * 4 >= shelf.height * 3;
    };
    auto shelf = std::find_if(_shelves.begin(), _shelves.end(), fits);
    if (shelf == _shelves.end()) {
        const int top = _shelves.empty() ? 0 : _shelves.back().top + _shelves.back().height;
        // Rounded up to a multiple of 8, 13 to 16 for example, but no further than the texture's
        // end.
        const int height = std::min((size.y + 7) / 8 * 8, Side - top);
        if (size.y > height || size.x > Side) return std::nullopt;
        shelf = _shelves.insert(_shelves.end(), {top, height, 0});
    }
    const Vec2i corner{shelf->used, shelf->top};
    shelf->used += size.x;
    return corner;
}

}  // namespace engine
