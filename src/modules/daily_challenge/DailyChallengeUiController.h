#pragma once

#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindowSettings.h"

namespace quillora::ui {
class IWindowController;
}

namespace quillora::daily {

/// Opens the calendar.
class DailyChallengeUiController {
public:
    DailyChallengeUiController(DailyChallengeController& controller, DailyChallengeCalendarDataController& calendarData)
        : _controller(controller), _calendarDataController(calendarData) {}
    void Initialize() { _isInitialized = true; }

    /// `corners`: of the star that is to fly in. Without `openMonth` the calendar's data chooses the month.
    /// `resetSelectedMonth` forgets the level that was played last. None when it didn't open.
    ui::IWindowController* OpenCalendar(ShowCalendarPlacement placement,
                                        std::optional<DailyChallengeUiUtils::Corners> corners, core::DateTime openMonth,
                                        bool resetSelectedMonth, bool autoClickPlay);
    ui::IWindowController* OpenCalendarWindow(const DailyChallengeCalendarWindowSettings& settings,
                                              ShowCalendarPlacement placement);

    engine::TemplateOf<ui::TabBarController> GetTabBarPrefab() const;
    /// Of the last opening.
    ShowCalendarPlacement ActualPlacement() const { return _actualPlacement; }

private:
    DailyChallengeController& _controller;
    DailyChallengeCalendarDataController& _calendarDataController;
    bool _isInitialized = false;
    ShowCalendarPlacement _actualPlacement = ShowCalendarPlacement::banner;
};

}  // namespace quillora::daily
