/*
 * Lays out a month page from top to bottom. `SplitPage` sets the heights of the cup and the
 * calendar first, since the rest is measured from them. What the fixed heights leave of the
 * calendar is divided into equal gaps, which space the heading, the grid and the button.
 */
#include "modules/daily_challenge/calendar/month/DailyChallengeMonthContentLayoutController.h"

#include "modules/daily_challenge/layout/ContentWidth.h"

namespace quillora::daily {

using Layout = DailyChallengeMonthContentLayoutController;
using core::ScreenUtils;

void Layout::UpdateLayout() {
    // Without a height there is nothing to divide yet.
    if (_rectCommon->height() <= 0) return;
    SplitPage();

    const auto& settings = ScreenUtils::IsTablet() ? *_settingsTablet : *_settingsPhone;
    const auto rows = static_cast<float>(_rowsCount);
    const float cell = _dayCellSize->Value();
    const float room = _rectCalendar->height();
    // With a minimum of 382 and a weekday row of 20, the names appear once the room exceeds 402.
    const bool showsWeekdays = room > _minRectHeight + _monthsShortRect->height();
    const float heading = _monthInfoRect->height() + settings.SpaceAfterMonthShortPanel +
                          (showsWeekdays ? settings.SpaceAfterMonthInfo + _monthsShortRect->height() : 0);
    // The bottom padding counts twice, above and below the button. With multipliers of 1 and 6
    // rows this is 1 + 2 + 5 = 8, so 160 of free height makes gaps of 20.
    const float gaps = settings.TopPaddingMultiplier + 2 * settings.BottomPaddingsMultiplier +
                       settings.BetweenRowsMultiplier * (rows - 1);
    const float gap = (room - settings.TabBarHeight - settings.ButtonHeight - heading - cell * rows) / gaps;

    const float top = settings.TopPaddingMultiplier * gap, gridHeight = cell * rows + gap * (rows - 1);
    _monthInfoRect->setAnchoredPosition({0, -top});
    _monthsShortCanvasGroup->setAlpha(showsWeekdays ? 1 : 0);
    _monthsShortRect->setAnchoredPosition({0, -(top + _monthInfoRect->height() + settings.SpaceAfterMonthInfo)});
    _monthContent->setSizeDelta({0, gridHeight});
    _monthContent->setAnchoredPosition({0, -(top + heading)});
    PlaceDays(gap);

    const float gridEnd = top + heading + gridHeight, below = gap * settings.BottomPaddingsMultiplier;
    _sheet->setHeight(gridEnd + below / 2);
    UpdateButtonPosition.raise(_rectCup->height(), room, gridEnd + below);
}

void Layout::SplitPage() {
    const float height = _rectCommon->height();
    // A height of 500 would give 330 at a share of 0.34, so the minimum of 382 applies and the cup
    // gets 118.
    const float calendar = std::max(height * (1 - _topContentSizeInPercents), _minRectHeight);
    _rectCalendar->setHeight(calendar);
    _rectCup->setHeight(height - calendar);
    for (const auto& area : {_rectCalendar, _rectCup})
        SetContentWidth(*area, _widthPhone, _widthTabletPortrait, _widthTabletLandscape);
}

void Layout::PlaceDays(float gap) {
    const float padding = ScreenUtils::IsTablet() ? _paddingsTablet : _paddingsPhone;
    const float cell = _dayCellSize->Value();
    const float pitch = ColumnPitch(_monthContent->width(), padding, cell, _rectsPerRowCount);
    for (const auto& [key, day] : DaysRects) {
        // Key 9 is column 2 of row 1, both counted from 0.
        const auto column = static_cast<float>(key % _rectsPerRowCount);
        const auto row = static_cast<float>(key / _rectsPerRowCount);
        day->setScale(cell / day->width());
        day->setAnchoredPosition({padding + pitch * column, -(gap + cell) * row});
    }
}

}  // namespace quillora::daily
