#pragma once

#include <string>
#include <vector>

#include "engine/assets/LazyRef.h"
#include "localization/fonts/TmpFontFile.h"

namespace quillora::localization {

/// The fonts that a group of languages shares.
struct TmpFontFileMeta {
    std::vector<std::string> Languages;  ///< their codes
    engine::LazyRef<TmpFontFile> FontFileReference;
    bool isDynamic = true;  ///< false: better ones can be downloaded
    std::string QgasLink;   ///< the remote resource with those

    REFLECT(TmpFontFileMeta, (), Languages, FontFileReference, isDynamic, QgasLink)
};

class TmpFontsControllerSettings : public engine::Settings {
public:
    const std::vector<TmpFontFileMeta>& Fonts() const { return _fonts; }
    /// The first that serves the language; none when there is none.
    const TmpFontFileMeta* GetFontFileMeta(const std::string& code) const;

private:
    std::vector<TmpFontFileMeta> _fonts;

    REFLECT(TmpFontsControllerSettings, (engine::Settings), _fonts)
};

}  // namespace quillora::localization
