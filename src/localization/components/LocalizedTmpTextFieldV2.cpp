/*
 * A new key is stored and drawn at once: its text is looked up, shaped when the language is
 * Arabic, and given to the label with the matching direction before listeners hear of it.
 */
#include "localization/components/LocalizedTmpTextFieldV2.h"

#include "localization/arabic/ArabicFixer.h"

namespace quillora::localization {

void LocalizedTmpTextFieldV2::SetKey(std::string key) {
    _key = std::move(key);
    UpdateTextValue();
}

void LocalizedTmpTextFieldV2::UpdateTextValue() {
    // Without a label or controller the key is merely kept, and a later update shows it.
    if (!_textField || !_localizationController) return;
    std::string text = _localizationController->GetValueByKey(_key);
    if (IsArabic() && NeedArabicFix) text = ArabicFixer::Fix(text, false, false, false, NeedPreserveTags);
    _textField->setText(std::move(text));
    _textField->setRightToLeft(IsArabic());
    if (NeedScaleInverse) Mirror(NeedInversePosition);
    Changed.raise();
}

}  // namespace quillora::localization
