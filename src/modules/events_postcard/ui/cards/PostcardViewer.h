#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/ScrollView.h"
#include "modules/events_postcard/ui/cards/PostcardStageView.h"
#include "ui/framework/controls/DragListener.h"

namespace quillora::postcard {

/// An event's postcards side by side, one of them in front. A drag of any length leads to the neighbour.
class PostcardViewer : public engine::Component {
public:
    using Action = std::function<void()>;

    void Open(Action soundClick, engine::TemplateOf<PostcardStageView> stageViewPrefab);
    /// Makes them anew. Answers the first open cell of the one that is played; none when all are done.
    PostcardLevelView* Show(const PostcardStageSetup& setup, float cardSize);
    void Hide() { _scrollAnimation.stop(); }
    void OnOrientationChanged(float cardSize);
    /// Lets the player drag, or no longer.
    void Subscribe();
    void Unsubscribe();

    int SelectedSlideIndex() const { return _selectedSlideIndex; }
    int PlayableCardIndex() const { return _playableCardIndex; }
    void SetPlayableCardIndex(int index) { _playableCardIndex = index; }
    const std::vector<engine::Ref<PostcardStageView>>& StageViews() const { return _stageViews; }
    float CardSpace() const;

    /// At once; what lies past the last one is the last one.
    void JumpTo(int index) { MoveContentToSlideIndex(std::min(index, Count() - 1), false, nullptr); }
    /// After the last one comes the first.
    void SlideTo(int index, Action onComplete = nullptr) {
        MoveContentToSlideIndex(index, true, std::move(onComplete));
    }
    // At the end of the row, these slide back into place.
    void MoveToPreviousSlide() { SlideTo(std::max(_selectedSlideIndex - 1, 0)); }
    void MoveToNextSlide() { SlideTo(std::min(_selectedSlideIndex + 1, Count() - 1)); }

    /// With the postcard that comes to the front, and whether it slides there.
    engine::Event<int, bool> OnMove;

private:
    int Count() const { return static_cast<int>(_stageViews.size()); }
    void LayOut(float cardSize);
    void MoveContentToSlideIndex(int target, bool withAnimation, Action onComplete);
    void BringToFront(int index, bool withAnimation);
    void OnDragStarted();
    void OnDragEnded();

    engine::Ref<engine::RectTransform> _contentParent;
    engine::Ref<engine::ScrollView> _scrollRect;
    engine::Ref<ui::DragListener> _dragListener;
    bool _alphaForSlides = false, _alphaForSlidesCounters = false;  ///< what isn't in front fades
    float _cardSpacePhone = 10, _cardSpaceTablet = 56;

    Action _soundClick;
    engine::TemplateOf<PostcardStageView> _stageViewPrefab;
    std::vector<engine::Ref<PostcardStageView>> _stageViews;
    float _cardSize = 0;
    int _playableCardIndex = 0, _selectedSlideIndex = 0;
    bool _isSubscribed = false;
    std::optional<float> _dragStartX;
    engine::Subscriptions _dragging;
    engine::Animation _scrollAnimation{this};

    REFLECT(PostcardViewer, (engine::Component), _contentParent, _scrollRect, _dragListener, _alphaForSlides,
            _alphaForSlidesCounters, _cardSpacePhone, _cardSpaceTablet)
};

}  // namespace quillora::postcard
