#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/input/Pointer.h"
#include "engine/ui/ScrollView.h"

namespace quillora::book {

/// On what can be swiped over.
class EventsBookStoryScreenDragListener : public engine::Component, public engine::DragHandler {
public:
    engine::Event<const engine::PointerEvent&> DragBegan, DragEnded;

    void onBeginDrag(const engine::PointerEvent& event) override { DragBegan.raise(event); }
    void onDrag(const engine::PointerEvent&) override {}
    void onEndDrag(const engine::PointerEvent& event) override { DragEnded.raise(event); }

private:
    REFLECT(EventsBookStoryScreenDragListener, (engine::Component))
};

/// Lets the story scroll when a finger goes up or down, and leaves it where it is when the finger turns a page.
class EventsBookStoryScrollArea : public engine::Component, public engine::DragHandler, public engine::WheelHandler {
public:
    engine::Event<> ScrollStarted;

    void onPotentialDrag(const engine::PointerEvent& event) override { _scrollRect->onPotentialDrag(event); }
    void onBeginDrag(const engine::PointerEvent& event) override { _scrollRect->onBeginDrag(event); }
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent& event) override;
    void onWheel(const engine::PointerEvent& event) override { _scrollRect->onWheel(event); }

private:
    engine::Ref<engine::ScrollView> _scrollRect;
    // Of the finger's direction, from 0 to 1.
    float _scrollYMinDetection = 0.7f, _scrollXMaxDetection = 0.7f;

    bool _wasScrollingChecked = false, _isScrolling = false;

    REFLECT(EventsBookStoryScrollArea, (engine::Component), _scrollRect, _scrollYMinDetection, _scrollXMaxDetection)
};

/// Hears a finger that turns a page, wherever it goes along the book.
class EventsBookStoryScreenSwipeDetector : public engine::Component {
public:
    void Configure(bool isEnabled) { _isEnabled = isEnabled; }
    void Subscribe(std::function<void()> onPrevious, std::function<void()> onNext);
    void Unsubscribe() { _swipes.end(); }

private:
    void OnDragEnded(const engine::PointerEvent& event);

    std::vector<engine::Ref<EventsBookStoryScreenDragListener>> _dragListeners;
    engine::Ref<EventsBookStoryScrollArea> _scrollArea;
    // Of the finger's direction, from 0 to 1.
    float _swipeXMinDetection = 0.5f, _swipeYMaxDetection = 0.4f;

    bool _isEnabled = false, _wasScrollStarted = false;
    std::optional<engine::Vec2> _dragStartPosition;  ///< none for a finger that came down while a page turned
    std::function<void()> _onPrevious, _onNext;
    engine::Subscriptions _swipes;

    REFLECT(EventsBookStoryScreenSwipeDetector, (engine::Component), _dragListeners, _scrollArea, _swipeXMinDetection,
            _swipeYMaxDetection)
};

}  // namespace quillora::book
