/*
 * A language code leads to a font group, and the group to a font file. If a group has better fonts
 * to download that are not cached yet, the shipped file is returned at once and the download
 * starts; its arrival raises FontsUpdated, and the next GetFontFile call opens the downloaded
 * bundle. Open bundles are kept by group until UnloadFont.
 */
#include "localization/fonts/TmpFontsProvider.h"

#include "engine/app/Application.h"
#include "localization/LocalizationAnalytics.h"
#include "localization/languages/Codes.h"

namespace quillora::localization {

const TmpFontFileMeta* TmpFontsControllerSettings::GetFontFileMeta(const std::string& code) const {
    const auto meta =
        std::find_if(_fonts.begin(), _fonts.end(), [&](const auto& one) { return Contains(one.Languages, code); });
    return meta == _fonts.end() ? nullptr : &*meta;
}

TmpFontsProvider::TmpFontsProvider(engine::Ref<TmpFontsControllerSettings> settings, TmpFontsControllerSetup setup)
    : _settings(std::move(settings)), _resourcesProvider(std::move(setup.ResourcesProvider)) {}

bool TmpFontsProvider::IsSameFonts(const std::string& codeA, const std::string& codeB) const {
    if (codeA.empty()) return false;
    if (codeA == codeB) return true;
    const TmpFontFileMeta* meta = SelectFontFileMeta(codeA);
    // Two languages of one group share the same entry, so switching between them needs no reload.
    // Two languages without a group don't count as the same.
    return meta && meta == SelectFontFileMeta(codeB);
}

engine::Ref<TmpFontFile> TmpFontsProvider::GetFontFile(const TmpFontFileMeta& meta) {
    if (!meta.isDynamic && _resourcesProvider && IsFontDownloaded(meta))
        if (auto file = GetDownloadedFontFile(meta)) return file;
    return &meta.FontFileReference.load();
}

bool TmpFontsProvider::IsFontDownloaded(const TmpFontFileMeta& meta) {
    if (_resourcesProvider->IsResourceCached(meta.QgasLink)) return true;
    // The download may outlive the provider, hence the check of self. The path is not used: the
    // listener asks for the file again and finds it in the cache.
    const auto onDownloaded = [self = engine::Ref(this), &meta](const std::string&) {
        if (self) self->FontsUpdated.raise(meta);
    };
    _resourcesProvider->GetResourcePathAsync(meta.QgasLink, onDownloaded, [] {}, onDownloaded);
    return false;
}

engine::Ref<TmpFontFile> TmpFontsProvider::GetDownloadedFontFile(const TmpFontFileMeta& meta) {
    std::string path;
    if (!_resourcesProvider->GetResourcePath(meta.QgasLink, path)) return nullptr;
    // Creates an empty entry on first use; later calls reuse the bundle opened here.
    auto& bundle = _loadedBundles[&meta];
    try {
        if (!bundle) bundle = engine::Bundle::fromFile(path);
        if (auto* file = dynamic_cast<TmpFontFile*>(bundle->findFirst(engine::typeOf<TmpFontFile>()))) return file;
    } catch (const std::exception&) {
    }
    // Reached when the bundle can't be opened or holds no font file. Dropping the cached resource
    // keeps the bad copy from being used again, and the caller falls back to the shipped fonts.
    // UnloadFont removes the map entry, so the reference to the bundle is dead from here on.
    UnloadFont(meta);
    _resourcesProvider->InvalidateResource(meta.QgasLink);
    LocalizationAnalytics::SendHandledException("TmpFontsProviderExternal", ExceptionReason::parse_error,
                                                "Can't parse font bundle with QGAS id: " + meta.QgasLink);
    return nullptr;
}

void TmpFontsProvider::UnloadFont(const TmpFontFileMeta& meta) {
    const auto loaded = _loadedBundles.extract(&meta);
    // The entry may be missing, or empty after a failed opening. A real bundle is handed to the
    // assets and not destroyed here, because labels may still show its fonts.
    if (loaded && loaded.mapped()) engine::app().assets().adopt(std::move(loaded.mapped()));
}

}  // namespace quillora::localization
