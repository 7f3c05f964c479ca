#pragma once

#include <string>

#include "engine/text/Label.h"

namespace quillora::game {
class SaveDataManager;
}

namespace quillora::kit {

/// Says which puzzle is next: below a title, or, as the remote configuration has it, in the title's place.
class NumberedLevelsVisual : public engine::Component {
public:
    /// The ordinary games finished in a locale. The tutorial counts as one, in whichever locale of the language it was.
    static int GetTotalMatchCount(const std::string& locale, const game::SaveDataManager& saveDataManager);

    void Disable() { _levelIndexLabel->setText(""); }

protected:
    void onCreated() override;
    void onEnabled() override { UpdateText(); }

private:
    void UpdateText();

    // Each text has a place for the number.
    std::string _levelIndexLocalizationKey, _levelIndexPlaybuttonMode1LocalizationKey,
        _levelIndexPlaybuttonMode2LocalizationKey;
    bool _updateWhenLevelIndexChanged = false, _updateOnLocaleChanged = false;
    engine::Ref<engine::Label> _topLabel, _levelIndexLabel, _levelIndexPlaybuttonLabel;

    REFLECT(NumberedLevelsVisual, (engine::Component), _levelIndexLocalizationKey,
            _levelIndexPlaybuttonMode1LocalizationKey, _levelIndexPlaybuttonMode2LocalizationKey,
            _updateWhenLevelIndexChanged, _updateOnLocaleChanged, _topLabel, _levelIndexLabel,
            _levelIndexPlaybuttonLabel)
};

}  // namespace quillora::kit
