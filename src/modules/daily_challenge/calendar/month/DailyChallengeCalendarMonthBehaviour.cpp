/*
 * Binds a reusable calendar page to the data of one month. `SetData` builds the views on first
 * use, then fills the grid, the weekday names and the cup; `WillRecycle` lets go of the cup's
 * sprite. Clicks and selections come back from the day views through handlers stored in the day
 * data, and a single frame image moves to the selected day. `_isCupAnimation` and
 * `_isCupHandedOver` control the cup's look during the win sequence, which runs from
 * `CupAnimation` through `DisableCupForCupAnimation` to `EnableCupAfterCupAnimation`, where both
 * are cleared.
 */
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarMonthBehaviour.h"

#include <ranges>

#include "localization/LocalizationController.h"
#include "modules/common/text/LabelText.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/ViewServices.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::daily {

using Page = DailyChallengeCalendarMonthBehaviour;
using core::DateTime;

namespace {

constexpr int DaysInMonth = 31, DaysPerRow = 7, Rows = 6;

/// The day completed just now; else the latest one that is still to be played, or the latest of all when none is.
const DailyChallengeCalendarDayData* DayToSelect(const DailyChallengeCalendarMonthData& month, DateTime justCompleted,
                                                 DateTime today) {
    // Turns the search below around. If today is the 10th and only the 4th and 9th are open, this
    // is false and the 9th is found first.
    const bool isAllDone = month.IsCompletedMonth || month.IsCompletedAllAvailableDays;
    for (const auto& day : month.Days | std::views::reverse) {
        if (IsSameMonth(justCompleted, month.MonthDate) ? day->Date == justCompleted.Date()
                                                        : day->Date <= today && day->IsCompleted() == isAllDone)
            return day.get();
    }
    // Reached, for instance, when the whole month lies after today; no view is then told that it
    // is selected.
    return nullptr;
}

}  // namespace

void Page::onCreated() {
    for (const auto& button : {_complete1, _complete30, _complete31, _reset})
        if (button) button->object().setActive(false);
}

// Runs before `_data` is set, so only the handlers may use it. They read it when they fire and
// thus follow the page to its current month. All 31 day views are made here, enough for the
// longest month.
void Page::Init() {
    const auto& prefab = UsesPicturesForDays() ? _imageDayPrefab : _starDayPrefab;
    for (int day = 0; day < DaysInMonth; ++day) _days.emplace_back(&prefab.instantiate(_daysContent.get()));
    for (int column = 0; column < DaysPerRow; ++column) {
        _daysShort.emplace_back(&_dayShortPrefab.instantiate(_daysShortContent.get()));
        _daysLayoutController->Rects[column] = &_daysShort.back()->rect();
    }

    Service<localization::LocalizationControllerBase>().OnLanguageChange().subscribe(this,
                                                                                     [this] { UpdateShortDays(); });
    _cupImage->ToastRequest.subscribe(this, [this](DailyChallengeToastType type) {
        if (_data->ToastRequest) _data->ToastRequest(_data->MonthDate, type);
    });
    _cupImage->CupImageStateChanged.subscribe(this, [this](bool isLoaded, bool immediate) {
        _data->CupImageState = isLoaded;
        if (_data->CupImageStateChanged) _data->CupImageStateChanged(_data->MonthDate, isLoaded, immediate);
    });
    _layoutController->UpdateButtonPosition.subscribe(this, [this](float top, float bottom, float positionY) {
        if (_data->UpdateLayout) _data->UpdateLayout(top, bottom, positionY);
    });
}

void Page::SetData(const std::shared_ptr<ICellData>& data) {
    if (!_data) Init();
    _data = std::dynamic_pointer_cast<DailyChallengeCalendarMonthData>(data);
    // The subscription belongs to the previous month's data, so it has to move along with the
    // page.
    _cupRequirement.end();
    _cupRequirement = _data->OnCupImageRequiredChanged.subscribe(this, &Page::OnCupImageRequiredChanged);
    UpdateMonth();
    UpdateShortDays();
    // The cup is brought up to date by hand, without waiting for the requirement to change.
    OnCupImageRequiredChanged(_data->CupImageRequired());
}

