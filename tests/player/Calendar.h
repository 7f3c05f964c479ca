#pragma once

#include "modules/daily_challenge/ViewServices.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "player/GamePlayer.h"

/// For a player of the daily challenge's calendar.
namespace calendar {

using quillora::core::DateTime;
using Page = quillora::daily::DailyChallengeCalendarMonthBehaviour;

/// In the menu at noon of that day, as somebody who has read how the daily challenge goes.
inline void startOn(GamePlayer& player, DateTime day) {
    player.setDate(day.AddHours(12).As(quillora::core::DateTimeKind::Utc));
    player.startInMenu();
    quillora::daily::Controller().Data().IsTutorialShown = true;
}

/// As if they had been played at an earlier start.
inline void remember(DateTime first, int days, float progress = 1) {
    for (int day = 0; day < days; ++day)
        quillora::daily::Controller().DataController().UpdateProgressForDay(first.AddDays(day), progress);
}

/// By its picture, as the banner may bear the same name.
inline void tapTab(GamePlayer& player) {
    player.tapPicture("controls/icons/calendar");
}

inline void open(GamePlayer& player) {
    tapTab(player);
    player.waitForScreen("dc_calendar");
}

/// The calendar explains itself when it first opens.
inline void readTutorial(GamePlayer& player) {
    player.waitForScreen("dc_tutorial");
    player.tapText(player.text("dc_tutorial_continue"));
    player.tapText(player.text("dc_tutorial_continue"));
    player.tapText(player.text("dc_tutorial_ok"));
}

inline Page& page(const GamePlayer& player) {
    return *player.find<quillora::daily::DailyChallengeCalendarWindow>()->GetCurrentMonth();
}

/// Of the month that is shown.
inline Page::Day& day(const GamePlayer& player, int number) {
    return *page(player).FindDay(page(player).Data()->MonthDate.AddDays(number - 1));
}

inline int selectedDay(const GamePlayer& player) {
    return page(player).SelectedDay().Data()->Date.Day();
}

}  // namespace calendar
