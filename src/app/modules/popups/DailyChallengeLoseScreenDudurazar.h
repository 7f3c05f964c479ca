#pragma once

#include "modules/daily_challenge/results/DailyChallengeLoseScreen.h"

namespace quillora::app {

/// The daily challenge's lose screen, with the live events' second chance: that comes when the widgets are there, and
/// before they show what the loss has cost.
class DailyChallengeLoseScreenDudurazar : public daily::DailyChallengeLoseScreen {
protected:
    void ShowWidgetsAnimation(Action onSubscribe, Action onFinallyDone) override;

private:
    REFLECT(DailyChallengeLoseScreenDudurazar, (daily::DailyChallengeLoseScreen))
};

}  // namespace quillora::app
