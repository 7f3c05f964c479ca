/*
 * Keeps the fonts of the window in step with the language of its texts. A change of language
 * selects the bundle that serves the new code, lets go of the old one and loads the new one, or
 * starts its download. When the download ends, `FontsUpdated` leads back to `LoadCurrent`, which
 * then finds the file on the device. A bundle is known throughout by the address of its entry in
 * the settings, so that list mustn't change while the provider is in use.
 */
#include "ui/widgets/rate_us/RateUsFontsController.h"

#include "engine/app/Application.h"
#include "localization/languages/Codes.h"
#include "ui/widgets/rate_us/RateUsAnalytics.h"
#include "ui/widgets/rate_us/RateUsResourcesManager.h"

namespace quillora::widgets {

using localization::TmpFontFile;
using enum RateUsAnalytics::LocalizationFailedReason;

// The first entry that lists the code wins, so the order in the settings matters if two of them
// share a language.
const RateUsTmpFontFileMeta* RateUsTmpFontsProvider::SelectFontFileMeta(const std::string& code) const {
    for (const RateUsTmpFontFileMeta& meta : _settings->Fonts)
        if (localization::Contains(meta.Languages, code)) return &meta;
    return nullptr;
}

bool RateUsTmpFontsProvider::IsSameFonts(const std::string& code1, const std::string& code2) const {
    const RateUsTmpFontFileMeta* meta = SelectFontFileMeta(code1);
    // An empty first code is never the same, which makes the first language load its fonts. If one
    // entry lists both "en" and "de", going from one to the other keeps the bundle.
    return !code1.empty() && (code1 == code2 || (meta && meta == SelectFontFileMeta(code2)));
}

engine::Ref<TmpFontFile> RateUsTmpFontsProvider::GetFontFile(const RateUsTmpFontFileMeta& meta) {
    std::string path;
    if (!IsFontDownloaded(meta) || !_resourcesProvider->GetResourcePath(meta.QgasLink, path)) return nullptr;
    return LoadFont(meta, path);
}

bool RateUsTmpFontsProvider::IsFontDownloaded(const RateUsTmpFontFileMeta& meta) {
    if (_resourcesProvider->IsResourceCached(meta.QgasLink)) return true;
    // The download may outlast the provider, hence the check of `self`.
    const auto arrived = [self = engine::Ref(this), &meta](const std::string&) {
        if (self) self->FontsUpdated.raise(meta);
    };
    const auto failed = [id = meta.QgasLink] {
        RateUsAnalytics::SendLocalizationFailed(id, download_error, "Failed to download RateUs font file " + id);
    };
    _resourcesProvider->GetResourcePathAsync(meta.QgasLink, arrived, failed, arrived);
    return false;
}

engine::Ref<TmpFontFile> RateUsTmpFontsProvider::LoadFont(const RateUsTmpFontFileMeta& meta, const std::string& path) {
    // The entry's earlier bundle goes first, so that there is at most one for each entry.
    UnloadFont(&meta);
    auto info = RateUsResourcesManager::GetBundleInfo<TmpFontFile>([&] { return engine::Bundle::fromFile(path); });
    if (!info.Asset) {
        RateUsAnalytics::SendLocalizationFailed(path, read_exception, "Failed to read RateUs font file from " + path);
        // Without this, the unreadable file would still pass for a cached one at the next attempt.
        _resourcesProvider->InvalidateResource(meta.QgasLink);
        return nullptr;
    }
    _bundles[&meta] = std::move(info.Bundle);
    return info.Asset;
}

void RateUsTmpFontsProvider::UnloadFont(const RateUsTmpFontFileMeta* meta) {
    // Null or an entry with no bundle extracts nothing, so callers needn't check.
    if (const auto loaded = _bundles.extract(meta)) engine::app().assets().adopt(std::move(loaded.mapped()));
}

void RateUsFontsController::Initialize() {
    // Subscribed before the first load, which may start a download. A bundle for a language that
    // has been left meanwhile is ignored.
    _provider.FontsUpdated.subscribe(this, [this](const RateUsTmpFontFileMeta& meta) {
        if (&meta == _currentMeta) LoadCurrent();
    });
    _localization->OnLanguageChange().subscribe(this, &RateUsFontsController::OnLanguageChange);
    OnLanguageChange();
}

localization::ITmpFont* RateUsFontsController::GetFont(localization::ProjectFontStyle style) const {
    if (!_currentFontFile) return nullptr;
    const auto font = std::ranges::find(_currentFontFile->Fonts, style, &localization::TmpFont::Style);
    return font == _currentFontFile->Fonts.end() ? nullptr : &*font;
}

void RateUsFontsController::OnLanguageChange() {
    const std::string before = std::exchange(_currentCode, _localization->GetActual());
    if (_provider.IsSameFonts(before, _currentCode)) return;
    _provider.UnloadFont(std::exchange(_currentMeta, _provider.SelectFontFileMeta(_currentCode)));
    LoadCurrent();
}

void RateUsFontsController::LoadCurrent() {
    _currentFontFile = _currentMeta ? _provider.GetFontFile(*_currentMeta) : nullptr;
    // Raised even when there is no font file, so that listeners learn that the old fonts are gone.
    InvokeFontsUpdated();
}

}  // namespace quillora::widgets
