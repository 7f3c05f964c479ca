/*
 * Sets up a label's mirroring, controllers, font and text in one pass through Start, then follows
 * the controllers' events. What differs between components lies in virtual methods, which Start
 * calls in a fixed order: the label first, since the mirroring and the font need it, then the
 * controllers. Either controller may be null, and its events are then not followed.
 */
#include "localization/components/LocalizedTmpComponent.h"

namespace quillora::localization {

void LocalizedTmpComponent::Start() {
    // The flag is set before the work, so a second call, from onStarted or elsewhere, returns at
    // once.
    if (std::exchange(_isInitialized, true)) return;
    _textField = FindLabel();
    _mirroring = Mirroring(_textField ? _textField->rect() : rect(), _textField);
    _localizationController = CreateLocalizationController();
    _fontsController = CreateFontsController();
    UpdateFonts();
    OnLanguageChange();
    if (_localizationController) {
        _localizationController->OnLanguageChange().subscribe(this, &LocalizedTmpComponent::OnLanguageChange);
        _localizationController->TextComponentsUpdate.subscribe(this, &LocalizedTmpComponent::OnTextComponentsUpdate);
    }
    if (_fontsController) _fontsController->FontsUpdated.subscribe(this, &LocalizedTmpComponent::UpdateFonts);
}

engine::Ref<LocalizationControllerBase> LocalizedTmpComponent::CreateLocalizationController() {
    return LocalizationControllerBase::Instance();
}
engine::Ref<TmpFontsControllerBase> LocalizedTmpComponent::CreateFontsController() {
    return TmpFontsControllerBase::Instance();
}

void LocalizedTmpComponent::SetProjectFontStyle(localization::ProjectFontStyle style) {
    if (style == FontStyle) return;
    FontStyle = style;
    UpdateFonts();
}

void LocalizedTmpComponent::UpdateFonts() {
    ITmpFont* font = _fontsController && _textField ? _fontsController->GetFont(FontStyle) : nullptr;
    // Without a font, label or controller everything stays as it was and Changed isn't raised.
    if (!font) return;
    _textField->setFont(font->Asset);
    if (NeedUpdateFontStyleSettings) {
        _textField->setCharacterSpacing(font->CharSpace);
        _textField->setLineSpacing(font->LineSpace);
        _textField->setFontSize(static_cast<float>(font->FontSize));
        _textField->setMaxSize(static_cast<float>(font->FontSize));
    }
    Changed.raise();
}

}  // namespace quillora::localization
