/*
 * A language change leads to a new font file only when the provider says that the fonts differ;
 * then the old group is unloaded, the new one selected and its file loaded, and listeners are
 * told. When the provider later announces a download, the same loading step runs again for the
 * current group. Initialize must come first, as it subscribes to both events and loads the first
 * fonts.
 */
#include "localization/fonts/TmpFontsController.h"

namespace quillora::localization {

engine::Ref<TmpFontsControllerBase> TmpFontsControllerBase::_Instance;

TmpFontsController::TmpFontsController(engine::Ref<LocalizationControllerBase> localization,
                                       engine::Ref<TmpFontsControllerSettings> settings, TmpFontsControllerSetup setup)
    : _localization(std::move(localization)), _fontsProvider(std::move(settings), std::move(setup)) {}

void TmpFontsController::Initialize() {
    _Instance = this;
    _fontsProvider.FontsUpdated.subscribe(this, &TmpFontsController::OnFontsArrived);
    _localization->OnLanguageChange().subscribe(this, &TmpFontsController::OnLanguageChange);
    // The current code is still empty here, which IsSameFonts never takes for the same, so the
    // first fonts do get loaded.
    OnLanguageChange();
}

ITmpFont* TmpFontsController::GetFont(ProjectFontStyle style) const {
    if (!_currentFontFile) return nullptr;
    const auto& fonts = _currentFontFile->Fonts;
    const auto font = std::find_if(fonts.begin(), fonts.end(), [&](const TmpFont& one) { return one.Style == style; });
    return font == fonts.end() ? nullptr : &*font;
}

void TmpFontsController::OnLanguageChange() {
    const std::string code = _localization->GetActual();
    const bool isSame = _fontsProvider.IsSameFonts(_currentCode, code);
    _currentCode = code;
    if (isSame) return;
    if (_currentFontFileMeta) _fontsProvider.UnloadFont(*_currentFontFileMeta);
    _currentFontFileMeta = _fontsProvider.SelectFontFileMeta(code);
    LoadFonts();
}

void TmpFontsController::OnFontsArrived(const TmpFontFileMeta& meta) {
    // Groups are told apart by address. A download for a language that has been left in the
    // meantime is ignored here.
    if (&meta == _currentFontFileMeta) LoadFonts();
}

void TmpFontsController::LoadFonts() {
    _currentFontFile = _currentFontFileMeta ? _fontsProvider.GetFontFile(*_currentFontFileMeta) : nullptr;
    InvokeFontsUpdated();
}

}  // namespace quillora::localization
