#pragma once

#include <functional>
#include <optional>

#include "modules/daily_challenge/layout/DailyChallengeUiUtils.h"
#include "ui/framework/controls/tabs/TabBarButton.h"

namespace quillora::daily {

struct DailyChallengeCalendarWindowSettings {
    std::function<void(ui::TabBarButtonType)> OnTabBarClick;  ///< another tab was tapped, and the window has gone
    std::function<void()> OnBackEscape;
    /// Where the star stood on the win screen; from there it flies into its day.
    std::optional<DailyChallengeUiUtils::Corners> StarCorners;
    bool AutoClickPlay = false;
};

}  // namespace quillora::daily
