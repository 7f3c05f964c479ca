/*
 * Keeps the language code, its font group and the loaded font file in step, and serves styles from
 * that file. The localization controller and the provider drive it through events, and GetFont
 * merely reads what the last load left.
 */
#pragma once

#include "core/log/Tag.h"
#include "localization/LocalizationController.h"
#include "localization/fonts/TmpFontsControllerBase.h"
#include "localization/fonts/TmpFontsProvider.h"

namespace quillora::localization {

/// The game's fonts, which change with its language.
class TmpFontsController : public TmpFontsControllerBase {
public:
    static inline const log::Tag LogTag{"[TmpFontsController]"};

    TmpFontsController(engine::Ref<LocalizationControllerBase> localization,
                       engine::Ref<TmpFontsControllerSettings> settings, TmpFontsControllerSetup setup);
    /// Makes it the program's one.
    void Initialize();
    ITmpFont* GetFont(ProjectFontStyle style) const override;

private:
    void OnLanguageChange();
    void OnFontsArrived(const TmpFontFileMeta& meta);
    void LoadFonts();

    const engine::Ref<LocalizationControllerBase> _localization;
    TmpFontsProvider _fontsProvider;
    // None before Initialize or when no group serves the language; GetFont then finds nothing.
    engine::Ref<TmpFontFile> _currentFontFile;
    // Points into the list in the provider's settings, which must therefore not be rebuilt while
    // this is in use.
    const TmpFontFileMeta* _currentFontFileMeta = nullptr;
    std::string _currentCode;

    REFLECT(TmpFontsController, (TmpFontsControllerBase))
};

}  // namespace quillora::localization
