/*
 * Moves a strip of equally wide pages so that the current one comes to rest in view. A drag stops
 * the running animation, and its end either turns one page or lets the strip slide back. `Show`
 * has to come first, as it sets the count, width and index that the others work with.
 */
#include "modules/awards/ui/viewers/PagesViewer.h"

#include "engine/motion/Tween.h"

namespace quillora::awards {

void PagesViewer::Show(const std::vector<engine::RectTransform*>& pages, float pageWidth, int currentIndex) {
    _pagesCount = static_cast<int>(pages.size());
    _pageWidth = pageWidth;
    _currentIndex = currentIndex;
    float x = 0;
    for (engine::RectTransform* page : pages) {
        page->setWidth(pageWidth);
        page->setAnchoredPosition({x, page->anchoredPosition().y});
        x += pageWidth;
    }
    // The animation is stopped before the strip is placed, or it would carry it on to its old
    // goal. At a width of 400, page 2 starts at 800 and the strip rests at -800.
    _scrollAnimation.stop();
    _contentRoot->setWidth(x);
    _contentRoot->setAnchoredPosition({RestingPlace(), 0});
}

void PagesViewer::Subscribe() {
    _drags = {_dragListener->DragStarted.subscribe(this, &PagesViewer::OnDragStarted),
              _dragListener->DragEnded.subscribe(this, &PagesViewer::OnDragEnded)};
}

void PagesViewer::Turn(int by, bool silent) {
    const int next = _currentIndex + by;
    if (next < 0 || next >= _pagesCount) {
        // There is no page beyond the first or last. A strip that was caught in mid-animation
        // still has to be sent to its resting place, or it would stay between two pages.
        if (_isAborted) Settle();
        return;
    }
    // The index changes before the event and the animation, since `RestingPlace` is computed from
    // it.
    _currentIndex = next;
    if (!silent) PageChanged.raise(next);
    Settle();
}

void PagesViewer::Settle() {
    _scrollAnimation.play(
        engine::moveX(_contentRoot, RestingPlace()).over(_animationDuration).ease(_animationEase).unscaled());
}

void PagesViewer::OnDragStarted(engine::Vec2) {
    // Has to be read before the stop, after which nothing is playing any more.
    _isAborted = _scrollAnimation.isPlaying();
    _scrollAnimation.stop();
}

void PagesViewer::OnDragEnded(engine::Vec2 way) {
    // At a threshold of 5, a way of 4 slides back, 5 turns to the previous page and -5 to the
    // next. The test for 0 keeps a drag without a direction from turning a page when the threshold
    // is 0.
    if (!_dragListener->IsHorizontal() || way.x == 0 || std::abs(way.x) < _trashHold) return Settle();
    way.x > 0 ? MoveToPreviousPage(false) : MoveToNextPage(false);
}

}  // namespace quillora::awards
