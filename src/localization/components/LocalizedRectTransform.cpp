/*
 * Sets the object's mirroring by the language on creation and at each change of it; without a
 * controller it does neither, which is why UpdateArabic can use the pointer unchecked.
 */
#include "localization/components/LocalizedRectTransform.h"

namespace quillora::localization {

void LocalizedRectTransform::onCreated() {
    _mirroring = Mirroring(rect(), nullptr);
    _localizationController = LocalizationControllerBase::Instance();
    if (!_localizationController) return;
    UpdateArabic();
    _localizationController->OnLanguageChange().subscribe(this, &LocalizedRectTransform::UpdateArabic);
}

void LocalizedRectTransform::UpdateArabic() {
    if (NeedArabicScaleInverse) _mirroring.Apply(_localizationController->IsArabic(), NeedInversePosition);
}

}  // namespace quillora::localization
