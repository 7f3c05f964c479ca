#pragma once

#include "engine/motion/Motion.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace quillora::tournaments {

/// Pages side by side in the scroll view on its object, each as wide as that. A drag turns one page.
class ScrollSnap : public engine::Component, public engine::DragHandler {
public:
    engine::Event<int> OnPageSwiped;

    float Width() const { return rect().width(); }
    /// The content gets room for them.
    void SetSlidesCount(int count);
    void ChangePage(int page, bool animated);
    // As a drag does it; beyond the ends the page stays.
    void MoveToPreviousSlide() { Turn(-1); }
    void MoveToNextSlide() { Turn(1); }
    /// Back to the present page, which has another width now.
    void OnOrientationChanged();

    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent&) override {}
    void onEndDrag(const engine::PointerEvent& event) override;

private:
    engine::RectTransform& Content() const { return *get<engine::ScrollView>()->content(); }
    void Turn(int by);
    void MoveToCurrent(bool animated);

    int _slidesCount = 1, _currentSlideIndex = 0;
    bool _isAborted = false;  ///< the finger has stopped a page on its way
    float _dragStart = 0;
    engine::Animation _scrollAnimation{this};

    REFLECT(ScrollSnap, (engine::Component))
};

}  // namespace quillora::tournaments
