#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"

#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/DayInDate.h"
#include "modules/daily_challenge/results/ResultServices.h"

namespace quillora::daily {

void DailyChallengeWinScreen::OnFirstShow() {
    const core::DateTime day = Settings().Month;
    _heading->SetKeyProperty(results::IsStarNew(day) ? "dc_winscreen_heading" : "dc_winscreen_had_star");
    const std::string key = engine::fillPattern(Constants::MonthForBannerAndWinScreen, day.Format("MM"));
    modules::ShowTranslated(*_description, Constants::WinDescription, modules::Translated(key, DayInDate(day)));
    results::ReportWinScreen(WidgetNames());
}

}  // namespace quillora::daily
