#pragma once

#include "localization/components/LocalizedTmpTextField.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/results/DailyChallengeGameResultScreen.h"

namespace quillora::daily {

/// After a day's puzzle that was won or drawn.
class DailyChallengeWinScreen : public DailyChallengeGameResultScreen,
                                public ui::IOpen<DailyChallengeGameResultScreenSettings> {
public:
    std::string ScreenId() const override { return DailyChallengeAnalytics::WinScreenId; }
    void Open(const DailyChallengeGameResultScreenSettings& settings) override {
        DailyChallengeGameResultScreen::Open(settings);
    }

protected:
    void OnFirstShow() override;

private:
    engine::Ref<localization::LocalizedTmpTextField> _heading;
    engine::Ref<engine::Label> _description;

    REFLECT(DailyChallengeWinScreen, (DailyChallengeGameResultScreen), _heading, _description)
};

}  // namespace quillora::daily
