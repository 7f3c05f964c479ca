#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/events_book_story/event/BookStoryEvent.h"

namespace quillora::book {

/// A part of the bar: the way to one piece of the picture.
class EventsBookStoryWidgetProgressBar : public engine::Component {
public:
    void Init(float width);
    /// From 0 to 1.
    void SetProgress(float progress) { _progress->setWidth(std::clamp(progress, 0.f, 1.f) * _progressWidth); }

private:
    engine::Ref<engine::RectTransform> _progressBar, _progress;  ///< the whole, and what is filled of it
    float _progressWidth = 0;

    REFLECT(EventsBookStoryWidgetProgressBar, (engine::Component), _progressBar, _progress)
};

/// A bar in parts.
class EventsBookStoryWidgetComplexProgressBar : public engine::Component {
public:
    /// Each part's share of the whole.
    void Init(const std::vector<float>& shares);
    /// Of the whole, from 0 to 1.
    void SetProgress(float progress);

private:
    using ProgressBar = EventsBookStoryWidgetProgressBar;

    engine::TemplateOf<ProgressBar> _progressBarOne;  ///< when there is only one
    engine::TemplateOf<ProgressBar> _progressBarFirst, _progressBarMiddle, _progressBarLast;

    struct Part {
        float Share;
        engine::Ref<ProgressBar> Bar;
    };
    std::vector<Part> _progressBars;

    REFLECT(EventsBookStoryWidgetComplexProgressBar, (engine::Component), _progressBarOne, _progressBarFirst,
            _progressBarMiddle, _progressBarLast)
};

/// What a gift flies to, and what happens when it gets there.
struct GiftFlight {
    engine::Ref<engine::RectTransform> Top, End;  ///< over the middle of the widget, and into its button
    engine::Ref<engine::ParticleSystem> Particles;
    std::function<engine::Sequence()> CreateArrival;
};

/// The end of a part, with a gift while it lies ahead.
class EventsBookStoryWidgetProgressBarSeparator : public engine::Component {
public:
    /// The levels of the chapter up to here.
    int Value() const { return _value; }
    void Show(float x, int value, bool hasGift);
    engine::Sequence GetGiftAnimation(const GiftFlight& flight);

protected:
    void onCreated() override;

private:
    engine::Ref<engine::Object> _giftBox;
    engine::Ref<engine::Canvas> _giftBoxForAnimationCanvas;  ///< a second one, which flies
    engine::Ref<engine::Image> _giftBoxForAnimationImage;
    engine::Ref<engine::Label> _text;  ///< may be none

    int _value = 0, _startSortingOrder = 0;
    engine::Vec3 _giftStart;

    REFLECT(EventsBookStoryWidgetProgressBarSeparator, (engine::Component), _giftBox, _giftBoxForAnimationCanvas,
            _giftBoxForAnimationImage, _text)
};

/// How far the player is in the present chapter.
class EventsBookStoryWidgetContentInProgress : public engine::Component {
public:
    engine::CanvasGroup& Group() const { return *_canvasGroup; }
    engine::RectTransform& Icon() const { return *_icon; }

    void Initialize(BookStoryEvent& ev);
    void Configure(LevelPlace place);
    /// From one number of levels to another: each piece that was reached on the way sends its gift. None when nothing
    /// moves.
    engine::Sequence GetAnimation(int previousValue, int currentValue, const GiftFlight& flight);

private:
    EventsBookStoryWidgetProgressBarSeparator& Separator(std::size_t index);
    void SetProgress(float value);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::RectTransform> _icon;
    engine::Ref<engine::Label> _progressText;
    engine::Ref<engine::RectTransform> _progressBarRectTransform;  ///< the separators stand in it
    engine::Ref<EventsBookStoryWidgetComplexProgressBar> _complexProgressBar;
    engine::TemplateOf<EventsBookStoryWidgetProgressBarSeparator> _separator;

    engine::Ref<BookStoryEvent> _event;
    std::string _progressFormat;
    int _maxValue = 0;             ///< levels in the chapter
    std::vector<int> _stagesEnds;  ///< after how many levels each piece is won
    std::vector<engine::Ref<EventsBookStoryWidgetProgressBarSeparator>> _separators;

    REFLECT(EventsBookStoryWidgetContentInProgress, (engine::Component), _canvasGroup, _icon, _progressText,
            _progressBarRectTransform, _complexProgressBar, _separator)
};

/// The book is whole.
class EventsBookStoryWidgetContentCompleted : public engine::Component {
public:
    engine::CanvasGroup& Group() const { return *_canvasGroup; }
    engine::RectTransform& Icon() const { return *_icon; }

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::RectTransform> _icon;

    REFLECT(EventsBookStoryWidgetContentCompleted, (engine::Component), _canvasGroup, _icon)
};

}  // namespace quillora::book
