/*
 * Moves the calendar between the pages of its months and keeps list position, arrows, cup pictures
 * and autorotation in step. A swipe or an arrow goes through Turn to MoveTo, which sets `_target`
 * and starts the list's jump; OnArrived then makes that month the opening one and clears
 * `_target`. Reload puts the list at the opening month without a jump and, like Unload, first ends
 * a move that is under way.
 */
#include "modules/daily_challenge/calendar/window/CalendarPager.h"

#include "modules/daily_challenge/ViewServices.h"
#include "modules/daily_challenge/awards/DailyChallengeCupsProvider.h"

namespace quillora::daily {

namespace {

// Stays at 0 without months, since std::clamp needs an upper bound that isn't below the lower one.
int LastIndex() {
    return std::max(0, static_cast<int>(Calendar().GetMonthsData().size()) - 1);
}

}  // namespace

void CalendarPager::onCreated() {
    _prevButton->onClick.subscribe(this, [this] { Turn(-1, Moving::arrow_tap); });
    _nextButton->onClick.subscribe(this, [this] { Turn(+1, Moving::arrow_tap); });
    _dragListener->DragStarted.subscribe(this, [this] { _scrollPositionOnDragStarted = List().ScrollPosition(); });
    _dragListener->DragEnded.subscribe(this, [this] { OnDragEnded(); });
}

// ---- The months

int CalendarPager::OpeningIndex() {
    return std::clamp(Calendar().OpeningMonthIndex, 0, LastIndex());
}

CalendarPager::Page::MonthData CalendarPager::ActualMonth() const {
    return Calendar().GetMonthByIndex(_target.value_or(OpeningIndex()));
}

CalendarPager::Page* CalendarPager::PageAt(int monthIndex) const {
    return dynamic_cast<Page*>(List().GetCellViewAtDataIndex(monthIndex));
}

bool CalendarPager::IsAt(int monthIndex) const {
    return std::abs(List().ScrollPosition() - PageWidth() * static_cast<float>(monthIndex)) < 0.5f;
}

void CalendarPager::SetDataToScroll() {
    Reload();
    if (const auto month = ActualMonth())
        DailyChallengeAnalytics::DailyChallengeMonthShow(month->MonthDate, Moving::show_calendar);
}

void CalendarPager::Reload() {
    StopMove();
    const auto& months = Calendar().GetMonthsData();
    for (const auto& month : months) month->ElementWidth = PageWidth();

    // The position is a share of the whole way: index 2 of 0 to 4 gives 0.5. The divisor is at
    // least 1, so a single month gives 0 / 1 and not 0 / 0.
    const auto index = static_cast<float>(OpeningIndex());
    _scrollController->SetData({months.begin(), months.end()}, index / static_cast<float>(std::max(LastIndex(), 1)),
                               false);
    _scrollPositionOnDragStarted = List().ScrollPosition();
    ShowArrows(OpeningIndex(), false);
    KeepOnlyCupOf(OpeningIndex());
}

void CalendarPager::Unload() {
    StopMove();
    KeepOnlyCupOf(-1);
}

void CalendarPager::StopMove() {
    List().StopJump();
    // Autorotation is given back only if a move had taken it.
    if (std::exchange(_target, std::nullopt)) Controller().EnableAutorotation();
}

void CalendarPager::KeepOnlyCupOf(int monthIndex) {
    for (int index = 0; const auto& month : Calendar().GetMonthsData())
        month->SetCupImageRequired(index++ == monthIndex);
}

// ---- Turning

void CalendarPager::SetTouchable(bool touchable) {
    _scrollCanvasGroup->setBlocksRaycasts(touchable);
}

void CalendarPager::OnDragEnded() {
    const float way = List().ScrollPosition() - _scrollPositionOnDragStarted;
    if (way != 0) Turn(way > 0 ? +1 : -1, Moving::swipe);
}

void CalendarPager::Turn(int step, Moving by) {
    // Counts from where the drag began, not from where it ended: with pages 400 wide, a swipe from
    // 800 to 1300 goes from page 2 to page 3. Arrows use the same field, which is why Reload and
    // OnArrived refresh it.
    MoveTo(static_cast<int>(std::nearbyint(_scrollPositionOnDragStarted / PageWidth())) + step, by);
}

void CalendarPager::MoveTo(int monthIndex, Moving by) {
    // A swipe past either end is clamped to the page it came from, so the jump brings the list
    // back, without click or analytics.
    const int target = std::clamp(monthIndex, 0, LastIndex());
    const auto month = Calendar().GetMonthByIndex(target);
    if (IsMoving() || !month) return;
    _target = target;
    MoveStarted.raise();
    month->SetCupImageRequired(true);
    if (target != OpeningIndex()) {
        PlayClick();
        DailyChallengeAnalytics::DailyChallengeMonthShow(month->MonthDate, by);
    }
    ShowArrows(target, true);
    Controller().DisableAutorotation();
    List().JumpToDataIndex({.DataIndex = target, .Seconds = Constants::CalendarPagesMovingTweenDuration},
                           [this, target] { OnArrived(target); });
}

void CalendarPager::OnArrived(int monthIndex) {
    _scrollPositionOnDragStarted = List().ScrollPosition();
    // Set before `_target` is cleared, so that ActualMonth names the same month before and after.
    Calendar().OpeningMonthIndex = monthIndex;
    _target.reset();
    Controller().EnableAutorotation();
    Service<DailyChallengeCupsProvider>().CacheHResCupForMonth(ActualMonth()->MonthDate);
    KeepOnlyCupOf(monthIndex);
    Arrived.raise();
}

void CalendarPager::ShowArrows(int monthIndex, bool animated) {
    const auto fadeTo = [](engine::Button& arrow, bool leadsSomewhere) {
        return engine::fade(arrow.get<engine::CanvasGroup>(), leadsSomewhere ? 1 : 0)
            .over(Constants::CalendarPagesMovingDuration);
    };
    _arrows.play(engine::sequence()
                     .append(fadeTo(*_prevButton, monthIndex > 0))
                     .join(fadeTo(*_nextButton, monthIndex < LastIndex())));
    if (!animated) _arrows.complete();
}

}  // namespace quillora::daily
