#pragma once

#include "engine/text/Label.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/results/DailyChallengeGameResultScreen.h"

namespace quillora::daily {

/// After a day's puzzle that was lost; it offers another try.
class DailyChallengeLoseScreen : public DailyChallengeGameResultScreen,
                                 public ui::IOpen<DailyChallengeLoseScreenSettings> {
public:
    std::string ScreenId() const override { return DailyChallengeAnalytics::LoseScreenId; }
    void Open(const DailyChallengeLoseScreenSettings& settings) override;

protected:
    void OnInit() override { ScaleFlares(); }
    void OnFirstShow() override;
    void OnSubscribe() override;
    void onRectChanged() override { ScaleFlares(); }
    void NextLevel() override;
    void OnBack() override;

private:
    void OnRestart();
    void ScaleFlares();

    engine::Ref<engine::Label> _title;
    engine::Ref<engine::Button> _buttonRestart;
    engine::Ref<ui::DeviceSpecificFloat> _flaresScale;
    engine::Ref<engine::RectTransform> _flares;

    std::function<bool()> _onCheckForRestart;
    Action _onRestart;
    bool _isBacking = false;

    REFLECT(DailyChallengeLoseScreen, (DailyChallengeGameResultScreen), _title, _buttonRestart, _flaresScale, _flares)
};

}  // namespace quillora::daily
