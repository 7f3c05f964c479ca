#pragma once

#include "engine/base/AtEnd.h"
#include "engine/motion/Routine.h"
#include "modules/events_book_story/ui/book/EventsBookStoryBookAnimation.h"
#include "modules/events_book_story/ui/book/EventsBookStoryScreenSwipeDetector.h"
#include "modules/events_book_story/ui/page/EventsBookStoryPageContent.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryBookContentConfigurator.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenUiSettings.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryTutorialHand.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "ui/framework/windows/AbstractWindowView.h"

namespace quillora::book {

/// The book, open at a page.
class EventsBookStoryScreenView : public ui::AbstractWindowView {
public:
    struct Actions {
        std::function<void()> Back, Info, Play, ToCurrentPage, ToNextPage;
        /// A swipe shows as a press of the arrow that does the same.
        std::function<void(bool isSwipe)> FlipToLeft, FlipToRight;
    };

    std::string FindErrors() const;
    void Configure(const EventsBookStoryScreenUiSettings& settings);
    void ConfigureLayout();
    struct OpenPage {
        int Index = 0;
        EventsBookStoryPageState State{};  ///< may be an earlier one
        int LevelIndex = 0;                ///< on the page: so many levels have brought their pieces
        bool HasFlipButtons = true;
    };
    void SetData(EventsBookStoryPagesData book, const OpenPage& open);
    /// While something moves, only "back" answers until it is over.
    void Subscribe(Actions actions);
    using AbstractWindowView::Subscribe;

    /// From where `SetData` began to the page that is played: pieces come down, stories appear, pages turn.
    void PlayProgressAnimation(bool isEventCompleted, bool isFast, std::function<void()> onFinished);
    void FlipToLeft(bool isSwipe);
    void FlipToRight(bool isSwipe);
    void FlipToCurrentPage();
    void StopAllAnimations();
    void ShowHandTutorial();
    void HideTutorialHand();

    engine::RectTransform& PlayButtonRectTransform() const { return _buttons->MainButton().rect(); }
    events::CommonUiTimer& Timer() const { return *_timer; }

    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    void OnUnsubscribe() override;
    void onDestroyed() override;

private:
    using FlipMode = EventsBookStoryBookAnimation::FlipMode;

    void SubscribeButtons();
    void UnsubscribeButtons(bool exceptBackButton);
    [[nodiscard]] engine::AtEnd HoldButtons(bool exceptBackButton);
    void OnSwipe(bool toNext);
    /// Which the player has finished without having played on the next one yet.
    bool IsChapterJustFinished() const { return _pageJustFinished && !_pagesData.HasFinishedAllPages(); }
    bool HasNextPage() const {
        return IsChapterJustFinished() || !_pagesData.HasReachedUpBorder(_pagesData.OpenPageIndex);
    }
    void AppendPage(engine::Sequence& all, int pageIndex, bool isEventCompleted, bool isFast);
    engine::Routine ShowProgress(bool isEventCompleted, bool isFast, std::function<void()> onFinished);
    void Turn(FlipMode mode, int fromPage, int toPage);
    engine::Routine ShowTurn(FlipMode mode, int fromPage, int toPage);

    engine::Ref<engine::Canvas> _windowCanvas;
    engine::Ref<EventsBookStoryBookContentConfigurator> _bookContentConfigurator;
    engine::Ref<engine::Button> _backButton, _infoButton;
    engine::Ref<EventsBookStoryScreenButtons> _buttons;
    engine::Ref<EventsBookStoryBookFlip> _bookFlip;
    engine::Ref<EventsBookStoryPageContent> _staticPageContent;    ///< lies open
    engine::Ref<EventsBookStoryPageContent> _animatedPageContent;  ///< turns
    engine::Ref<events::CommonUiTimer> _timer;
    engine::Ref<EventsBookStoryScreenSwipeDetector> _swipeDetector;
    engine::Ref<EventsBookStoryTutorialHand> _tutorialHand;  ///< may be none

    Actions _actions;
    engine::Subscription _back;
    engine::Subscriptions _input;
    engine::Animation _currentSequence{this};
    engine::Animation _arrows{this};  ///< as the book opens
    EventsBookStoryPagesData _pagesData;
    int _prevCurrentPageIndex = 0, _prevCurrentLevelIndexOnPage = 0;  ///< where the progress begins
    bool _pageJustFinished = false;  ///< the book stays at the chapter that the player has just finished

    REFLECT(EventsBookStoryScreenView, (ui::AbstractWindowView), _windowCanvas, _bookContentConfigurator, _backButton,
            _infoButton, _buttons, _bookFlip, _staticPageContent, _animatedPageContent, _timer, _swipeDetector,
            _tutorialHand)
};

}  // namespace quillora::book
