#pragma once

#include "engine/motion/Routine.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarMonthData.h"
#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayAbstractBehaviour.h"
#include "modules/daily_challenge/calendar/list/DailyChallengeScrollController.h"
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarMonthInfo.h"
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarRowLayoutController.h"
#include "modules/daily_challenge/calendar/month/DailyChallengeMonthContentLayoutController.h"
#include "modules/daily_challenge/cup/DailyChallengeCupImage.h"
#include "modules/daily_challenge/layout/DailyChallengeUiUtils.h"

namespace quillora::daily {

/// One page of the calendar: a month's cup, its heading and its days, of which one is selected.
class DailyChallengeCalendarMonthBehaviour : public DailyChallengeAbstractScrollElement {
public:
    using Day = DailyChallengeCalendarDayAbstractBehaviour;
    using MonthData = std::shared_ptr<DailyChallengeCalendarMonthData>;
    using Corners = DailyChallengeUiUtils::Corners;

    void SetData(const std::shared_ptr<ICellData>& data) override;
    void WillRecycle() override;

    const MonthData& Data() const { return _data; }
    DailyChallengeCupImage& CupImage() const { return *_cupImage; }
    DailyChallengeCalendarMonthInfo& MonthInfo() const { return *_monthInfoInstance; }
    /// The first one when none is selected.
    Day& SelectedDay();
    /// None for a day of another month.
    Day* FindDay(core::DateTime date) const;

    /// Zeros for a day of another month.
    Corners GetDayCorners(core::DateTime date) const;
    /// The day shows that it is completed, and the selection goes on to the next one to play.
    void UpdateDayStateAfterStarAnimation(core::DateTime date);

    /// The days swell one after the other. The cup keeps its colour until `EnableCupAfterCupAnimation`.
    engine::Routine CupAnimation(std::function<void()> onComplete,
                                 std::function<void(const MonthData&, const Corners& cup)> openCupScreen);
    void DisableCupForCupAnimation();
    void EnableCupAfterCupAnimation();
    void UnloadCupSprite();

protected:
    void onCreated() override;

private:
    void Init();
    void UpdateMonth();
    void UpdateDays(core::DateTime completedLevelDate);
    void PlaceDays();
    void UpdateShortDays();
    void OnDayClick(Day& day, bool needSound);
    void SelectDay(Day& day, bool needAnimation);
    void OnCupImageRequiredChanged(bool isRequired);
    void UpdateCup();

    engine::Ref<DailyChallengeCupImage> _cupImage;
    engine::Ref<engine::Object> _padlock;                                      ///< on a cup that isn't won yet
    engine::Ref<engine::Button> _complete1, _complete30, _complete31, _reset;  ///< a template's debug buttons, if any
    engine::Ref<DailyChallengeCalendarMonthInfo> _monthInfoInstance;
    engine::TemplateOf<DailyChallengeCalendarDayShortBehaviour> _dayShortPrefab;
    engine::TemplateOf<Day> _starDayPrefab, _imageDayPrefab;
    engine::Ref<engine::Template> _blankPrefab;  ///< for the places of the grid that no day takes
    engine::Ref<engine::Image> _daySelectionImage;
    engine::Ref<engine::Sprite> _daySelectionImageSpriteDefault, _daySelectionImageSpriteImage;
    engine::Ref<engine::Object> _daysShortContent, _daysContent;
    engine::Ref<DailyChallengeCalendarRowLayoutController> _daysLayoutController;
    engine::Ref<DailyChallengeMonthContentLayoutController> _layoutController;
    engine::Vec2 _winAnimationDaySelectSize{44, 44};

    MonthData _data;
    engine::Subscription _cupRequirement;
    std::vector<engine::Ref<Day>> _days;
    std::vector<engine::Ref<DailyChallengeCalendarDayShortBehaviour>> _daysShort;
    std::vector<engine::Ref<engine::Object>> _blanks;
    engine::Ref<Day> _selectedDay;
    bool _isCupAnimation = false, _isCupHandedOver = false;
    engine::Animation _selectionFade{this}, _selectionPulse{this};

    REFLECT(DailyChallengeCalendarMonthBehaviour, (DailyChallengeAbstractScrollElement), _cupImage, _padlock,
            _monthInfoInstance, _dayShortPrefab, _starDayPrefab, _imageDayPrefab, _blankPrefab, _daySelectionImage,
            _daySelectionImageSpriteDefault, _daySelectionImageSpriteImage, _daysShortContent, _daysContent,
            _daysLayoutController, _layoutController, _winAnimationDaySelectSize, _complete1, _complete30, _complete31,
            _reset)
};

}  // namespace quillora::daily
