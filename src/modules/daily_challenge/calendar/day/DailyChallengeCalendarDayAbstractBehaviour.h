#pragma once

#include "engine/assets/Template.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarDayData.h"
#include "modules/daily_challenge/calendar/day/DayParts.h"

namespace quillora::daily {

class IDailyChallengeCalendarDayBehaviour {
public:
    using DayData = std::shared_ptr<DailyChallengeCalendarDayData>;

    virtual ~IDailyChallengeCalendarDayBehaviour() = default;
    virtual engine::RectTransform& Rect() const = 0;
    virtual const DayData& Data() const = 0;
    virtual void SetData(DayData data, core::DateTime today, bool isSelected) = 0;
    /// The page has selected another day.
    virtual void DisableSelection() = 0;
    /// Swells once, as its month is complete.
    virtual void ShowWinAnimation(float duration) = 0;
};

/// Base of the cells of a month: the number, the ring and the tap. They differ in how they show a completed day.
class DailyChallengeCalendarDayAbstractBehaviour : public engine::Component,
                                                   public IDailyChallengeCalendarDayBehaviour {
public:
    engine::RectTransform& Rect() const override { return rect(); }
    const DayData& Data() const override { return _data; }
    void SetData(DayData data, core::DateTime today, bool isSelected) override;
    void DisableSelection() override;

    bool IsSelected() const { return _isSelected; }
    bool IsLocked() const { return _isLocked; }
    /// Completed, and its star has landed.
    bool LooksCompleted() const;
    /// The selection frame lies behind it; otherwise it is the one for pictures, in front.
    virtual bool UseDefaultSelection() const { return true; }

    /// To a size and back.
    static engine::Tween<engine::Vec2> Pulse(engine::OnScreen target, engine::Vec2 size, float duration);

protected:
    virtual void UpdateState();

    void onCreated() override {
        _button->onClick.subscribe(this, [this] { OnClick(); });
    }

private:
    void OnClick();
    void ShowNumber();
    void ShowProgress();

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Graphic> _hollow;  ///< is faint for a day that hasn't come yet
    engine::TemplateOf<engine::Image> _numberPrefab;
    engine::Ref<DailyChallengeNumberSprites> _numbers;
    engine::Ref<engine::Object> _numbersParent;
    engine::TemplateOf<DailyChallengeCalendarDayProgressBar> _progressBarPrefab;

    DayData _data;
    bool _isSelected = false, _isLocked = false;
    engine::Ref<engine::Image> Num1, Num2;  ///< the tens or the only digit, and the units
    engine::Ref<DailyChallengeCalendarDayProgressBar> _progressBarInstance;

    REFLECT(DailyChallengeCalendarDayAbstractBehaviour, (engine::Component), _button, _hollow, _numberPrefab, _numbers,
            _numbersParent, _progressBarPrefab)
};

}  // namespace quillora::daily
