/*
 * Brings raw pixels and picture files to the graphics card and cuts sprites from them. A file is
 * decoded, turned so that its lowest row comes first, multiplied by its alpha and halved down to
 * one pixel; `upload` then sends each size. For files with sprite notes `loadPicture` puts this
 * off: the texture knows its size and keeps the bytes until `handle` needs them, which takes what
 * the `Unpacker` has made or decodes them itself. The textures share one count of changes.
 */
#include "engine/draw/Texture.h"

#include <charconv>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/OpenGL.h"
#include "engine/draw/Unpacker.h"

namespace engine {

namespace {

// Takes four bytes for each pixel, alpha last. The 127 rounds to the nearest: 201 at alpha 128 is
// 25728 / 255, about 100.9, and becomes 101. Opaque pixels would stay the same and are passed
// over.
void multiplyByAlpha(std::span<std::byte> pixels) {
    auto* channels = reinterpret_cast<std::uint8_t*>(pixels.data());
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        if (const unsigned alpha = channels[i + 3]; alpha != 255)
            for (std::size_t c = i; c < i + 3; ++c)
                channels[c] = static_cast<std::uint8_t>((channels[c] * alpha + 127) / 255);
}

// `internal` is how the card stores a pixel, `external` and `type` how it lies in memory.
// `pixelSize` has to agree with those two, as rows are measured with it.
struct PixelLayout {
    GLenum internal;
    GLenum external, type;
    std::size_t pixelSize;
};
PixelLayout layoutOf(Texture::Format format) {
    switch (format) {
        case Texture::Format::Alpha8:
            return {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1};
        case Texture::Format::RgbaFloat:
            return {GL_RGBA32F, GL_RGBA, GL_FLOAT, 16};
        case Texture::Format::Rgba8:
            break;
    }
    return {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4};
}

/// Pictures as the card wants them: the lowest row first, colours multiplied by their alpha. Data stays as it is.
std::vector<std::byte> prepared(Vec2i size, Texture::Format format, std::span<const std::byte> pixels) {
    const std::size_t row = size.x * layoutOf(format).pixelSize;
    // The copying below doesn't check its offsets, so a wrong length has to end here.
    if (pixels.size() != row * size.y)
        throw std::invalid_argument(fmt::format("{} bytes are no {} x {} pixels", pixels.size(), size.x, size.y));
    if (format == Texture::Format::RgbaFloat) return {pixels.begin(), pixels.end()};
    std::vector<std::byte> turned(pixels.size());
    for (int y = 0; y < size.y; ++y) std::copy_n(&pixels[y * row], row, &turned[(size.y - 1 - y) * row]);
    if (format == Texture::Format::Rgba8) multiplyByAlpha(turned);
    return turned;
}

/// Half as large, with at least one pixel: each is mixed from the four around its middle.
Picture halved(const Picture& from) {
    struct Place {
        int first, second;
        unsigned secondShare;  ///< of 256
    };
    // From 5 pixels to 2, the first new middle lies at 0.5 * 5 / 2 - 0.5 = 0.75: between pixels 0
    // and 1, with 192 of 256 for the second. A side of one pixel gives pixel 0 twice, as `second`
    // is kept inside the picture.
    const auto placesOf = [](int before, int after) {
        std::vector<Place> places(after);
        for (int i = 0; i < after; ++i) {
            const float middle = (static_cast<float>(i) + 0.5f) * before / after - 0.5f;
            const int first = static_cast<int>(middle);
            places[i] = {first, std::min(first + 1, before - 1), static_cast<unsigned>((middle - first) * 256)};
        }
        return places;
    };
    Picture small{{std::max(1, from.size.x / 2), std::max(1, from.size.y / 2)}, {}};
    small.pixels.reserve(std::size_t(small.size.x) * small.size.y);
    const auto columns = placesOf(from.size.x, small.size.x);
    for (const Place& row : placesOf(from.size.y, small.size.y)) {
        const Color32* upper = &from.pixels[std::size_t(row.first) * from.size.x];
        const Color32* lower = &from.pixels[std::size_t(row.second) * from.size.x];
        for (const Place& column : columns) {
            const auto mixed = [&](std::uint8_t Color32::* channel) {
                const auto inRow = [&](const Color32* pixels) {
                    return pixels[column.first].*channel * (256 - column.secondShare) +
                           pixels[column.second].*channel * column.secondShare;
                };
                // The shares of both directions multiply to 65536 in total, hence the shift by 16
                // bits. Half of that rounds to the nearest, and the largest sum still fits into 32
                // bits.
                constexpr unsigned Half = 1 << 15;
                return static_cast<std::uint8_t>(
                    (inRow(upper) * (256 - row.secondShare) + inRow(lower) * row.secondShare + Half) >> 16);
            };
            small.pixels.push_back({mixed(&Color32::r), mixed(&Color32::g), mixed(&Color32::b), mixed(&Color32::a)});
        }
    }
    return small;
}

/// A picture as the card wants it, with smaller copies: pictures are made for the densest screens, and most show them
/// smaller. The card could halve them too, but without a real one that takes longer than everything else.
Unpacker::Copies unpacked(std::span<const std::byte> file) {
    Unpacker::Copies copies{Picture::decode(file)};
    // Good only until the first copy is added, as the vector may then move its pictures.
    Picture& picture = copies.front();
    const auto row = [&](int y) { return picture.pixels.begin() + std::ptrdiff_t(y) * picture.size.x; };
    for (int top = 0, bottom = picture.size.y - 1; top < bottom; ++top, --bottom)
        std::swap_ranges(row(top), row(top + 1), row(bottom));
    // Has to come before the halving, or the hidden colours of transparent pixels would bleed into
    // the smaller copies.
    multiplyByAlpha(std::as_writable_bytes(std::span(picture.pixels)));
    while (copies.back().size != Vec2i{1, 1}) copies.push_back(halved(copies.back()));
    // A picture of 5 x 3 pixels gives 5 x 3, 2 x 1 and 1 x 1, just the sizes the card expects of
    // the copies.
    return copies;
}

/// A new texture, bound, with room for so many copies, each half as large as the one before. They get it at once: when
/// one is added after the other, the card moves them all.
GLuint allocate(Vec2i size, Texture::Format format, Texture::Filter filter, GLsizei copies) {
    GLuint handle = 0;
    glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    // Data isn't blended with its neighbours even when a linear filter is asked for. With smaller
    // copies, the next line blends whatever is shown shrunk.
    const GLint sampling =
        filter == Texture::Filter::Point || format == Texture::Format::RgbaFloat ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, copies > 1 ? GL_LINEAR_MIPMAP_LINEAR : sampling);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, sampling);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (format == Texture::Format::Alpha8)  // coverage reads as white multiplied by it
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    // This storage is fixed: size, format and number of copies can't change later, only the
    // pixels.
    glTexStorage2D(GL_TEXTURE_2D, copies, layoutOf(format).internal, size.x, size.y);
    return handle;
}