void Page::WillRecycle() {
    // Ended first, so that a page off the screen doesn't load its sprite again when the
    // requirement changes.
    _cupRequirement.end();
    UnloadCupSprite();
}

// ---- The days

void Page::UpdateMonth() {
    PlaceDays();
    // Takes the date out of the data, so the completed day is preferred just once; a later
    // `SetData` with the same month picks the day by the general rule.
    UpdateDays(std::exchange(_data->CompletedLevelDate, {}));
    const auto completed = std::ranges::count_if(_data->Days, [](const auto& day) { return day->IsCompleted(); });
    _monthInfoInstance->UpdateProgress(_data->MonthDate, static_cast<int>(completed), UsesPicturesForDays());
}

// Gives each of the 42 places a rectangle, which also overwrites those of the previous month. With
// `FirstDayOfWeek` 3 and 30 days, the days take places 3 to 32 and 12 blanks fill the rest. Blanks
// are made when first needed, and the surplus is hidden.
void Page::PlaceDays() {
    std::size_t usedBlanks = 0;
    for (int place = 0; place < DaysPerRow * Rows; ++place) {
        const int day = place - _data->FirstDayOfWeek;
        const bool isDay = day >= 0 && day < std::ssize(_data->Days);
        if (!isDay && usedBlanks == _blanks.size())
            _blanks.emplace_back(&_blankPrefab->instantiate(_daysContent.get()));
        _layoutController->DaysRects[place] = isDay ? &_days[day]->rect() : &_blanks[usedBlanks++]->rect();
    }
    for (std::size_t blank = 0; blank < _blanks.size(); ++blank) _blanks[blank]->setActive(blank < usedBlanks);
    _layoutController->UpdateLayout();
}

void Page::UpdateDays(DateTime completedLevelDate) {
    // Forgotten before the views are refilled, so that `OnDayClick` doesn't deselect a view on
    // behalf of the old data.
    _selectedDay = nullptr;
    _daySelectionImage->object().setActive(false);
    const DateTime today = DailyChallengeTimeManager::Today();
    const auto* selected = DayToSelect(*_data, completedLevelDate, today);
    for (std::size_t index = 0; index < _days.size(); ++index) {
        Day& view = *_days[index];
        view.object().setActive(index < _data->Days.size());
        if (index >= _data->Days.size()) continue;
        const auto& day = _data->Days[index];
        // The handlers are in place before the view gets the day, in case it calls them while
        // taking its data.
        day->OnClick = std::bind_front(&Page::OnDayClick, this);
        day->OnUpdateSelection = std::bind_front(&Page::SelectDay, this);
        day->IsSubscribe = _data->IsSubscribe;
        view.SetData(day, today, day.get() == selected);
        if (view.IsSelected()) SelectDay(view, false);
    }
}

void Page::UpdateShortDays() {
    const int first = DailyChallengeCalendarDataController::GetFirstDayOfWeek();
    for (int column = 0; column < DaysPerRow; ++column) {
        // With a first day of 1, column 6 gives (1 + 6) % 7 = 0.
        const int weekday = (first + column) % DaysPerRow;  // 0 is Sunday
        engine::Label& label = *_daysShort[column]->Text;
        // The keys run from 1 for Sunday to 7 for Saturday, and in Arabic from 7 down to 1.
        modules::ShowTranslated(label, fmt::format("dc_short_{}", widgets::IsArabic() ? 7 - weekday : weekday + 1));
        label.setColor(_data->ColorConfig->TextCalendarDayShort);
    }
    _daysLayoutController->UpdateLayout(true);
}

Page::Day* Page::FindDay(DateTime date) const {
    // Relies on the views being in date order, with the 1st at index 0.
    return IsSameMonth(date, _data->MonthDate) ? _days[date.Day() - 1].get() : nullptr;
}

// ---- The selection

Page::Day& Page::SelectedDay() {
    if (!_selectedDay) _selectedDay = _days.front();
    return *_selectedDay;
}

