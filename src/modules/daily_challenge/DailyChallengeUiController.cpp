/*
 * Opens the calendar window and gives it the callbacks that lead back to the game. OpenCalendar
 * settles which month is selected, packs the game's callbacks into settings and passes them to
 * OpenCalendarWindow, which needs a windows manager to show anything. Initialize must come first,
 * as until then OpenCalendar returns null and GetTabBarPrefab an empty template.
 */
#include "modules/daily_challenge/DailyChallengeUiController.h"

#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::daily {

ui::IWindowController* DailyChallengeUiController::OpenCalendar(ShowCalendarPlacement placement,
                                                                std::optional<DailyChallengeUiUtils::Corners> corners,
                                                                core::DateTime openMonth, bool resetSelectedMonth,
                                                                bool autoClickPlay) {
    if (!_isInitialized) return nullptr;
    // The reset comes before the explicit month, so a month passed by the caller wins even when
    // both are asked for. A default DateTime stands for no month.
    if (resetSelectedMonth) _calendarDataController.ResetCalendarSelectedMonth();
    if (openMonth != core::DateTime()) _calendarDataController.SetCalendarSelectedMonth(openMonth);
    // Copied into the callbacks, so they reach the game without going through this controller.
    const auto game = _controller.InitializationData().AdapterUi;
    return OpenCalendarWindow({.OnTabBarClick = [game](ui::TabBarButtonType tab) { game->OnTabBarClick(tab); },
                               .OnBackEscape = [game] { game->OnBackEscape(); },
                               .StarCorners = corners,
                               .AutoClickPlay = autoClickPlay},
                              placement);
}

ui::IWindowController* DailyChallengeUiController::OpenCalendarWindow(
    const DailyChallengeCalendarWindowSettings& settings, ShowCalendarPlacement placement) {
    // Recorded before the windows manager is looked up, so ActualPlacement changes even when null
    // is returned below, while analytics hears only of calls that reached Open.
    _actualPlacement = placement;
    ui::IWindowsManager* windows = _controller.AdapterUi().GetWindowsManager();
    if (!windows) return nullptr;
    ui::IWindowController* window = windows->Open<DailyChallengeCalendarWindow>(settings, false);
    DailyChallengeAnalytics::DailyChallengeCalendarShow(placement, _controller.GetPackLoadingState());
    return window;
}

engine::TemplateOf<ui::TabBarController> DailyChallengeUiController::GetTabBarPrefab() const {
    return _isInitialized ? _controller.InitializationData().TabBarPrefab : engine::TemplateOf<ui::TabBarController>();
}

}  // namespace quillora::daily
