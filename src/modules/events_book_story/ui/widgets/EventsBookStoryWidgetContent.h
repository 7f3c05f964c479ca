/*
 * Declares the widget's data, its frame and its content, which meet in the shared data: it is
 * built with the event, the frame's controller adds the button, the badge and the flight's target,
 * and the content uses them when it animates. The content makes its panels from templates once
 * they are needed and keeps the main ones for later shows. One animation member plays the whole
 * sequence, and the subscription to the event lasts from show to hide.
 */
#pragma once

#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetContentInProgress.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"

namespace quillora::book {

struct EventsBookStoryWidgetContentData : widgets::NimboAbstractWidgetContentData {
    EventsBookStoryWidgetContentData(widgets::NimboWidgetId id, BookStoryEvent& ev)
        : NimboAbstractWidgetContentData(id), Ev(&ev) {}

    engine::Ref<BookStoryEvent> Ev;
    // The widget gives these before it is first shown.
    engine::Ref<engine::RectTransform> ButtonRectTransform, AnimationTarget;
    // May be none: the content tests it before use.
    engine::Ref<engine::CanvasGroup> ButtonBadgeCanvasGroup;
};

/// The widget's frame, whose button the gifts fly to.
class EventsBookStoryBaseWidgetController : public widgets::NimboBaseWidgetController {
public:
    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) override;

private:
    engine::Ref<engine::RectTransform> _buttonRectTransform, _animationTarget;
    engine::Ref<engine::CanvasGroup> _buttonBadgeCanvasGroup;

    REFLECT(EventsBookStoryBaseWidgetController, (widgets::NimboBaseWidgetController), _buttonRectTransform,
            _animationTarget, _buttonBadgeCanvasGroup)
};

/// The way through the present chapter, and what the level that has just been played has added to it.
class EventsBookStoryWidgetContent : public widgets::NimboAbstractWidgetContent {
public:
    // The height of the container that the panels are created in, whichever of them is active.
    float GetContentHeight() const override { return _innerContentRectTransform->height(); }
    bool OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) override;
    void OnSubscribe() override {}
    void OnUnsubscribe() override {}
    void ShowLogic() override;
    void HideLogic() override;
    void OnUnload() override;
    void OnOrientationChanged() override {}
    void LaunchAnimation(std::function<void()> onComplete) override;

private:
    using InProgress = EventsBookStoryWidgetContentInProgress;
    using Completed = EventsBookStoryWidgetContentCompleted;

    // Needs an OnInit that returned true: neither the data nor its event is tested here.
    BookStoryEvent& Ev() const { return *_data->Ev; }
    bool HasProgressToShow() const;
    // Const since it changes and saves the event, not this object.
    void SetNews(WidgetNews news, bool on) const;
    // The caller has to keep the result, as _contentInProgress or as _chapterBefore.
    InProgress& AddProgress() const;
    // Creates the panel at the first call and returns the same one from then on.
    Completed& AddCompleted();
    /// The button jumps, and gets its badge.
    engine::Sequence CreateButtonAnimation() const;
    /// One panel takes the other's place.
    engine::Sequence CreateChange(engine::CanvasGroup& from, engine::CanvasGroup& to,
                                  engine::RectTransform& icon) const;
    // These two add to the sequence that LaunchAnimation is building, behind the bar and its gift.
    void AppendCompletion(engine::Sequence& all);
    void AppendNextChapter(engine::Sequence& all, LevelPlace from, LevelPlace to);

    engine::Ref<engine::RectTransform> _innerContentRectTransform, _giftBoxAnimationTarget;
    engine::Ref<engine::ParticleSystem> _giftBoxAnimationParticleSystem;
    engine::TemplateOf<InProgress> _contentInProgressPrefab;
    engine::TemplateOf<Completed> _contentCompletedPrefab;
    engine::Ease _iconAnimationCurve = engine::outBack;

    std::shared_ptr<EventsBookStoryWidgetContentData> _data;
    // None until ShowLogic first has progress to show; a book shown as completed does not need it.
    engine::Ref<InProgress> _contentInProgress;
    engine::Ref<Completed> _contentCompleted;
    // The temporary panel with the old chapter, destroyed when the sequence that fades it ends.
    engine::Ref<engine::Object> _chapterBefore;
    // Completed on hide and before a new launch, but stopped on unload.
    engine::Animation _sequence{this};
    engine::Subscriptions _whileShown;

    REFLECT(EventsBookStoryWidgetContent, (widgets::NimboAbstractWidgetContent), _innerContentRectTransform,
            _giftBoxAnimationTarget, _giftBoxAnimationParticleSystem, _contentInProgressPrefab, _contentCompletedPrefab,
            _iconAnimationCurve)
};

}  // namespace quillora::book
