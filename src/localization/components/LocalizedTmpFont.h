#pragma once

#include "localization/components/LocalizedTmpComponent.h"

namespace quillora::localization {

/// Gives a label whose text comes from elsewhere the current language's font.
class LocalizedTmpFont : public LocalizedTmpComponent {
public:
    bool NeedArabicRtlSet = false;  ///< the label's right-to-left mode follows the language
    bool NeedArabicScaleInverse = false;
    bool NeedInversePosition = false;

protected:
    engine::Ref<engine::Label> FindLabel() override;
    void OnLanguageChange() override;

private:
    REFLECT(LocalizedTmpFont, (LocalizedTmpComponent), NeedArabicRtlSet, NeedArabicScaleInverse, NeedInversePosition)
};

}  // namespace quillora::localization