/// A part of the bound texture or of one of its copies, from its lower left.
void fill(Texture::Format format, GLint copy, Vec2i corner, Vec2i size, const void* pixels) {
    const PixelLayout layout = layoutOf(format);
    // Rows follow each other without gaps, while OpenGL expects them to start at multiples of four
    // bytes unless told otherwise: an `Alpha8` row of 5 pixels would be taken for 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, copy, corner.x, corner.y, size.x, size.y, layout.external, layout.type, pixels);
}

GLuint upload(const Unpacker::Copies& copies) {
    constexpr auto Format = Texture::Format::Rgba8;
    const GLuint handle =
        allocate(copies.front().size, Format, Texture::Filter::Linear, static_cast<GLsizei>(copies.size()));
    for (GLint i = 0; const Picture& copy : copies) fill(Format, i++, {0, 0}, copy.size, copy.pixels.data());
    return handle;
}

Unpacker& unpacker() {
    static Unpacker unpacker;
    return unpacker;
}

/// What the build wrote beside the pixels of a picture that was drawn as SVG: pixels per unit, then the border.
using SpriteNotes = std::array<float, 5>;
// Finds notes only directly behind the first chunk; a file without them there gives none. Numbers
// that the text leaves out stay at one pixel per unit and no border.
std::optional<SpriteNotes> spriteNotes(std::span<const std::byte> png) {
    SpriteNotes notes{1};
    constexpr std::string_view Chunk("tEXtsprite\0", 11);
    constexpr std::size_t Start = 37;  // behind the signature, the first chunk and the length of this one
    const std::string_view file(reinterpret_cast<const char*>(png.data()), png.size());
    if (file.size() < Start || !file.substr(Start).starts_with(Chunk)) return {};
    // Only the lowest byte of the chunk's length is read, so the chunk has to stay below 256
    // bytes. A length of 20 leaves 13 for the text.
    const std::size_t length = std::to_integer<std::size_t>(png[Start - 1]) - std::strlen("sprite") - 1;
    const std::string_view text = file.substr(Start + Chunk.size(), length);  // a checksum follows at once
    const char *next = text.data(), *end = next + text.size();
    for (float& note : notes) {
        // `next` ends up behind the number, and one separating character is skipped. At the end of
        // the text nothing is read, and the note keeps its value.
        next = std::from_chars(next, end, note).ptr;
        if (next != end) ++next;
    }
    return notes;
}

