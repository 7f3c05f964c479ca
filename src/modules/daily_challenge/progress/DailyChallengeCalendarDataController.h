#pragma once

#include "modules/daily_challenge/calendar/DailyChallengeCalendarMonthData.h"

namespace quillora::daily {

class DailyChallengeController;
class DailyChallengeDataController;

/// The months as the calendar shows them, and which of them it opens on.
class DailyChallengeCalendarDataController : public engine::Tracked {
public:
    using MonthPtr = std::shared_ptr<DailyChallengeCalendarMonthData>;

    void Initialize(DailyChallengeDataController& dataController, DailyChallengeController& controller);

    /// The oldest first.
    const std::vector<MonthPtr>& GetMonthsData() const { return _monthsDataList; }
    /// None outside the list.
    MonthPtr GetMonthByIndex(int index) const;
    int GetCompletedDaysForMonth(core::DateTime month) const;
    /// 0 is Sunday.
    static int GetFirstDayOfWeek();
    /// The first days of both months and of all between them, the oldest first.
    static std::vector<core::DateTime> MonthsBetween(core::DateTime start, core::DateTime end);

    /// Makes all months anew.
    void UpdateAllData();
    /// Opens on the month of the date, or on that of a day completed just now.
    void UpdateSelectedMonth(core::DateTime date);
    /// Opens on the month that begins at this very moment, else on the last.
    void SetCalendarSelectedMonth(core::DateTime monthDate);
    /// Forgets the day played last, and opens on the newest month that has a day to play.
    void ResetCalendarSelectedMonth();
    void UpdatedOpeningMonthIndex();

    int OpeningMonthIndex = 0;  ///< -1 for a month that isn't listed
    /// Of the months whose cups are still to be handed over.
    std::vector<int> MonthIndicesForAnimation;
    /// The day that has changed last, and whether that completed it. The calendar takes both when it is shown.
    core::DateTime CurrentLevelDate;
    bool IsLevelCompleted = false;

    engine::Event<> CalendarDataChanged;

private:
    void UpdateCurrentMonth(core::DateTime date);
    void Rebuild();
    void CollectMonthsForAnimation();
    int IndexOf(core::DateTime date) const;

    DailyChallengeDataController* _dataController = nullptr;
    std::vector<MonthPtr> _monthsDataList;
    std::shared_ptr<DailyChallengeCalendarDayColorConfig> _colorConfig =
        std::make_shared<DailyChallengeCalendarDayColorConfig>();
};

}  // namespace quillora::daily
