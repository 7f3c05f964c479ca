#pragma once

#include <vector>

#include "engine/assets/LazyRef.h"
#include "engine/text/FontFile.h"

namespace engine {

/// A typeface with its fallbacks, as labels use it:
///
///     { "type": "FontAsset", "file": "fonts/lato_regular", "bold": "fonts/bold", "fallbacks": ["fonts/arabic"] }
class FontAsset : public Settings {
public:
    /// What labels use that have no font, or whose font was unloaded: "fonts/regular". None when the program has none.
    static const FontAsset* standard();

    /// The font for bold or italic parts; this one where it has none.
    const FontAsset& styled(bool bold, bool italic) const;
    /// Its own file when that has the character or no fallback has it. None when the file is gone.
    const FontFile* fileFor(char32_t character) const;
    const FontFile* file() const { return _file.get(); }

private:
    Ref<FontFile> _file;
    LazyRef<FontAsset> _bold, _italic;
    std::vector<LazyRef<FontAsset>> _fallbacks;  ///< of which only the own files are asked, in this order

    REFLECT(FontAsset, (Settings), _file, _bold, _italic, _fallbacks)
};

}  // namespace engine
