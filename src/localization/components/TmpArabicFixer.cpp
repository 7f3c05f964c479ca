#include "localization/components/TmpArabicFixer.h"

namespace quillora::localization {

void TmpArabicFixer::onStarted() {
    _localizationController = LocalizationControllerBase::Instance();
    _textField = get<engine::Label>();
    if (!_textField || !_localizationController) return;
    _mirroring = Mirroring(rect(), _textField);
    if (AutomaticFirstUpdate) UpdateTextValue();
    _localizationController->OnLanguageChange().subscribe(this, &TmpArabicFixer::UpdateTextValue);
}

void TmpArabicFixer::UpdateTextValue() {
    if (!_textField || !NeedArabicScaleInverse || _isInverted == _localizationController->IsArabic()) return;
    _isInverted = !_isInverted;
    _mirroring.ApplyAboutPivot(_isInverted);
}

}  // namespace quillora::localization
