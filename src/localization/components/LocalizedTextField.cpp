/*
 * Looks up the key, fixes the result for Arabic if asked to, and sets it in the label, at the
 * start and at each change of language.
 */
#include "localization/components/LocalizedTextField.h"

#include "localization/arabic/ArabicFixer.h"

namespace quillora::localization {

void LocalizedTextField::onStarted() {
    _localizationController = LocalizationControllerBase::Instance();
    _textField = get<engine::Label>();
    if (!_textField || !_localizationController) return;
    _mirroring = Mirroring(rect(), _textField);
    UpdateTextValue();
    _localizationController->OnLanguageChange().subscribe(this, &LocalizedTextField::UpdateTextValue);
}

void LocalizedTextField::UpdateTextValue() {
    // A call from outside may come before onStarted has found the label and the controller; it
    // then does nothing, and onStarted shows the text.
    if (!_textField || !_localizationController) return;
    const bool isArabic = _localizationController->IsArabic();
    if (NeedArabicScaleInverse) _mirroring.ApplyAboutPivot(isArabic);
    std::string text = _localizationController->GetValueByKey(Key);
    _textField->setText(isArabic && NeedArabicFix ? ArabicFixer::Fix(text) : text);
}

}  // namespace quillora::localization
