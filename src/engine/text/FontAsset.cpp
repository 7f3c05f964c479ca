/*
 * Picks the font or font file to draw with: the default, a bold or italic variant, or the first
 * fallback that has the character.
 */
#include "engine/text/FontAsset.h"

#include "engine/app/Application.h"

namespace engine {

const FontAsset* FontAsset::standard() {
    static Ref<const FontAsset> font;
    if (!font) font = app().assets().find<FontAsset>("fonts/regular");
    return font.get();
}

const FontAsset& FontAsset::styled(bool bold, bool italic) const {
    // Italic is settled first, so bold italic means the bold of the italic font.
    const FontAsset& slanted = italic && _italic ? _italic.load() : *this;
    return bold && slanted._bold ? slanted._bold.load() : slanted;
}

const FontFile* FontAsset::fileFor(char32_t character) const {
    const FontFile* own = _file.get();
    if (!own || own->has(character)) return own;
    for (const auto& fallback : _fallbacks)
        if (const FontFile* file = fallback.load().file(); file && file->has(character)) return file;
    return own;
}

}  // namespace engine
