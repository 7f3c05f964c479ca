/*
 * Turns pages by moving the scroll view's content sideways, where page n rests at x = -n * width.
 * Drags and the public moves go through `Turn`, which checks the range, while `ChangePage` takes
 * its page unchecked. `SetSlidesCount` has to come first, as it gives both the range and the
 * content's width.
 */
#include "modules/tournaments/ui/leaderboards/ScrollSnap.h"

#include "engine/motion/Tween.h"

namespace quillora::tournaments {

void ScrollSnap::SetSlidesCount(int count) {
    _slidesCount = count;
    Content().setWidth(Width() * static_cast<float>(count));
}

void ScrollSnap::ChangePage(int page, bool animated) {
    _currentSlideIndex = page;
    MoveToCurrent(animated);
}

void ScrollSnap::OnOrientationChanged() {
    SetSlidesCount(_slidesCount);
    MoveToCurrent(false);
}

void ScrollSnap::onBeginDrag(const engine::PointerEvent&) {
    _isAborted = _scrollAnimation.isActive();
    _scrollAnimation.stop();
    _dragStart = Content().anchoredPosition().x;
}

void ScrollSnap::onEndDrag(const engine::PointerEvent&) {
    // Content moved to the right uncovers the page before, so a positive way means back.
    const float way = Content().anchoredPosition().x - _dragStart;
    if (way != 0)
        way > 0 ? MoveToPreviousSlide() : MoveToNextSlide();
    else if (_isAborted)
        MoveToCurrent(true);
}

void ScrollSnap::Turn(int by) {
    const int page = _currentSlideIndex + by;
    if (page < 0 || page >= _slidesCount) return MoveToCurrent(true);
    ChangePage(page, true);
    // Raised for turns only; a page set through `ChangePage` stays silent.
    OnPageSwiped.raise(page);
}

void ScrollSnap::MoveToCurrent(bool animated) {
    constexpr float Duration = 0.33f;
    const float x = -Width() * static_cast<float>(_currentSlideIndex);
    // Left-over scrolling and an older animation would both pull the content away from `x`.
    get<engine::ScrollView>()->stopMovement();
    _scrollAnimation.stop();
    if (animated)
        _scrollAnimation.play(engine::moveX(Content(), x).over(Duration).ease(engine::outQuad));
    else
        Content().setAnchoredPosition({x, Content().anchoredPosition().y});
}

}  // namespace quillora::tournaments
