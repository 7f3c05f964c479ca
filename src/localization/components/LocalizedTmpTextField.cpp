/*
 * Fetches the key's text, fixes it for Arabic and shows it, then has its lines turned round if
 * asked to. UpdateTextValue keeps the text without breaks, and onRectChanged can use it to break
 * the lines again when the width changes. While the rect has next to no width, the first turn is
 * put off until a rect change brings a real one.
 */
#include "localization/components/LocalizedTmpTextField.h"

#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/TMProTextExt.h"

namespace quillora::localization {

namespace {

constexpr float RectTransformSizeDelta = 0.1f;  // a width below is none, a smaller change of it doesn't count

}  // namespace

void LocalizedTmpTextField::SetKeyProperty(std::string key) {
    _key = std::move(key);
    UpdateTextValue();
}

void LocalizedTmpTextField::UpdateFonts() {
    if (NeedUpdateFonts) LocalizedTmpComponent::UpdateFonts();
}

void LocalizedTmpTextField::UpdateTextValue() {
    if (!_textField || !_localizationController) return;
    std::string text = _localizationController->GetValueByKey(_key);
    if (NeedArabicScaleInverse) Mirror(NeedInversePosition);
    if (IsArabic() && NeedArabicFix) {
        if (NeedPreserveTags) {
            // The tagged text is kept as a member, since the line fix later cuts its parts by
            // position.
            _taggedString = ArabicTaggedString(text);
            _taggedString.ApplyAndSplitLtr();
            text = _taggedString.ConstructLtr();
        } else {
            text = ArabicFixer::Fix(text, false, UseHinduIfPossible && _localizationController->UseHindu());
        }
    }
    _textField->setText(text);
    if (IsArabic() && NeedFixLinesOrder) {
        _arabicTextWithoutBreaks = std::move(text);
        _hasDelayedLinesOrderFix = rect().width() <= RectTransformSizeDelta;
        if (!_hasDelayedLinesOrderFix) FixArabicLinesOrder();
    }
    Changed.raise();
}

void LocalizedTmpTextField::onRectChanged() {
    if (!IsInitialized() || !isActiveAndEnabled() || !NeedArabicFix || !NeedFixLinesOrder) return;
    const float width = rect().width();
    if (_hasDelayedLinesOrderFix && width > RectTransformSizeDelta) {
        _hasDelayedLinesOrderFix = false;
        if (IsArabic()) {
            FixArabicLinesOrder();
            return;
        }
    }
    // After a fix at width 200, a change to 200.05 is ignored. The kept text is needed here
    // because the label's own already has the breaks for the last width.
    if (NeedFixLinesOrderDynamically && IsArabic() && !_arabicTextWithoutBreaks.empty() &&
        std::fabs(width - _previousTransformWidth) > RectTransformSizeDelta) {
        _previousTransformWidth = width;
        FixArabicLinesOrder(_arabicTextWithoutBreaks);
    }
}

void LocalizedTmpTextField::FixArabicLinesOrder(const std::string& text) {
    if (!_textField) return;
    // With tags the text given isn't used, as _taggedString holds it.
    if (NeedPreserveTags)
        TMProTextExt::FixArabicLinesTagged(*_textField, _taggedString);
    else
        TMProTextExt::FixArabicLines(*_textField, true, text);
}

}  // namespace quillora::localization
