#pragma once

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/calendar/month/DailyChallengeCalendarMonthBehaviour.h"
#include "ui/framework/controls/DragListener.h"

namespace quillora::daily {

/// Turns the calendar's pages, a month at a time, by swipe or arrow. Where it comes to rest is the month that the
/// calendar's data opens on, and only that month holds the picture of its cup.
class CalendarPager : public engine::Component {
public:
    using Page = DailyChallengeCalendarMonthBehaviour;
    using Moving = DailyChallengeAnalytics::CalendarMoving;

    /// Shows the calendar's months as they are now, at the one that it opens on.
    void SetDataToScroll();
    /// The same for another width, without telling anybody.
    void Reload();
    void MoveTo(int monthIndex, Moving by);
    /// Fingers reach the pages.
    void SetTouchable(bool touchable);
    /// Leaves a move where it is, and gives back all cups.
    void Unload();

    bool IsMoving() const { return _target.has_value(); }
    bool IsAt(int monthIndex) const;
    /// The one that is shown, or that it moves to; none without months.
    Page::MonthData ActualMonth() const;
    bool IsActual(core::DateTime month) const { return ActualMonth() && ActualMonth()->MonthDate == month; }
    // None for a month that isn't on the screen.
    Page* PageAt(int monthIndex) const;
    Page* CurrentPage() const { return PageAt(OpeningIndex()); }

    engine::Event<> MoveStarted, Arrived;

protected:
    void onCreated() override;

private:
    static int OpeningIndex();
    ui::VirtualList& List() const { return _scrollController->Scroller(); }
    float PageWidth() const { return _scrollController->rect().width(); }
    void Turn(int step, Moving by);
    void StopMove();
    void OnDragEnded();
    void OnArrived(int monthIndex);
    void KeepOnlyCupOf(int monthIndex);
    void ShowArrows(int monthIndex, bool animated);

    engine::Ref<DailyChallengeScrollController> _scrollController;
    engine::Ref<engine::CanvasGroup> _scrollCanvasGroup;
    engine::Ref<ui::DragListener> _dragListener;
    engine::Ref<engine::Button> _prevButton, _nextButton;  ///< each has a canvas group

    std::optional<int> _target;
    float _scrollPositionOnDragStarted = 0;
    engine::Animation _arrows{this};

    REFLECT(CalendarPager, (engine::Component), _scrollController, _scrollCanvasGroup, _dragListener, _prevButton,
            _nextButton)
};

}  // namespace quillora::daily
