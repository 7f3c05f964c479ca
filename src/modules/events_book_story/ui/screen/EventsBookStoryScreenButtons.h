#pragma once

#include "engine/assets/Template.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/events_book_story/ui/page/PagesData.h"
#include "modules/events_core/ui/components/CommonEventsThemedStatesButton.h"

namespace quillora::book {

using EventsBookStoryThemedStatesButton = events::CommonEventsThemedStatesButton;

/// The one under the book: it plays, or leads to the page that is played.
class EventsBookStoryScreenMainButton : public engine::Component {
public:
    enum class State { Play, ToTheCurrentPage, NextPage, Finished };
    struct Actions {
        std::function<void()> Play, ToTheCurrentPage, NextPage;
    };

    void Initialize(std::uint32_t eventId) { _eventId = eventId; }
    void Subscribe(Actions actions);
    void Unsubscribe() { _click.end(); }
    void SetState(State state);
    void SetInteractable(bool interactable) { _button->setInteractable(interactable); }
    engine::RectTransform& TutorialTapRectTransform() const { return *_tutorialTapRectTransform; }

private:
    void OnButtonClick();

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::RectTransform> _tutorialTapRectTransform;

    std::uint32_t _eventId = 0;
    State _currentState = State::Play;
    Actions _actions;
    engine::Subscription _click;

    REFLECT(EventsBookStoryScreenMainButton, (engine::Component), _button, _text, _tutorialTapRectTransform)
};

/// An arrow beside the book. It comes in from outside, and nudges inwards when it is pressed.
class EventsBookStoryScreenPageButton : public engine::Component {
public:
    engine::Button& Button() const { return *_button; }
    /// Beside the pages.
    void ConfigureLayout(const engine::RectTransform& window, const engine::RectTransform& leftPage,
                         const engine::RectTransform& rightPage);
    /// A swipe that turned the page shows as a press.
    void PlayPressAnimation(bool shouldEmulateClick);
    engine::Sequence CreateAppearanceAnimation();
    engine::Sequence CreateHideAnimation();
    void StopAnimation() { _currentAnimation.complete(); }

protected:
    void onCreated() override;

private:
    engine::Sequence CreateClick();
    engine::Vec2 Outside(float distance) const;

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    bool _isPreviousButton = false;

    engine::Vec2 _startAnchoredPosition;
    engine::Animation _currentAnimation{this};

    REFLECT(EventsBookStoryScreenPageButton, (engine::Component), _button, _canvasGroup, _isPreviousButton)
};

/// All that leads through the book.
class EventsBookStoryScreenButtons : public engine::Component {
public:
    EventsBookStoryScreenMainButton& MainButton() const { return *_mainButton; }
    EventsBookStoryScreenPageButton& PrevPageButton() const { return *_prevPageButton; }
    EventsBookStoryScreenPageButton& NextPageButton() const { return *_nextPageButton; }

    /// Each time that the screen opens, before its texts and colours are bound to the event.
    void Initialize(std::uint32_t eventId);
    /// Until an animation is over.
    void DisableButtons();
    engine::Sequence CreateUpdatePageFlipButtonsState(const EventsBookStoryPagesData& book, int pageIndex);
    void UpdatePlayButtonState(const EventsBookStoryPagesData& book, bool pageJustFinished);
    void StopAllAnimations();

private:
    void ReplaceMainButtonWithThemedButton();

    engine::Ref<EventsBookStoryScreenMainButton> _mainButton;
    engine::Ref<EventsBookStoryScreenPageButton> _prevPageButton, _nextPageButton;
    engine::TemplateOf<EventsBookStoryScreenMainButton> _mainButtonThemedStatesPrefab;  ///< may be none

    REFLECT(EventsBookStoryScreenButtons, (engine::Component), _mainButton, _prevPageButton, _nextPageButton,
            _mainButtonThemedStatesPrefab)
};

}  // namespace quillora::book
