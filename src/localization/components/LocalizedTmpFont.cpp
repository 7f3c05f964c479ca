/*
 * Applies right-to-left mode and mirroring by language; the label is sought among the children
 * only when the object has none itself and is inactive in the hierarchy.
 */
#include "localization/components/LocalizedTmpFont.h"

namespace quillora::localization {

engine::Ref<engine::Label> LocalizedTmpFont::FindLabel() {
    if (auto* own = get<engine::Label>()) return own;
    return object().activeInHierarchy() ? nullptr : getInChildren<engine::Label>();
}

void LocalizedTmpFont::OnLanguageChange() {
    if (!_textField) return;
    if (NeedArabicRtlSet) _textField->setRightToLeft(IsArabic());
    if (NeedArabicScaleInverse) Mirror(NeedInversePosition);
}

}  // namespace quillora::localization
