#pragma once

#include "localization/LocalizationController.h"
#include "localization/components/Mirroring.h"

namespace quillora::localization {

/// Keeps an object as it is inside one that is turned round for languages from right to left.
class LocalizedRectTransform : public engine::Component {
public:
    bool NeedArabicScaleInverse = true;
    bool NeedInversePosition = false;  ///< for one that stands in no turned object: moves it to the other side

protected:
    void onCreated() override;

private:
    void UpdateArabic();

    engine::Ref<LocalizationControllerBase> _localizationController;
    Mirroring _mirroring;

    REFLECT(LocalizedRectTransform, (engine::Component), NeedArabicScaleInverse, NeedInversePosition)
};

}  // namespace quillora::localization
