/*
 * Tells a finger that scrolls the story from one that turns a page. The scroll area decides at the
 * first movement of a drag and announces a scroll; the detector remembers that and ignores the
 * swipe when the drag ends. Otherwise it compares the drag's end with its start and calls one of
 * the two callbacks.
 */
#include "modules/events_book_story/ui/book/EventsBookStoryScreenSwipeDetector.h"

#include "ui/widgets/common/Texts.h"

namespace quillora::book {

namespace {

/// Of length 1; none for a finger that has stayed.
engine::Vec2 DirectionOf(engine::Vec2 way) {
    constexpr float Least = 0.00001f;
    const float length = way.length();
    return length > Least ? way * (1 / length) : engine::Vec2();
}

}  // namespace

void EventsBookStoryScrollArea::onDrag(const engine::PointerEvent& event) {
    if (!std::exchange(_wasScrollingChecked, true)) {
        const engine::Vec2 way = DirectionOf(event.delta);
        // Decided once for the whole drag; a first movement of no length counts as no scroll.
        _isScrolling = std::fabs(way.y) > _scrollYMinDetection && std::fabs(way.x) < _scrollXMaxDetection;
        if (_isScrolling) ScrollStarted.raise();
    }
    if (_isScrolling) _scrollRect->onDrag(event);
}

void EventsBookStoryScrollArea::onEndDrag(const engine::PointerEvent& event) {
    _wasScrollingChecked = _isScrolling = false;
    _scrollRect->onEndDrag(event);
}

void EventsBookStoryScreenSwipeDetector::Subscribe(std::function<void()> onPrevious, std::function<void()> onNext) {
    if (!_isEnabled) return;
    _onPrevious = std::move(onPrevious);
    _onNext = std::move(onNext);
    _wasScrollStarted = false;
    _dragStartPosition.reset();
    _swipes = {_scrollArea->ScrollStarted.subscribe(this, [this] { _wasScrollStarted = true; })};
    for (const auto& listener : _dragListeners) {
        _swipes.add(listener->DragBegan.subscribe(
            this, [this](const engine::PointerEvent& event) { _dragStartPosition = event.position; }));
        _swipes.add(listener->DragEnded.subscribe(this, &EventsBookStoryScreenSwipeDetector::OnDragEnded));
    }
}

void EventsBookStoryScreenSwipeDetector::OnDragEnded(const engine::PointerEvent& event) {
    const auto start = std::exchange(_dragStartPosition, std::nullopt);
    // Both marks are cleared before any return, so nothing carries over to the next drag.
    if (std::exchange(_wasScrollStarted, false) || !start) return;
    const engine::Vec2 way = DirectionOf(event.position - *start);
    // Only direction counts, not distance: 100 across and 40 up gives y 0.37 and passes, 100 and
    // 50 gives 0.45 and does not.
    if (std::fabs(way.y) > _swipeYMaxDetection || std::fabs(way.x) <= _swipeXMinDetection) return;
    const bool isNext = (way.x < 0) != widgets::IsArabic();
    (isNext ? _onNext : _onPrevious)();
}

}  // namespace quillora::book