/// Each picture is a texture and, as a whole, a sprite.
AssetSource::Loaded loadPicture(AssetSource& source, const std::string&, std::span<const std::byte> file) {
    AssetSource::Loaded loaded;
    const auto notes = spriteNotes(file);
    // With notes, a broken picture is noticed only when `handle` decodes it; without them it
    // throws here.
    std::unique_ptr<Texture> texture = notes ? Texture::decodeLater(file) : Texture::decode(file);
    // Of the program's own pictures many are never shown; what is read from a bundle is about to be.
    if (notes && &source != &app().assets().files())
        unpacker().add(texture.get(), [png = std::vector(file.begin(), file.end())] { return unpacked(png); });
    // Without notes a pixel is a unit. At 2 pixels per unit, a picture 64 pixels wide measures 32
    // units.
    const auto [pixelsPerUnit, left, right, top, bottom] = notes.value_or(SpriteNotes{1});
    const Rect whole{0, 0, static_cast<float>(texture->size().x), static_cast<float>(texture->size().y)};
    loaded.push_back(Sprite::create(texture.get(), whole, {left, right, top, bottom}, pixelsPerUnit));
    loaded.push_back(std::move(texture));
    return loaded;
}
// Setting up this variable is what registers the loader; the second call is made only if the first
// answers true.
const bool loadersKnown =
    AssetSource::registerLoader({".png", loadPicture}) && AssetSource::registerLoader({".jpg", loadPicture});

}  // namespace

std::unique_ptr<Texture> Texture::create(Vec2i size, Format format, std::span<const std::byte> pixels, Filter filter) {
    if (size.x <= 0 || size.y <= 0)
        throw std::invalid_argument(fmt::format("A texture can't have {} x {} pixels", size.x, size.y));
    // Comes before the texture is made, so that a wrong number of bytes throws before anything is
    // on the card.
    const auto bytes = pixels.empty() ? std::vector<std::byte>() : prepared(size, format, pixels);
    auto texture = createEmpty(size, format, filter, 1);
    if (!bytes.empty()) fill(format, 0, {0, 0}, size, bytes.data());
    return texture;
}

std::unique_ptr<Texture> Texture::createEmpty(Vec2i size, Format format, Filter filter, int copies) {
    gl::require();
    std::unique_ptr<Texture> texture(new Texture);
    texture->_size = size;
    texture->_format = format;
    texture->_hasSmallerCopies = copies > 1;
    texture->_handle = allocate(size, format, filter, copies);
    return texture;
}

std::unique_ptr<Texture> Texture::decode(std::span<const std::byte> file) {
    const auto copies = unpacked(file);
    gl::require();
    std::unique_ptr<Texture> texture(new Texture);
    texture->_size = copies.front().size;
    texture->_hasSmallerCopies = true;
    texture->_handle = upload(copies);
    return texture;
}

