#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"

#include "modules/common/text/LabelText.h"
#include "modules/daily_challenge/results/ResultServices.h"

namespace quillora::daily {

void DailyChallengeWinScreen::OnFirstShow() {
    const core::DateTime day = Settings().Month;
    const std::string date = modules::Translated(engine::fillPattern("month_{0:00}_day", day.Month()), day.Day());
    modules::ShowTranslated(*_description, "dc_complete_no_reward", date);
    results::ReportWinScreen(WidgetNames());
}

}  // namespace quillora::daily
