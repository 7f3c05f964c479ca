/*
 * Lays an event's postcards out in a row and slides the row so that one is in front. Open supplies
 * the prefab and the click sound, so it goes before Show, which builds the views. Jumps, slides
 * and drags all end in MoveContentToSlideIndex, which picks the index, updates every postcard's
 * look, moves the content and raises OnMove.
 */
#include "modules/events_postcard/ui/cards/PostcardViewer.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/PostcardAnimationUtils.h"

namespace quillora::postcard {

void PostcardViewer::Open(Action soundClick, engine::TemplateOf<PostcardStageView> stageViewPrefab) {
    _soundClick = std::move(soundClick);
    _stageViewPrefab = std::move(stageViewPrefab);
}

PostcardLevelView* PostcardViewer::Show(const PostcardStageSetup& setup, float cardSize) {
    engine::Object& content = _contentParent->object();
    while (content.childCount() > 0) content.child(0).destroy();
    _stageViews.clear();

    PostcardLevelView* selected = nullptr;
    for (std::uint32_t stage = 0; stage < setup.Ev.Progress().StagesCount(); ++stage) {
        auto& view = _stageViewPrefab.instantiate(&content);
        _stageViews.emplace_back(&view);
        // Stages must go in ascending order: each is told whether an earlier one has given a cell,
        // and that decides which is played.
        PostcardLevelView* cell = view.Initialize(setup, stage, selected != nullptr);
        if (!selected) selected = cell;
    }
    // Only now, because resizing depends on the state and cells that Initialize gave each view.
    LayOut(cardSize);
    return selected;
}

float PostcardViewer::CardSpace() const {
    return core::ScreenUtils::IsTablet() ? _cardSpaceTablet : _cardSpacePhone;
}

void PostcardViewer::LayOut(float cardSize) {
    _cardSize = cardSize;
    _scrollRect->viewport().setWidth(cardSize);
    // Three cards of 300 with a space of 10 take 900 + 20 = 920. The max keeps an empty row from
    // getting a negative width.
    _contentParent->setWidth(cardSize * Count() + CardSpace() * std::max(Count() - 1, 0));
    for (int i = 0; i < Count(); ++i) {
        _stageViews[i]->rect().setAnchoredPosition({(cardSize + CardSpace()) * i, 0});
        _stageViews[i]->Resize(cardSize);
    }
}

void PostcardViewer::OnOrientationChanged(float cardSize) {
    LayOut(cardSize);
    // The content's offset was worked out for the old card size, so it is set again.
    JumpTo(_selectedSlideIndex);
}

void PostcardViewer::MoveContentToSlideIndex(int target, bool withAnimation, Action onComplete) {
    _scrollAnimation.complete();
    if (Count() == 0) return;
    // With three cards, 3 wraps round to 0, and a negative target also becomes 0.
    const int index = std::max(target, 0) % Count();
    BringToFront(index, withAnimation);

    // The content moves left to show later cards: index 2 with cards of 300 and a space of 10
    // gives -620.
    const float x = -index * (_cardSize + CardSpace());
    if (withAnimation) {
        _scrollRect->setEnabled(false);
        _scrollAnimation.play(engine::moveX(_contentParent, x)
                                  .over(PostcardAnimationUtils::MoveDuration)
                                  .unscaled()
                                  .onCompleted([this, onComplete = std::move(onComplete)] {
                                      // Not simply true: the player's dragging may have been
                                      // switched off during the slide.
                                      _scrollRect->setEnabled(_isSubscribed);
                                      if (onComplete) onComplete();
                                  }));
    } else {
        _contentParent->setAnchoredPosition({x, _contentParent->anchoredPosition().y});
    }
    // Raised as soon as a slide starts, not when it arrives.
    OnMove.raise(index, withAnimation);
}

void PostcardViewer::BringToFront(int index, bool withAnimation) {
    _selectedSlideIndex = index;
    for (int i = 0; i < Count(); ++i) {
        if (_alphaForSlides) _stageViews[i]->SetUpAlpha(i == index);
        if (_alphaForSlidesCounters) _stageViews[i]->SetupAlphaToCounter(i == index, withAnimation);
        _stageViews[i]->SetupAnimation(i == index);
    }
}

void PostcardViewer::Subscribe() {
    _isSubscribed = true;
    _scrollRect->setEnabled(!_scrollAnimation.isActive());
    _dragging = {_dragListener->DragStarted.subscribe(this, &PostcardViewer::OnDragStarted),
                 _dragListener->DragEnded.subscribe(this, &PostcardViewer::OnDragEnded)};
}

void PostcardViewer::Unsubscribe() {
    _isSubscribed = false;
    _scrollRect->setEnabled(false);
    _dragging.end();
    // A drag cut short here gets no end event, so the row is slid back to its selected card.
    if (std::exchange(_dragStartX, std::nullopt)) SlideTo(_selectedSlideIndex);
}

void PostcardViewer::OnDragStarted() {
    // A drag begun during a slide records no start, and OnDragEnded then ignores it.
    if (!_scrollAnimation.isActive()) _dragStartX = _contentParent->anchoredPosition().x;
}

void PostcardViewer::OnDragEnded() {
    if (!_dragStartX) return;
    const float way = _contentParent->anchoredPosition().x - *std::exchange(_dragStartX, std::nullopt);
    if (way == 0) return;
    const int before = _selectedSlideIndex;
    way > 0 ? MoveToPreviousSlide() : MoveToNextSlide();
    // At either end of the row the index stays the same, so the card slides back without a sound.
    if (_selectedSlideIndex != before) _soundClick();
}

}  // namespace quillora::postcard
