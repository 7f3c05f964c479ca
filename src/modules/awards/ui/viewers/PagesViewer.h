#pragma once

#include <vector>

#include "engine/base/Subscriptions.h"
#include "engine/motion/Motion.h"
#include "modules/awards/ui/scroller/AwardsDragListener.h"

namespace quillora::awards {

/// Lays pages side by side on a strip. A scroll view lets the strip follow the finger; this decides where it settles.
class PagesViewer : public engine::Component {
public:
    /// With the new page's index.
    engine::Event<int> PageChanged;

    void Show(const std::vector<engine::RectTransform*>& pages, float pageWidth, int currentIndex);
    void Subscribe();
    void Unsubscribe() { _drags.end(); }
    /// `silent`: without `PageChanged`.
    void MoveToNextPage(bool silent) { Turn(1, silent); }
    void MoveToPreviousPage(bool silent) { Turn(-1, silent); }

private:
    void Turn(int by, bool silent);
    void Settle();
    float RestingPlace() const { return -_pageWidth * static_cast<float>(_currentIndex); }
    void OnDragStarted(engine::Vec2);
    void OnDragEnded(engine::Vec2 way);

    engine::Ref<engine::RectTransform> _contentRoot;
    engine::Ref<AwardsDragListener> _dragListener;
    float _trashHold = 5;  ///< the shortest way that turns a page, in pixels
    float _animationDuration = 0.33f;
    engine::Ease _animationEase = engine::outQuad;

    int _pagesCount = 0, _currentIndex = 0;
    float _pageWidth = 0;
    bool _isAborted = false;  ///< the last drag caught the strip on its way
    engine::Animation _scrollAnimation{this};
    engine::Subscriptions _drags;

    REFLECT(PagesViewer, (engine::Component), _contentRoot, _dragListener, _trashHold, _animationDuration,
            _animationEase)
};

}  // namespace quillora::awards
