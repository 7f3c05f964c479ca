#pragma once

#include "localization/LocalizationController.h"
#include "localization/components/Mirroring.h"

namespace quillora::localization {

/// Shows the text of a key in the current language in a label that keeps its own font.
class LocalizedTextField : public engine::Component {
public:
    std::string Key;
    bool NeedArabicScaleInverse = true;
    bool NeedArabicFix = true;  ///< joins the letters of languages from right to left and puts them in visual order

    /// Shows the text again.
    void UpdateTextValue();

protected:
    void onStarted() override;

private:
    engine::Ref<LocalizationControllerBase> _localizationController;
    engine::Ref<engine::Label> _textField;
    Mirroring _mirroring;

    REFLECT(LocalizedTextField, (engine::Component), Key, NeedArabicScaleInverse, NeedArabicFix)
};

}  // namespace quillora::localization
