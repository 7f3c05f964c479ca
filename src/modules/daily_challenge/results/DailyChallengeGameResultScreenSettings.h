#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/time/DateTime.h"
#include "modules/daily_challenge/results/DailyChallengeWidgetPair.h"

namespace quillora::daily {

/// Gets the lower left and the upper right corner of the star, as shares of the screen.
using DailyChallengeGameResultScreenOpenCalendar = std::function<void(const std::array<engine::Vec2, 2>&)>;
/// Gets the screen's handler that removes a widget.
using DailyChallengeGameResultScreenAction = std::function<void(const widgets::WidgetTerminationRequestDelegate&)>;

/// What the game tells a result screen, at each opening.
struct DailyChallengeGameResultScreenSettings {
    struct UiData {
        float Progress = 0;  ///< of the day, from 0 to 1
        bool NeedParticles = false, NeedHideAnimation = false, NeedFadeOnStart = false, NeedShowRays = false;
        bool OverrideSorting = false;
        int SortingIndex = 0;
    };

    UiData Ui;
    core::DateTime Month;  ///< the day that was played
    std::vector<DailyChallengeWidgetPairLegacy> WidgetsLegacy;
    std::vector<DailyChallengeWidgetPair> Widgets;
    DailyChallengeGameResultScreenOpenCalendar OpenDailyChallengeCalendar;
    // These may be empty.
    DailyChallengeGameResultScreenAction InternalSubscribe, InternalUnsubscribe;
    std::function<void()> WidgetAnimationComplete;
};

struct DailyChallengeLoseScreenSettings : DailyChallengeGameResultScreenSettings {
    std::function<bool()> OnCheckForRestart;  ///< whether the screen is to hide itself for a restart
    std::function<void()> OnRestart;
};

}  // namespace quillora::daily
