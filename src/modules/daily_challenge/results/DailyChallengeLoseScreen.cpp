#include "modules/daily_challenge/results/DailyChallengeLoseScreen.h"

#include <algorithm>
#include <cmath>

#include "modules/common/text/LabelText.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/results/ResultServices.h"

namespace quillora::daily {

using LoseScreenAction = DailyChallengeAnalytics::LoseScreenAction;

void DailyChallengeLoseScreen::Open(const DailyChallengeLoseScreenSettings& settings) {
    DailyChallengeGameResultScreen::Open(settings);
    _onCheckForRestart = settings.OnCheckForRestart;
    _onRestart = settings.OnRestart;
    _isBacking = false;
}

void DailyChallengeLoseScreen::OnFirstShow() {
    const int percent = static_cast<int>(std::clamp(std::floor(Settings().Ui.Progress * 100), 0.f, 100.f));
    const char* title = results::HasStar(Settings().Month) ? "dc_losescreen_has_star"
                        : percent > 0                      ? Constants::LoseScreenProgressTitle
                                                           : "dc_losescreen_no_progress";
    modules::ShowTranslated(*_title, title, percent);
    results::ReportLoseScreen(WidgetNames(), percent);
}

void DailyChallengeLoseScreen::OnSubscribe() {
    DailyChallengeGameResultScreen::OnSubscribe();
    _clicks.add(_buttonRestart->onClick.subscribe(this, &DailyChallengeLoseScreen::OnRestart));
}

void DailyChallengeLoseScreen::NextLevel() {
    if (IsWidgetAnimationInProgress()) return;
    DailyChallengeAnalytics::DailyChallengeLoseScreenClose(
        WidgetNames(), _isBacking ? LoseScreenAction::back : LoseScreenAction::calendar);
    DailyChallengeGameResultScreen::NextLevel();
}

void DailyChallengeLoseScreen::OnBack() {
    _isBacking = true;
    DailyChallengeGameResultScreen::OnBack();
    _isBacking = false;
}

void DailyChallengeLoseScreen::OnRestart() {
    if (IsWidgetAnimationInProgress()) return;
    DailyChallengeAnalytics::DailyChallengeLoseScreenClose(WidgetNames(), LoseScreenAction::restart);
    results::PlayClick();
    const Action restart = _onRestart;
    if (_onCheckForRestart && _onCheckForRestart()) HideItself();
    if (restart) restart();
}

void DailyChallengeLoseScreen::ScaleFlares() {
    _flares->setScale({_flaresScale->Value(), _flaresScale->Value(), 1});
}

}  // namespace quillora::daily