std::unique_ptr<Texture> Texture::decodeLater(std::span<const std::byte> png) {
    // Its header has them from the 16th byte on, the highest byte first.
    const auto side = [&](std::size_t at) {
        // Of the four bytes of a side the lower two are read, enough for 65535 pixels: 2 and 128
        // give 512 + 128 = 640.
        return std::to_integer<int>(png[at + 2]) << 8 | std::to_integer<int>(png[at + 3]);
    };
    std::unique_ptr<Texture> texture(new Texture);
    texture->_size = {side(16), side(20)};
    texture->_hasSmallerCopies = true;
    texture->_undecoded.assign(png.begin(), png.end());
    return texture;
}

unsigned Texture::handle() const {
    if (_undecoded.empty()) return _handle;
    // Emptied first, so that later calls go straight to the handle and the destructor has nothing
    // left to forget.
    const auto png = std::exchange(_undecoded, {});
    // Waits if the picture is still being unpacked. If it was dropped or has failed, the kept
    // bytes are decoded here.
    if (const auto copies = unpacker().take(this)) return _handle = upload(*copies);
    std::unique_ptr<Texture> texture;
    if (!guarded([&] { texture = decode(png); }))
        texture = create({1, 1}, Format::Rgba8, std::array<std::byte, 4>());  // a bad picture isn't seen
    // The handle changes its owner: the zero left behind keeps the helper's destructor from
    // deleting it and from counting a change.
    return _handle = std::exchange(texture->_handle, 0);
}

// Here `update` and the end of a texture with a handle count; creating one or decoding it late
// does not.
std::uint64_t& Texture::changes() {
    static std::uint64_t count = 0;
    return count;
}

Texture::~Texture() {
    // The unpacker knows textures by their address, which a later one may get again.
    if (!_undecoded.empty()) unpacker().forget(this);
    if (!_handle) return;
    ++changes();
    if (!gl::available()) return;
    if (_framebuffer) glDeleteFramebuffers(1, &_framebuffer);
    if (_stencil) glDeleteRenderbuffers(1, &_stencil);
    glDeleteTextures(1, &_handle);
}

void Texture::update(Vec2i corner, Vec2i size, std::span<const std::byte> pixels) {
    if (corner.x < 0 || corner.y < 0 || size.x < 0 || size.y < 0 || corner.x + size.x > _size.x ||
        corner.y + size.y > _size.y)
        throw std::invalid_argument("The part to update reaches beyond the texture");
    const auto bytes = prepared(size, _format, pixels);
    if (bytes.empty()) return;
    ++changes();
    gl::require();
    // `handle` may bind a texture while it decodes, but it runs before this call, so the right one
    // stays bound.
    glBindTexture(GL_TEXTURE_2D, handle());
    // Callers count from the top, the card from below: in a texture of 100 rows, 20 rows from row
    // 10 on start at 100 - 10 - 20 = 70. Data was not turned by `prepared` and keeps its row.
    const int lowest = _format == Format::RgbaFloat ? corner.y : _size.y - corner.y - size.y;
    fill(_format, 0, {corner.x, lowest}, size, bytes.data());
    // Only the full size was filled; without this, a shrunk picture would go on showing the old
    // pixels.
    if (_hasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
}

// Hangs the texture on a framebuffer made for this call. Deleting that one while it is bound
// leaves the default framebuffer bound for reading, not the one from before.
Picture Texture::read() const {
    gl::require();
    GLuint reader = 0;
    glGenFramebuffers(1, &reader);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle(), 0);
    Picture picture = gl::read(_size);
    glDeleteFramebuffers(1, &reader);
    return picture;
}

std::unique_ptr<Sprite> Sprite::create(Ref<Texture> texture, Rect pixels, Insets border, float pixelsPerUnit,
                                       Vec2 pivot) {
    auto sprite = std::make_unique<Sprite>();
    sprite->_texture = std::move(texture);
    sprite->_pixels = pixels;
    sprite->_border = border;
    sprite->_pixelsPerUnit = pixelsPerUnit;
    sprite->_pivot = pivot;
    return sprite;
}

Rect Sprite::uv() const {
    if (!_texture) return {};
    const Vec2i whole = _texture->size();
    return {_pixels.x / whole.x, _pixels.y / whole.y, _pixels.width / whole.x, _pixels.height / whole.y};
}

}  // namespace engine
