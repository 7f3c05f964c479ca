#pragma once

// The player's progress. Dates are seconds since 1970 of the player's own calendar, without a zone; a month is named by
// its first day.

#include <vector>

#include "modules/daily_challenge/layout/DateTimeExtensions.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

namespace quillora::daily {

struct DailyChallengeMonthDataModel {
    std::uint32_t Key = 0;
    bool IsAwardReceived = false;  ///< the calendar has handed over its cup
    bool IsCompletedMonth = false;
    std::vector<float> Days;  ///< from 0 to 1, day 1 first

    core::DateTime Date() const { return FromUnixTimestamp(Key); }
    int DaysInMonth() const { return core::DateTime::DaysInMonth(Date().Year(), Date().Month()); }
    /// Among the days up to that one.
    int CountCompleteDays(int lastDay = 31) const;
    /// All days of a month that is marked complete.
    int CompletedDays() const { return IsCompletedMonth ? DaysInMonth() : CountCompleteDays(); }
    bool IsEveryDayFull() const;

    // clang-format off
    static constexpr auto record = describe(ClassId{3}, "DailyChallengeMonthDataModel",
        field<1>(&DailyChallengeMonthDataModel::Key), field<2>(&DailyChallengeMonthDataModel::IsAwardReceived),
        field<3>(&DailyChallengeMonthDataModel::IsCompletedMonth), array<4>(&DailyChallengeMonthDataModel::Days));
    // clang-format on
};

/// The file "ModuleData".
struct DailyChallengeModuleDataModel {
    std::uint32_t InstallDate = 0;
    std::uint32_t FirstMonthDate = 0;  ///< any moment of the first month that the calendar offers
    bool IsTutorialShown = false;
    Dictionary<std::uint32_t, DailyChallengeMonthDataModel> Months;

    core::DateTime FirstMonthDateTime() const { return FromUnixTimestamp(FirstMonthDate); }

    // clang-format off
    static constexpr auto record = describe(ContainerId{1}, ClassId{2}, "DailyChallengeModuleDataModel",
        field<1>(&DailyChallengeModuleDataModel::InstallDate), field<2>(&DailyChallengeModuleDataModel::FirstMonthDate),
        field<3>(&DailyChallengeModuleDataModel::IsTutorialShown), field<4>(&DailyChallengeModuleDataModel::Months));
    // clang-format on
};

}  // namespace quillora::daily
