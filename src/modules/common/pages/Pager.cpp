/*
 * Keeps one page index and brings everything else into line with it. Swipes, dots and the button
 * all end in Step, which refuses a page outside the range, and then in MoveToCurrentSlide, which
 * updates the dots, the button, the listeners and the row. Show fills the slider first, as the
 * count that the paginator and the index depend on comes from there.
 */
#include "modules/common/pages/Pager.h"

#include <algorithm>

#include "engine/motion/Tween.h"

namespace quillora::modules {

void Pager::SetButtonTexts(std::string next, std::string done) {
    _button->Setup({{PagerButtonState::Next, std::move(next)}, {PagerButtonState::Done, std::move(done)}});
}

float Pager::Show(const SliderContent& content, float pageWidth, int startIndex) {
    const float height = _slider->ShowPages(content, pageWidth);
    _paginator->Configure(PagesCount());
    // Without pages the upper bound would be -1, below the lower one, which clamp does not allow;
    // it is raised to 0. With 3 pages a start of 7 becomes 2.
    _currentSlideIndex = std::clamp(startIndex, 0, std::max(PagesCount() - 1, 0));
    MoveToCurrentSlide(false);
    return height;
}

void Pager::Clear() {
    _scrollAnimation.stop();
    _slider->ClearPages();
}

void Pager::Subscribe() {
    _input = {_button->Button().onClick.subscribe(this, &Pager::OnButtonPressed),
              _dragListener->DragStarted.subscribe(this, &Pager::OnDragStarted),
              _dragListener->DragEnded.subscribe(this, &Pager::OnDragEnded),
              _paginator->OnPaginatorClick.subscribe(this, [this](bool isForward) { Step(isForward ? 1 : -1); })};
}

void Pager::Step(int direction) {
    const int target = _currentSlideIndex + direction;
    if (target >= 0 && target < PagesCount()) {
        _currentSlideIndex = target;
        Stepped.raise();
        MoveToCurrentSlide(true);
    } else if (_isAborted) {
        // No page lies that way, but the drag caught the row between two pages, so it has to
        // finish its way.
        MoveToCurrentSlide(true);
    }
}

void Pager::MoveToCurrentSlide(bool animated) {
    constexpr float ScrollDuration = 0.33f;
    _isAborted = false;
    _paginator->Select(_currentSlideIndex);
    _button->Set(IsOnLastPage() ? PagerButtonState::Done : PagerButtonState::Next);
    PageChanged.raise(_currentSlideIndex);

    // The row moves left to go forward: page 2 at a width of 300 rests at x = -600.
    const engine::Vec2 target(-static_cast<float>(_currentSlideIndex) * _slider->PageWidth(), 0);
    _scrollAnimation.stop();
    if (animated)
        _scrollAnimation.play(
            engine::move(_slider->Row(), target).over(ScrollDuration).ease(engine::outQuad).unscaled());
    else
        _slider->Row().setAnchoredPosition(target);
}

void Pager::OnButtonPressed() {
    // Also true without any pages, since 0 + 1 >= 0.
    if (IsOnLastPage()) return DonePressed.raise();
    // Raised before the index changes, so listeners still read the page being left.
    NextPressed.raise();
    MoveToNextSlide();
}

void Pager::OnDragStarted() {
    // Must be read before the stop, which ends the playing.
    _isAborted = _scrollAnimation.isPlaying();
    _scrollAnimation.stop();
    _dragStartX = _slider->Row().anchoredPosition().x;
}

void Pager::OnDragEnded() {
    // Any distance but 0 turns the page: from -300 to -340 is -40, so one step forward.
    const float distance = _slider->Row().anchoredPosition().x - _dragStartX;
    if (distance != 0)
        Step(distance < 0 ? 1 : -1);
    else if (_isAborted)
        MoveToCurrentSlide(true);
}

}  // namespace quillora::modules
