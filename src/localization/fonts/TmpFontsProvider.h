#pragma once

#include <map>
#include <memory>

#include "core/log/Tag.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Event.h"
#include "localization/fonts/TmpFontsControllerSettings.h"
#include "net/resources/ResourcesProvider.h"

namespace quillora::localization {

struct TmpFontsControllerSetup {
    engine::Ref<qgas::ResourcesProvider> ResourcesProvider;
};

/// Finds the fonts of a language: downloaded ones where there are some, else those that came with the game.
class TmpFontsProvider : public engine::Tracked {
public:
    static inline const log::Tag LogTag{"[TmpFontsProviderExternal]"};

    TmpFontsProvider(engine::Ref<TmpFontsControllerSettings> settings, TmpFontsControllerSetup setup);

    /// Better fonts have arrived for these languages.
    engine::Event<const TmpFontFileMeta&> FontsUpdated;

    /// None when nothing serves the language.
    const TmpFontFileMeta* SelectFontFileMeta(const std::string& code) const {
        return _settings->GetFontFileMeta(code);
    }
    bool IsSameFonts(const std::string& codeA, const std::string& codeB) const;
    engine::Ref<TmpFontFile> GetFontFile(const TmpFontFileMeta& meta);
    /// Downloaded fonts go as soon as no label shows them any more.
    void UnloadFont(const TmpFontFileMeta& meta);

private:
    bool IsFontDownloaded(const TmpFontFileMeta& meta);
    engine::Ref<TmpFontFile> GetDownloadedFontFile(const TmpFontFileMeta& meta);

    const engine::Ref<TmpFontsControllerSettings> _settings;
    const engine::Ref<qgas::ResourcesProvider> _resourcesProvider;
    std::map<const TmpFontFileMeta*, std::unique_ptr<engine::Bundle>> _loadedBundles;
};

}  // namespace quillora::localization
