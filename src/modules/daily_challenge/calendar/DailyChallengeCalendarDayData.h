#pragma once

#include <functional>
#include <memory>

#include "core/time/DateTime.h"
#include "engine/base/Math.h"

namespace quillora::daily {

class DailyChallengeCalendarDayAbstractBehaviour;

/// The theme's colours for the days; all months share one.
struct DailyChallengeCalendarDayColorConfig {
    engine::Color ColorProgressBarBackSelected, ColorProgressBarBackDefault, ColorProgressBarSelected,
        ColorProgressBarDefault, ColorDaySelected, ColorDayLocked, ColorDayUnlocked, ColorCalendarBackground,
        TextCalendarDayShort;

    void UpdateColors();
};
using DayColors = std::shared_ptr<const DailyChallengeCalendarDayColorConfig>;

/// One day of the calendar.
struct DailyChallengeCalendarDayData {
    DailyChallengeCalendarDayData(core::DateTime date, core::DateTime monthDate, float progress, DayColors colorConfig,
                                  bool ignoreProgressForAnimation)
        : Date(date),
          MonthDate(monthDate),
          Progress(progress),
          IgnoreProgressForAnimation(ignoreProgressForAnimation),
          ColorConfig(std::move(colorConfig)) {}

    bool IsCompleted() const;

    core::DateTime Date, MonthDate;
    float Progress;
    bool IgnoreProgressForAnimation;  ///< completed just now: it looks open until its star has landed
    DayColors ColorConfig;

    // Set by the page that shows it.
    std::function<void(DailyChallengeCalendarDayAbstractBehaviour&, bool needSound)> OnClick;
    std::function<void(DailyChallengeCalendarDayAbstractBehaviour&, bool needAnimation)> OnUpdateSelection;
    std::function<bool()> IsSubscribe;
};

}  // namespace quillora::daily
