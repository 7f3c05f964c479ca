/*
 * Start finds the label, records how it stands and subscribes to language changes; from then on an
 * update flips the label only when its state and the language's direction disagree.
 */
#include "localization/components/TmpArabicFixer.h"

namespace quillora::localization {

void TmpArabicFixer::Start() {
    // The flag is set before the label is looked for, so a call that finds none still counts as
    // the one set-up.
    if (std::exchange(_isInitialized, true)) return;
    _localizationController = LocalizationControllerBase::Instance();
    _textField = get<engine::Label>();
    if (!_textField && !object().activeInHierarchy()) _textField = getInChildren<engine::Label>();
    if (!_textField || !_localizationController) return;
    _mirroring = Mirroring(_textField->rect(), _textField);
    if (AutomaticFirstUpdate) UpdateTextValue();
    _localizationController->OnLanguageChange().subscribe(this, &TmpArabicFixer::UpdateTextValue);
}

void TmpArabicFixer::UpdateTextValue() {
    if (!_textField || !_localizationController) return;
    if (!NeedArabicScaleInverse || _isInverted == _localizationController->IsArabic()) return;
    _isInverted = !_isInverted;
    _mirroring.ApplyAboutPivot(_isInverted);
}

}  // namespace quillora::localization
