#pragma once

#include <map>

#include "engine/assets/Bundle.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontFile.h"
#include "localization/fonts/TmpFontsControllerBase.h"
#include "net/resources/ResourcesProvider.h"

namespace quillora::widgets {

/// A bundle of fonts to download, and the codes of the languages that it serves.
struct RateUsTmpFontFileMeta {
    std::vector<std::string> Languages;
    std::string QgasLink;

    REFLECT(RateUsTmpFontFileMeta, (), Languages, QgasLink)
};

class RateUsFontsSettings : public engine::Settings {
public:
    std::vector<RateUsTmpFontFileMeta> Fonts;

    REFLECT(RateUsFontsSettings, (engine::Settings), Fonts)
};

/// Downloads and opens the bundles of fonts.
class RateUsTmpFontsProvider : public engine::Tracked {
public:
    RateUsTmpFontsProvider(engine::Ref<RateUsFontsSettings> settings,
                           engine::Ref<qgas::ResourcesProvider> resourcesProvider)
        : _settings(std::move(settings)), _resourcesProvider(std::move(resourcesProvider)) {}

    /// None when nothing serves the language.
    const RateUsTmpFontFileMeta* SelectFontFileMeta(const std::string& code) const;
    bool IsSameFonts(const std::string& code1, const std::string& code2) const;
    /// None while it isn't on the device; then it is downloaded, and `FontsUpdated` tells when it is.
    engine::Ref<localization::TmpFontFile> GetFontFile(const RateUsTmpFontFileMeta& meta);
    /// Its fonts go as soon as no label shows them any more.
    void UnloadFont(const RateUsTmpFontFileMeta* meta);

    engine::Event<const RateUsTmpFontFileMeta&> FontsUpdated;

private:
    bool IsFontDownloaded(const RateUsTmpFontFileMeta& meta);
    engine::Ref<localization::TmpFontFile> LoadFont(const RateUsTmpFontFileMeta& meta, const std::string& path);

    const engine::Ref<RateUsFontsSettings> _settings;
    const engine::Ref<qgas::ResourcesProvider> _resourcesProvider;
    std::map<const RateUsTmpFontFileMeta*, std::unique_ptr<engine::Bundle>> _bundles;
};

/// The fonts for the language of the window's own texts.
class RateUsFontsController : public localization::TmpFontsControllerBase {
public:
    RateUsFontsController(engine::Ref<localization::LocalizationControllerBase> localization,
                          engine::Ref<RateUsFontsSettings> settings,
                          engine::Ref<qgas::ResourcesProvider> resourcesProvider)
        : _localization(std::move(localization)), _provider(std::move(settings), std::move(resourcesProvider)) {}

    void Initialize();
    localization::ITmpFont* GetFont(localization::ProjectFontStyle style) const override;
    bool IsFontReady() const { return static_cast<bool>(_currentFontFile); }

private:
    void OnLanguageChange();
    void LoadCurrent();

    const engine::Ref<localization::LocalizationControllerBase> _localization;
    RateUsTmpFontsProvider _provider;
    std::string _currentCode;
    const RateUsTmpFontFileMeta* _currentMeta = nullptr;
    engine::Ref<localization::TmpFontFile> _currentFontFile;

    REFLECT(RateUsFontsController, (localization::TmpFontsControllerBase))
};

}  // namespace quillora::widgets