void Page::OnDayClick(Day& day, bool needSound) {
    SelectDay(day, true);
    // Compared before `_selectedDay` is replaced; a second click on the same day must not deselect
    // it.
    if (_selectedDay && _selectedDay != &day) _selectedDay->DisableSelection();
    _selectedDay = &day;
    if (needSound && _data->IsSubscribe()) PlayClick();
}

void Page::SelectDay(Day& day, bool needAnimation) {
    const bool isBehind = day.UseDefaultSelection();
    engine::Object& frame = _daySelectionImage->object();
    frame.setActive(true);
    frame.setParent(&day.object(), false);
    // The default frame goes first among the day's children, behind its content; the one for
    // pictures goes last, on top.
    frame.setSiblingIndex(isBehind ? 0 : day.object().childCount());
    frame.rect().setAnchoredPosition({});
    _daySelectionImage->setSprite(isBehind ? _daySelectionImageSpriteDefault : _daySelectionImageSpriteImage);
    _selectionFade.play(engine::fade(_daySelectionImage, 1).from(0).over(Constants::DaySelectedDayFadeDuration));
    // Completing the fade at once leaves the frame at full alpha instead of the 0 it starts from.
    if (!needAnimation) _selectionFade.complete();
}

// ---- The star

Page::Corners Page::GetDayCorners(DateTime date) const {
    const Day* day = FindDay(date);
    if (!day) return {};
    return DailyChallengeUiUtils::GetRectCorners(day->Rect(), engine::Camera::main().get(), widgets::IsArabic());
}

void Page::UpdateDayStateAfterStarAnimation(DateTime date) {
    // Cleared before the refresh, which hands the day's data to its view again.
    if (const Day* day = FindDay(date)) day->Data()->IgnoreProgressForAnimation = false;
    UpdateDays({});
}

// ---- The cup

void Page::OnCupImageRequiredChanged(bool isRequired) {
    isRequired ? _cupImage->LoadCupSprite(_data->MonthDate) : UnloadCupSprite();
    UpdateCup();
}

void Page::UnloadCupSprite() {
    _cupImage->Unload();
    _data->CupImageState = false;
}

void Page::UpdateCup() {
    _cupImage->SetCupObjectActive(!_isCupHandedOver);
    // A completed month whose award is still to be received keeps the padlock and the locked
    // colour.
    const bool isWon = _data->IsCompletedMonth && _data->IsAwardReceived;
    _padlock->setActive(!isWon && !_isCupHandedOver);
    // Visibility is settled by now; the colour waits until the animation flag is cleared.
    if (_isCupAnimation) return;
    _cupImage->SetColor(ui::ThemeManager::GetColorStatic(isWon ? "cup_unlocked" : "cup_locked"));
}

engine::Routine Page::CupAnimation(std::function<void()> onComplete,
                                   std::function<void(const MonthData&, const Corners&)> openCupScreen) {
    constexpr float Duration = Constants::DayShowAnimationDuration;
    const MonthData month = _data;  // the page may be given another one meanwhile
    _isCupAnimation = true;
    // Goes through all 31 views, so in a shorter month the hidden ones take up their delay too.
    for (const auto& day : _days) {
        co_await engine::seconds(Constants::DayShowAnimationDelay);
        day->ShowWinAnimation(Duration);
        if (day != _selectedDay) continue;
        // A pulse that is still running is finished first, so that two don't work on the frame's
        // size together.
        _selectionPulse.complete();
        _selectionPulse.play(Day::Pulse(_daySelectionImage, _winAnimationDaySelectSize, Duration));
    }
    // The last day has only just begun to swell.
    co_await engine::seconds(Duration);
    if (onComplete) onComplete();
    // What `onComplete` set off gets the rest of the frame before the cup's corners are measured.
    co_await engine::endOfFrame();
    openCupScreen(month, DailyChallengeUiUtils::GetRectCorners(_cupImage->rect(), engine::Camera::main().get(), false));
}

void Page::DisableCupForCupAnimation() {
    _isCupHandedOver = true;
    UpdateCup();
}

void Page::EnableCupAfterCupAnimation() {
    // Both flags must be down before `UpdateCup`, or it would leave the cup hidden or its colour
    // unchanged.
    _isCupAnimation = _isCupHandedOver = false;
    UpdateCup();
}

}  // namespace quillora::daily
