/*
 * A language change flips the sign of the object's horizontal scale when its state no longer fits
 * the language. If the object is off, the flip waits until it is enabled.
 */
#include "localization/components/TransformArabicFixer.h"

#include "core/extensions/Objects.h"
#include "localization/LocalizationController.h"

namespace quillora::localization {

void TransformArabicFixer::onCreated() {
    const auto controller = LocalizationControllerBase::Instance();
    if (!controller) return;
    controller->OnLanguageChange().subscribe(this, &TransformArabicFixer::OnLocalizationChanged);
    OnLocalizationChanged();
}

void TransformArabicFixer::onEnabled() {
    if (_isDirty) UpdateTransform();
}

void TransformArabicFixer::UpdateTransform() {
    OnUpdateTransform();
    _isDirty = false;
}

void TransformArabicFixer::OnLocalizationChanged() {
    const bool isWrong = LocalizationControllerBase::Instance()->IsArabic() != _alreadyReverted;
    // Worked out afresh at every change: going to Arabic and back while the object is off leaves
    // nothing to do when it is enabled.
    _isDirty = isWrong && !object().activeInHierarchy();
    if (isWrong && !_isDirty) OnUpdateTransform();
}

// This toggles and doesn't set, so a second call undoes the first.
void TransformArabicFixer::OnUpdateTransform() {
    _alreadyReverted = !_alreadyReverted;
    extensions::SetScaleX(rect(), -rect().scale().x);
}

}  // namespace quillora::localization
