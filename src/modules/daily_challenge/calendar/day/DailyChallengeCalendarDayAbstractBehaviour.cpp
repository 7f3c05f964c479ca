/*
 * Keeps the state of one day cell and redraws it from the day's data. SetData, a tap and
 * DisableSelection change the locked or selected flag and then call UpdateState, which subclasses
 * extend with their look of a completed day. Data must be set before any of these redraws, as they
 * read it unchecked.
 */
#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayAbstractBehaviour.h"

namespace quillora::daily {

using Day = DailyChallengeCalendarDayAbstractBehaviour;

void Day::SetData(DayData data, core::DateTime today, bool isSelected) {
    _data = std::move(data);
    _isLocked = _data->Date > today;
    if (isSelected) _data->OnClick(*this, false);
    _isSelected = isSelected;
    UpdateState();
}

void Day::DisableSelection() {
    _isSelected = false;
    UpdateState();
}

void Day::OnClick() {
    // A selected day ignores further taps, so the page isn't told of the same choice twice.
    if (_isLocked || _isSelected || !_data->IsSubscribe()) return;
    // Told before the flag is set, so if the page clears this cell's selection in response, the
    // cell still ends up selected.
    _data->OnClick(*this, true);
    _isSelected = true;
    UpdateState();
}

bool Day::LooksCompleted() const {
    return _data && !_isLocked && _data->IsCompleted() && !_data->IgnoreProgressForAnimation;
}

void Day::UpdateState() {
    constexpr float FaintHollow = 0.35f;
    _hollow->setAlpha(_isLocked ? FaintHollow : 1);
    _numbersParent->setActive(!LooksCompleted());
    ShowNumber();
    ShowProgress();
}

void Day::ShowNumber() {
    const auto& colors = *_data->ColorConfig;
    const auto& sprites = _isLocked ? _numbers->NumbersDefaultSprites : _numbers->NumbersBoldSprites;
    const auto show = [&](engine::Ref<engine::Image>& image, int digit, float pivot) {
        if (!image) image = &_numberPrefab.instantiate(_numbersParent.get());
        image->setSprite(sprites.at(digit));
        image->setNativeSize();
        image->setColor(_isSelected ? colors.ColorDaySelected
                        : _isLocked ? colors.ColorDayLocked
                                    : colors.ColorDayUnlocked);
        image->rect().setPivot({pivot, 0.5f});
        image->rect().setAnchoredPosition({});
    };

    const int day = _data->Date.Day();
    // A reused cell may go from day 17 to day 5, and the old units digit must then disappear.
    if (Num2) Num2->setEnabled(day >= 10);
    if (day < 10) return show(Num1, day, 0.5f);
    // For 17, the 1 ends and the 7 begins at the same point, by their pivots of 1 and 0.
    show(Num1, day / 10, 1);
    show(Num2, day % 10, 0);
    // Never moves to the right: widths 6 and 10 give -4, widths 10 and 6 give 0.
    const float shift = std::min(0.f, Num1->rect().width() - Num2->rect().width());
    for (const auto& digit : {Num1, Num2}) digit->rect().setAnchoredPosition({shift, 0});
}

void Day::ShowProgress() {
    const bool isBegun = !_isLocked && _data->Progress > 0 && !_data->IsCompleted();
    // The ring is made for the first begun day and then kept, hidden or shown as the cell is
    // reused.
    if (isBegun && !_progressBarInstance) _progressBarInstance = &_progressBarPrefab.instantiate(&object());
    if (_progressBarInstance) _progressBarInstance->object().setActive(isBegun);
    if (!isBegun) return;
    const auto& colors = *_data->ColorConfig;
    _progressBarInstance->SetBackColor(_isSelected ? colors.ColorProgressBarBackSelected
                                                   : colors.ColorProgressBarBackDefault);
    _progressBarInstance->SetBarColor(_isSelected ? colors.ColorProgressBarSelected : colors.ColorProgressBarDefault);
    _progressBarInstance->SetProgress(_data->Progress);
}

engine::Tween<engine::Vec2> Day::Pulse(engine::OnScreen target, engine::Vec2 size, float duration) {
    // Two legs of half the time each: 0.6 s means 0.3 s out and 0.3 s back.
    return resize(target, size).over(duration / 2).ease(engine::inOutCubic).loops(2, engine::Loop::BackAndForth);
}

}  // namespace quillora::daily
