/*
 * Shows a row of pages of which one is current, and slides the row sideways to change it. Showing
 * the popup builds pages and dots from the settings; after that the button, the escape key and
 * drags all end in Turn, which checks the range, and MoveTo, which animates. The current index
 * changes before the row moves, so it names the page the row is heading for.
 */
#include "ui/framework/popups/SlidedPopUp.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/ui/Layout.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

void SlidedPopUpBase::ShowLogic(std::function<void()> onComplete) {
    // Pages come first, since the dots are counted from them and ShowPage compares its index with
    // their number.
    MakePages();
    MakeDots();
    _currentSlideIndex = 0;
    ShowPage(0);
    _slidesContentLayoutRectTransform->setAnchoredPosition({});
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
}

// Pages are matched by Id, so one that was there before keeps its instance. With 1, 2, 3 before
// and 3, 1, 4 now, 3 and 1 are kept, 4 is made and 2 is destroyed. Without settings all old pages
// go.
void SlidedPopUpBase::MakePages() {
    std::vector<Page> old = std::exchange(_slides, {});
    engine::Object& row = _slidesContentLayoutRectTransform->object();
    if (const SlidedPages* pages = Pages())
        for (const TutorialPage& page : pages->Pages) {
            const auto kept = std::find_if(old.begin(), old.end(), [&](const Page& p) { return p.Id == page.Id; });
            engine::Ref<engine::Object> instance;
            if (kept != old.end()) {
                instance = kept->Instance;
                old.erase(kept);
            } else {
                instance = &page.Page.instantiate(&row).object();
            }
            // Done for each page in turn, this brings kept and new instances into the order of the
            // list.
            instance->setAsLastSibling();
            _slides.push_back({page.Id, instance});
        }
    for (const Page& page : old)
        if (page.Instance) page.Instance->destroy();
}

void SlidedPopUpBase::MakeDots() {
    engine::Object& dots = *_pageActiveDot->parent();
    dots.setActive(_slides.size() > 1);
    // The active dot stands for the current page, so 4 pages need 3 others. The test for empty
    // keeps the unsigned subtraction from wrapping around.
    const std::size_t others = _slides.empty() ? 0 : _slides.size() - 1;
    while (_notActiveDots.size() < others) _notActiveDots.push_back(&_dotTemplate.instantiate(&dots).object());
    for (std::size_t i = 0; i < _notActiveDots.size(); ++i) _notActiveDots[i]->setActive(i < others);
}

void SlidedPopUpBase::ShowPage(int index) {
    // The active dot changes its place among the others: at index 1 of 3 it stands in the middle.
    _pageActiveDot->setSiblingIndex(static_cast<std::size_t>(index));
    const bool isLast = index + 1 >= static_cast<int>(_slides.size());
    _activeButtonOkText->setActive(isLast);
    _activeButtonNextText->setActive(!isLast);
}

void SlidedPopUpBase::OnSubscribe() {
    _activeButton->onClick.subscribe(this, &SlidedPopUpBase::OnButton);
    _dragListener->DragStarted.subscribe(this, &SlidedPopUpBase::OnDragStarted);
    _dragListener->DragEnded.subscribe(this, &SlidedPopUpBase::OnDragEnded);
    // On the first page the target would be -1, so the popup stays open.
    Manager().SetOnEscape([this] { Turn(-1); });
}

void SlidedPopUpBase::OnUnsubscribe() {
    _activeButton->onClick.unsubscribe(this, &SlidedPopUpBase::OnButton);
    _dragListener->DragStarted.unsubscribe(this, &SlidedPopUpBase::OnDragStarted);
    _dragListener->DragEnded.unsubscribe(this, &SlidedPopUpBase::OnDragEnded);
}

void SlidedPopUpBase::OnButton() {
    if (_currentSlideIndex + 1 < static_cast<int>(_slides.size())) return Turn(1);
    // Turn asks for the sound itself; here it is needed only for closing.
    RequestButtonSound();
    ClosePopUp();
}

void SlidedPopUpBase::ClosePopUp() {
    Manager().Back();
}

void SlidedPopUpBase::OnDragStarted() {
    _isAborted = _scrollAnimation.isPlaying();
    _scrollAnimation.stop();
    _dragStart = _slidesContentLayoutRectTransform->anchoredPosition().x;
}

void SlidedPopUpBase::OnDragEnded() {
    // A row dragged from 0 to -40 gives -40, which turns to the next page. There is no least
    // distance.
    const float way = _slidesContentLayoutRectTransform->anchoredPosition().x - _dragStart;
    if (way != 0)
        Turn(way > 0 ? -1 : 1);
    else if (_isAborted)
        MoveTo(_currentSlideIndex, _currentSlideIndex);
}

void SlidedPopUpBase::Turn(int by) {
    const int from = _currentSlideIndex, target = from + by;
    if (target < 0 || target >= static_cast<int>(_slides.size())) {
        // The index already names the page of the stopped slide, so this finishes that slide.
        if (_isAborted) MoveTo(from, from);
        return;
    }
    _currentSlideIndex = target;
    RequestButtonSound();
    MoveTo(target, from);
}

void SlidedPopUpBase::MoveTo(int target, int from) {
    constexpr float Duration = 0.33f;
    if (target != from) {
        ShowPage(target);
        SendOnBoardingStep(target + 1, from + 1);
    }
    _scrollAnimation.play(engine::move(_slidesContentLayoutRectTransform, PlaceOf(target))
                              .over(Duration)
                              .ease(engine::outQuad)
                              .unscaled());
}

// Unlike Turn, this does not check the index: it has to be that of an existing page. The step is
// sent with the same page as both new and previous.
void SlidedPopUpBase::Snap(int targetSlideIndex) {
    _currentSlideIndex = targetSlideIndex;
    ShowPage(targetSlideIndex);
    SendOnBoardingStep(targetSlideIndex + 1, targetSlideIndex + 1);
    _scrollAnimation.stop();
    _slidesContentLayoutRectTransform->setAnchoredPosition(PlaceOf(targetSlideIndex));
}

engine::Vec2 SlidedPopUpBase::PlaceOf(int index) const {
    // With pages 300 and 320 wide, page 2 is reached at -620.
    float before = 0;
    for (int i = 0; i < index; ++i) before += _slides[static_cast<std::size_t>(i)].Instance->rect().width();
    return {-before, 0};
}

}  // namespace quillora::ui
