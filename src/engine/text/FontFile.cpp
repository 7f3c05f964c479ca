/*
 * Gives one font's bytes to two libraries: HarfBuzz answers for characters, shaping, metrics and
 * outline boxes, and FreeType draws the pixels. Both read straight from the bytes the object
 * holds, so these must stay in place for its whole life. One FreeType library and one HarfBuzz
 * buffer serve all files, and shape() empties and refills that buffer. Loaders registered at
 * start-up create the objects for .ttf and .otf files.
 */
#include "engine/text/FontFile.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ot.h>
#include <hb.h>

#include "engine/assets/Assets.h"

namespace engine {

namespace {

struct Library {
    Library() {
        if (FT_Init_FreeType(&library)) throw std::runtime_error("The font library can't start");
        // Keeps a cluster number of its own for each character, even for a mark on a letter, so
        // that shape() can tell which character a glyph belongs to.
        hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_MONOTONE_CHARACTERS);
    }
    ~Library() {
        hb_buffer_destroy(buffer);
        FT_Done_FreeType(library);
    }
    FT_Library library = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
};

Library& library() {
    static Library instance;
    return instance;
}

// Copies the bytes for the FontFile to own, because FreeType goes on reading them after loading.
AssetSource::Loaded loadFont(AssetSource&, const std::string&, std::span<const std::byte> file) {
    AssetSource::Loaded loaded;
    loaded.push_back(std::make_unique<FontFile>(std::vector(file.begin(), file.end())));
    return loaded;
}
// The variable is there for its initializer, which registers the loaders at start-up; the second
// call runs only if the first returned true.
const bool registered =
    AssetSource::registerLoader({".ttf", &loadFont}) && AssetSource::registerLoader({".otf", &loadFont});

}  // namespace

FontFile::FontFile(std::vector<std::byte> file) : _file(std::move(file)) {
    // Counts up from 1. Unlike an address, a number isn't taken over by a later file, so the glyph
    // atlas can use it in its keys.
    static std::uint32_t count = 0;
    _number = ++count;

    const auto size = static_cast<unsigned>(_file.size());
    if (FT_New_Memory_Face(library().library, reinterpret_cast<const FT_Byte*>(_file.data()), size, 0, &_face) ||
        !FT_IS_SCALABLE(_face)) {
        // The destructor doesn't run when a constructor throws, so a face that opened but has no
        // outlines is released here.
        if (_face) FT_Done_Face(_face);
        throw std::runtime_error("this is no font with outlines");
    }

    hb_blob_t* blob =
        hb_blob_create(reinterpret_cast<const char*>(_file.data()), size, HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    _font = hb_font_create(face);
    // No scale is set, so HarfBuzz answers in the font's design units. With 1000 units to the em,
    // an advance of 500 becomes 0.5.
    _unit = 1.f / static_cast<float>(hb_face_get_upem(face));
    // The font holds the face and the face holds the blob, so after this hb_font_destroy() alone
    // frees all three.
    hb_face_destroy(face);
    hb_blob_destroy(blob);

    const auto metric = [&](hb_ot_metrics_tag_t tag) {
        hb_position_t value = 0;
        hb_ot_metrics_get_position_with_fallback(_font, tag, &value);
        return static_cast<float>(value) * _unit;
    };
    // Half the gap goes above the line and half below: ascender 0.9, descender -0.2 and gap 0.1
    // give 0.95 and -0.25.
    const float gap = metric(HB_OT_METRICS_TAG_HORIZONTAL_LINE_GAP);
    _metrics = {metric(HB_OT_METRICS_TAG_HORIZONTAL_ASCENDER) + gap / 2,
                metric(HB_OT_METRICS_TAG_HORIZONTAL_DESCENDER) - gap / 2, metric(HB_OT_METRICS_TAG_CAP_HEIGHT),
                metric(HB_OT_METRICS_TAG_X_HEIGHT)};
}

FontFile::~FontFile() {
    hb_font_destroy(_font);
    FT_Done_Face(_face);
}

bool FontFile::has(char32_t character) const {
    hb_codepoint_t glyph;
    return hb_font_get_nominal_glyph(_font, character, &glyph);
}

void FontFile::shape(std::span<const char32_t> text, std::vector<Glyph>& glyphs) const {
    // A ligature would leave the characters below it without a box of their own.
    static const hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                            {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
    hb_buffer_t* buffer = library().buffer;
    // This also resets script and direction, which are therefore set again for each text, but
    // keeps the cluster level.
    hb_buffer_clear_contents(buffer);
    const int length = static_cast<int>(text.size());
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), length, 0, length);
    // Arabic arrives with its letters joined already, so no script gets rules of its own here.
    hb_buffer_set_script(buffer, HB_SCRIPT_COMMON);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(_font, buffer, features, std::size(features));

    unsigned count = 0;
    // After shaping, codepoint holds a glyph number instead of a character, and cluster the index
    // into the text.
    const hb_glyph_info_t* info = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* position = hb_buffer_get_glyph_positions(buffer, &count);
    glyphs.clear();
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back(
            {info[i].codepoint,
             info[i].cluster,
             static_cast<float>(position[i].x_advance) * _unit,
             {static_cast<float>(position[i].x_offset) * _unit, static_cast<float>(position[i].y_offset) * _unit}});
}

Rect FontFile::outline(std::uint32_t glyph) const {
    hb_glyph_extents_t extents{};
    hb_font_get_glyph_extents(_font, glyph, &extents);
    // HarfBuzz measures height downward from the top edge, so it is negative. At 1000 units, a top
    // of 700 and a height of -710 give a box 0.71 high that starts at -0.01. A glyph without
    // extents keeps the zeros and gives an empty box.
    const float width = static_cast<float>(extents.width) * _unit, height = static_cast<float>(-extents.height) * _unit;
    return {static_cast<float>(extents.x_bearing) * _unit, static_cast<float>(extents.y_bearing) * _unit - height,
            width, height};
}

void FontFile::draw(std::uint32_t glyph, float pixelSize, float shift, Bitmap& bitmap) const {
    // Cleared first, so that a glyph that can't be loaded or rendered leaves an empty size;
    // coverage may then still hold an earlier picture.
    bitmap.size = {};
    // FreeType takes sizes in 64ths of a point, and at 72 dpi a point is a pixel: 12.5 pixels
    // become 800.
    FT_Set_Char_Size(_face, 0, static_cast<FT_F26Dot6>(std::lround(pixelSize * 64)), 72, 72);
    if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return;
    FT_Outline_Translate(&_face->glyph->outline, std::lround(shift * 64), 0);
    if (FT_Render_Glyph(_face->glyph, FT_RENDER_MODE_NORMAL)) return;

    const FT_Bitmap& drawn = _face->glyph->bitmap;
    const int width = static_cast<int>(drawn.width), height = static_cast<int>(drawn.rows);
    bitmap.size = {width, height};
    // bitmap_top is the height of the upper edge above the baseline, so the lower edge lies a
    // bitmap height below it.
    bitmap.corner = {_face->glyph->bitmap_left, _face->glyph->bitmap_top - height};
    bitmap.coverage.resize(static_cast<std::size_t>(width) * height);
    // Copied by rows, as FreeType's rows may be longer than the glyph is wide.
    for (int row = 0; row < height; ++row)
        std::memcpy(bitmap.coverage.data() + static_cast<std::size_t>(row) * width, drawn.buffer + row * drawn.pitch,
                    width);
}

}  // namespace engine
