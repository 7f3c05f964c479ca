#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayData.h"
#include "modules/daily_challenge/calendar/ICellData.h"
#include "modules/daily_challenge/cup/DailyChallengeToastType.h"
#include "modules/daily_challenge/layout/DateTimeExtensions.h"

namespace quillora::daily {

/// The heights of a page's two areas, and how far below the top of the lower one the play button belongs.
using DailyChallengeUpdateLayout = std::function<void(float topContentSize, float bottomContentSize, float positionY)>;

/// One month of the calendar, shared by the calendar's data, the window and the page that shows it.
class DailyChallengeCalendarMonthData : public ICellData {
public:
    using DayList = std::vector<std::shared_ptr<DailyChallengeCalendarDayData>>;

    DailyChallengeCalendarMonthData(core::DateTime month, DayList days, DayColors colorConfig)
        : MonthDate(GetMonthDate(month)),
          MonthDateUnix(ToUnixTimestamp(MonthDate)),
          Days(std::move(days)),
          ColorConfig(std::move(colorConfig)) {}

    float GetCellSize() const override { return ElementWidth; }
    int GetPrefabId() const override { return static_cast<int>(DailyChallengeScrollCellType::CalendarMonth); }

    // Kept by the calendar's data.
    core::DateTime MonthDate;
    std::uint32_t MonthDateUnix;
    DayList Days;  ///< day 1 first
    DayColors ColorConfig;
    bool IsAwardReceived = false, IsCompletedMonth = false, IsCompletedAllAvailableDays = false;
    int FirstDayOfWeek = 0;  ///< the column of day 1

    // Set by the window.
    float ElementWidth = 0;
    core::DateTime CompletedLevelDate;  ///< the day completed just now; the page that selects it takes it away
    std::function<bool()> IsSubscribe;
    std::function<void(core::DateTime month, DailyChallengeToastType)> ToastRequest;
    std::function<void(core::DateTime month, bool state, bool immediate)> CupImageStateChanged;
    DailyChallengeUpdateLayout UpdateLayout;

    /// Only such a month holds the picture of its cup.
    bool CupImageRequired() const { return _cupImageRequired; }
    void SetCupImageRequired(bool required) {
        if (std::exchange(_cupImageRequired, required) != required) OnCupImageRequiredChanged.raise(required);
    }
    engine::Event<bool> OnCupImageRequiredChanged;
    bool CupImageState = false;  ///< the page shows the cup

private:
    bool _cupImageRequired = false;
};

}  // namespace quillora::daily
