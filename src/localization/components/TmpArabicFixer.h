#pragma once

#include "localization/LocalizationController.h"
#include "localization/components/Mirroring.h"

namespace quillora::localization {

/// Keeps a label whose text comes from elsewhere legible inside an object that is turned round for languages from right
/// to left.
class TmpArabicFixer : public engine::Component {
public:
    bool NeedArabicScaleInverse = true;
    bool AutomaticFirstUpdate = true;  ///< else somebody calls `UpdateTextValue` when the label is ready

    /// Sets the component up, once. It happens by itself before the first frame; on an object that is switched off,
    /// somebody calls it, and the label may then be one below.
    void Start();
    void UpdateTextValue();

protected:
    void onStarted() override { Start(); }

private:
    engine::Ref<LocalizationControllerBase> _localizationController;
    engine::Ref<engine::Label> _textField;
    Mirroring _mirroring;
    bool _isInitialized = false, _isInverted = false;

    REFLECT(TmpArabicFixer, (engine::Component), NeedArabicScaleInverse, AutomaticFirstUpdate)
};

}  // namespace quillora::localization
