#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Motion.h"
#include "modules/common/pages/MultiTranslateButton.h"
#include "modules/common/pages/PageSlider.h"
#include "modules/common/pages/Paginator.h"
#include "ui/framework/controls/DragListener.h"

namespace quillora::modules {

/// Pages that the player turns with a swipe, with their dots or with the button beneath them. While a finger drags,
/// the template's scroll view moves the row; the pager decides where it comes to rest.
class Pager : public engine::Component {
public:
    /// Shaped texts: for the pages before the last, and for the last.
    void SetButtonTexts(std::string next, std::string done);
    /// Begins at the page nearest to `startIndex`. Answers the height that the pages need.
    float Show(const SliderContent& content, float pageWidth, int startIndex);
    void Clear();

    /// It hears the player only in between.
    void Subscribe();
    void Unsubscribe() { _input.end(); }

    int PagesCount() const { return _slider->PagesCount(); }
    int CurrentIndex() const { return _currentSlideIndex; }
    void MoveToNextSlide() { Step(1); }
    void MoveToPreviousSlide() { Step(-1); }

    /// The button was pressed: before the last page, which then turns, or on it.
    engine::Event<> NextPressed, DonePressed;
    /// A page is turned: the moment for a click.
    engine::Event<> Stepped;
    /// The row sets off for a page, also for the first one shown and for the one it returns to.
    engine::Event<int> PageChanged;

private:
    bool IsOnLastPage() const { return _currentSlideIndex + 1 >= PagesCount(); }
    void Step(int direction);
    void MoveToCurrentSlide(bool animated);
    void OnButtonPressed();
    void OnDragStarted();
    void OnDragEnded();

    engine::Ref<PageSlider> _slider;
    engine::Ref<ui::DragListener> _dragListener;
    engine::Ref<Paginator> _paginator;
    engine::Ref<PagerButton> _button;

    int _currentSlideIndex = 0;
    bool _isAborted = false;  ///< a drag has stopped the row on its way
    float _dragStartX = 0;
    engine::Animation _scrollAnimation{this};
    engine::Subscriptions _input;

    REFLECT(Pager, (engine::Component), _slider, _dragListener, _paginator, _button)
};

}  // namespace quillora::modules
