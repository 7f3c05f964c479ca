#pragma once

#include <map>

#include "engine/assets/Asset.h"
#include "engine/base/Event.h"
#include "engine/ui/Canvas.h"
#include "modules/daily_challenge/layout/SerializedValues.h"

namespace quillora::daily {

/// The multipliers count gaps: the room that the fixed heights leave is shared out among them.
class DailyChallengeMonthContentLayoutSettings : public engine::Settings {
public:
    float TopPaddingMultiplier = 1, BottomPaddingsMultiplier = 1, BetweenRowsMultiplier = 1;
    float SpaceAfterMonthInfo = 0, SpaceAfterMonthShortPanel = 0, ButtonHeight = 0, TabBarHeight = 0;
    float MinRowSpace = 4, MinPaddings = 8;  ///< what a design should leave; the layout doesn't enforce them

    REFLECT(DailyChallengeMonthContentLayoutSettings, (engine::Settings), TopPaddingMultiplier,
            BottomPaddingsMultiplier, BetweenRowsMultiplier, SpaceAfterMonthInfo, SpaceAfterMonthShortPanel,
            ButtonHeight, TabBarHeight, MinRowSpace, MinPaddings)
};

/// Divides a page between the cup and the calendar, and spreads the calendar's parts over their room.
class DailyChallengeMonthContentLayoutController : public engine::Component {
public:
    /// The cells by their place in the grid, counted row by row. Their pivots are at the top left.
    std::map<int, engine::Ref<engine::RectTransform>> DaysRects;

    void UpdateLayout();

    /// The heights of the two areas, and how far below the top of the lower one the play button belongs.
    engine::Event<float, float, float> UpdateButtonPosition;

protected:
    void onRectChanged() override { UpdateLayout(); }

private:
    void SplitPage();
    void PlaceDays(float gap);

    engine::Ref<engine::RectTransform> _rectCommon, _rectCalendar, _rectCup, _monthInfoRect, _monthsShortRect,
        _monthContent;
    engine::Ref<engine::RectTransform> _sheet;  ///< the paper behind the calendar; it ends below the grid
    engine::Ref<engine::CanvasGroup> _monthsShortCanvasGroup;
    engine::Ref<DailyChallengeMonthContentLayoutSettings> _settingsPhone, _settingsTablet;
    float _minRectHeight = 382, _topContentSizeInPercents = 0.34f;
    float _paddingsPhone = 20, _paddingsTablet = 0;
    engine::Ref<SerializedFloat> _dayCellSize;
    int _rectsPerRowCount = 7, _rowsCount = 6;
    /// That of phones is added to the page's.
    float _widthPhone = 0, _widthTabletPortrait = 490, _widthTabletLandscape = 526;

    REFLECT(DailyChallengeMonthContentLayoutController, (engine::Component), _rectCommon, _rectCalendar, _rectCup,
            _monthInfoRect, _monthsShortRect, _monthContent, _sheet, _monthsShortCanvasGroup, _settingsPhone,
            _settingsTablet, _minRectHeight, _topContentSizeInPercents, _paddingsPhone, _paddingsTablet, _dayCellSize,
            _rectsPerRowCount, _rowsCount, _widthPhone, _widthTabletPortrait, _widthTabletLandscape)
};

}  // namespace quillora::daily
