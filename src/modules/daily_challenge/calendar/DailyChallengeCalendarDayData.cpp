/*
 * Fills the shared colours of the calendar's days from the current theme and tells whether a day
 * is solved. The colours are stored values, so UpdateColors has to run again after a change of
 * theme. Holders of the shared config then read the new ones without being given another.
 */
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayData.h"

#include "modules/daily_challenge/Constants.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::daily {

void DailyChallengeCalendarDayColorConfig::UpdateColors() {
    const auto color = [](std::string_view key) { return ui::ThemeManager::GetColorStatic(key); };
    ColorProgressBarBackSelected = color("calendar_day_progress_bar_back_selected");
    ColorProgressBarBackDefault = color("calendar_day_progress_bar_back_default");
    ColorProgressBarSelected = color("calendar_day_progress_bar_select");
    ColorProgressBarDefault = color("calendar_day_progress_bar_default");
    ColorDaySelected = color("text_calendar_day_selected");
    ColorDayLocked = color("text_calendar_day_locked");
    ColorDayUnlocked = color("text_calendar_day_unlocked");
    ColorCalendarBackground = color("back_calendar_month");
    TextCalendarDayShort = color("text_calendar_day_short");
}

// Goes by Progress alone; IgnoreProgressForAnimation doesn't alter the answer, so a day that still
// looks open may already count as completed.
bool DailyChallengeCalendarDayData::IsCompleted() const {
    return IsDayComplete(Progress);
}

}  // namespace quillora::daily
