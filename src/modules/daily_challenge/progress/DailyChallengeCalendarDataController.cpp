/*
 * Turns the progress records into the months and days of the calendar and picks the month it opens
 * on. Initialize has to come first, as it stores the data controller that the other methods read
 * from. Progress on a single day renews one month in place, while replaced data, a new date or a
 * new theme rebuilds the whole list. The opening month and the cup indices are positions in that
 * list, so they must be worked out after it.
 */
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::daily {

using core::DateTime;
using Time = DailyChallengeTimeManager;

void DailyChallengeCalendarDataController::Initialize(DailyChallengeDataController& dataController,
                                                      DailyChallengeController& controller) {
    _dataController = &dataController;
    dataController.ProgressChanged.subscribe(this, [this](const DailyChallengeMonthDataModel&, DateTime date) {
        // A new locale forgets begun days, also of months before its first, which would be listed after the last.
        if (IndexOf(date) < 0) return;
        UpdateCurrentMonth(date);
        UpdateSelectedMonth(date);
        CalendarDataChanged.raise();
    });
    dataController.MigrationCompleted.subscribe(this, &DailyChallengeCalendarDataController::Rebuild);
    dataController.UpdateAwardState.subscribe(
        this, [this](const DailyChallengeMonthDataModel&, DateTime date) { UpdateCurrentMonth(date); });
    // UpdateCurrentMonth and UpdateSelectedMonth read both fields, so this event has to arrive
    // before ProgressChanged for the completed day to be marked and its month opened.
    dataController.LevelComplete.subscribe(this, [this](DateTime date, float progress) {
        CurrentLevelDate = date;
        IsLevelCompleted = IsDayComplete(progress);
    });
    controller.OnDateChanged.subscribe(this, &DailyChallengeCalendarDataController::Rebuild);
    ui::ThemeManager::OnThemeChanged.subscribe(this, &DailyChallengeCalendarDataController::Rebuild);
    Rebuild();
}

void DailyChallengeCalendarDataController::Rebuild() {
    // The colours come first, because the days made next all share this one config.
    _colorConfig->UpdateColors();
    UpdateAllData();
    UpdateSelectedMonth(Time::Today());
    CalendarDataChanged.raise();
}

DailyChallengeCalendarDataController::MonthPtr DailyChallengeCalendarDataController::GetMonthByIndex(int index) const {
    return index >= 0 && index < std::ssize(_monthsDataList) ? _monthsDataList[index] : nullptr;
}

int DailyChallengeCalendarDataController::GetCompletedDaysForMonth(DateTime month) const {
    return _dataController->GetCompletedDaysForMonth(month);
}

int DailyChallengeCalendarDataController::GetFirstDayOfWeek() {
    return engine::app().device().firstDayOfWeek();
}

std::vector<DateTime> DailyChallengeCalendarDataController::MonthsBetween(DateTime start, DateTime end) {
    if (start > end) std::swap(start, end);
    std::vector<DateTime> months;
    // Starts from the first of the month, so both ends are included: 20 November to 3 January
    // gives 1 November, 1 December and 1 January.
    for (DateTime month = GetMonthDate(start); month <= end; month = month.AddMonths(1)) months.push_back(month);
    return months;
}

void DailyChallengeCalendarDataController::UpdateAllData() {
    // With the clock set back before the first month, the months up to that one have no day that can be played.
    const DateTime today = Time::Today();
    const auto months = MonthsBetween(std::min(_dataController->Data().FirstMonthDateTime(), today), today);
    // Brings all records to their right length with at most one save; otherwise each lookup in
    // UpdateCurrentMonth could write the file by itself.
    _dataController->PrepareMonths(months);
    _monthsDataList.clear();
    for (const DateTime month : months) UpdateCurrentMonth(month);
}

// A listed month keeps its object and gets new days, so whoever holds the pointer sees the change.
// One that isn't listed is appended, which is why UpdateAllData goes from the oldest to the
// newest.
void DailyChallengeCalendarDataController::UpdateCurrentMonth(DateTime date) {
    const DateTime first = GetMonthDate(date), today = Time::Today();
    const DailyChallengeMonthDataModel& record = _dataController->GetProgressForMonth(first);
    DailyChallengeCalendarMonthData::DayList days;
    for (const float progress : record.Days) {
        // The number of days made so far is the offset from the first: 0 for the 1st, 4 for the
        // 5th.
        const DateTime day = first.AddDays(static_cast<double>(days.size()));
        days.push_back(std::make_shared<DailyChallengeCalendarDayData>(day, first, progress, _colorConfig,
                                                                       IsLevelCompleted && day == CurrentLevelDate));
    }

    MonthPtr month = GetMonthByIndex(IndexOf(first));
    if (month)
        month->Days = std::move(days);
    else
        month = _monthsDataList.emplace_back(
            std::make_shared<DailyChallengeCalendarMonthData>(first, std::move(days), _colorConfig));
    month->IsAwardReceived = record.IsAwardReceived;
    month->IsCompletedMonth = record.IsCompletedMonth;
    // The running month counts as done when nothing is left up to today: on the 10th, ten complete
    // days are needed.
    month->IsCompletedAllAvailableDays =
        record.IsCompletedMonth || (IsSameMonth(first, today) && record.CountCompleteDays(today.Day()) == today.Day());
    // Number of empty cells before the 1st. With weeks from Monday (1), a Wednesday (3) gives 2
    // and a Sunday (0) gives 6; adding 7 keeps the remainder from being negative.
    month->FirstDayOfWeek = (first.DayOfWeek() - GetFirstDayOfWeek() + 7) % 7;
}

int DailyChallengeCalendarDataController::IndexOf(DateTime date) const {
    const auto found =
        std::ranges::find(_monthsDataList, GetMonthDate(date), &DailyChallengeCalendarMonthData::MonthDate);
    return found == _monthsDataList.end() ? -1 : static_cast<int>(found - _monthsDataList.begin());
}

void DailyChallengeCalendarDataController::UpdateSelectedMonth(DateTime date) {
    OpeningMonthIndex = IndexOf(IsLevelCompleted ? CurrentLevelDate : date);
    CollectMonthsForAnimation();
}

void DailyChallengeCalendarDataController::SetCalendarSelectedMonth(DateTime monthDate) {
    IsLevelCompleted = false;
    MonthIndicesForAnimation.clear();
    // Only the exact first day finds its month. 15 May gives -1 and so opens the last month, even
    // if May is listed.
    const int index = monthDate == GetMonthDate(monthDate) ? IndexOf(monthDate) : -1;
    OpeningMonthIndex = index >= 0 ? index : static_cast<int>(_monthsDataList.size()) - 1;
}

void DailyChallengeCalendarDataController::ResetCalendarSelectedMonth() {
    // Has to run before CurrentLevelDate is cleared below. A date outside the listed months gives
    // no month and is passed over.
    if (const auto month = GetMonthByIndex(IndexOf(CurrentLevelDate)))
        month->Days[CurrentLevelDate.Day() - 1]->IgnoreProgressForAnimation = false;
    IsLevelCompleted = false;
    CurrentLevelDate = {};
    UpdatedOpeningMonthIndex();
}

void DailyChallengeCalendarDataController::UpdatedOpeningMonthIndex() {
    const int last = static_cast<int>(_monthsDataList.size()) - 1;
    // Goes back from the newest month over those with nothing left to play. If only the last of
    // three is done, the index is 1; if all are done, it is the last again.
    int index = last;
    while (index >= 0 && _monthsDataList[index]->IsCompletedAllAvailableDays) --index;
    OpeningMonthIndex = index >= 0 ? index : last;
    CollectMonthsForAnimation();
}

// The indices go stale when the list is rebuilt or a month's flags change, so they are collected
// from scratch.
void DailyChallengeCalendarDataController::CollectMonthsForAnimation() {
    MonthIndicesForAnimation.clear();
    for (int index = 0; const MonthPtr& month : _monthsDataList) {
        if (month->IsCompletedMonth && !month->IsAwardReceived) MonthIndicesForAnimation.push_back(index);
        ++index;
    }
}

}  // namespace quillora::daily
