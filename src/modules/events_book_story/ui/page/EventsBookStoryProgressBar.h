#pragma once

#include "engine/assets/Template.h"
#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/events_book_story/balance/SegmentBalance.h"

namespace quillora::book {

/// A mark on the bar: there a piece of the picture is uncovered.
class EventsBookStoryProgressBarSeparator : public engine::Component {
public:
    int Value() const { return _value; }
    /// `levels` of the chapter lead up to it.
    void Show(float x, int levels, bool isReached, bool isLast);
    /// Its gift jumps up and is gone.
    void RunScaleAnimation(float upscaleDuration, float downscaleDuration);

private:
    engine::Ref<engine::Object> _mask;  ///< the mark itself; the last one has none at the bar's end
    engine::Ref<engine::RectTransform> _giftBoxTransform;
    engine::Ref<engine::Label> _text;

    int _value = 0;
    engine::Animation _sequence{this};

    REFLECT(EventsBookStoryProgressBarSeparator, (engine::Component), _mask, _giftBoxTransform, _text)
};

/// How many of a chapter's levels are won, with a mark for each piece of its picture.
class EventsBookStoryProgressBar : public engine::Component {
public:
    void Configure(int currentLevelIndex, SegmentBalance::Chapter levels);
    /// From one number of levels to another; `isFast` leaves no time after each mark.
    engine::Sequence CreateAnimation(int previousIndex, int currentIndex, int count, bool isFast);
    engine::Tween<float> CreateFade(float duration) const { return engine::fade(_canvasGroup, 0).over(duration); }

private:
    void ShowText(int index, int count);
    /// From 0 to 1.
    void ShowBar(float progress, bool showZero);
    EventsBookStoryProgressBarSeparator& Separator(std::size_t index);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Image> _progressLine;
    engine::Ref<engine::Image> _progressDotStatic, _progressDotDynamic;  ///< its round ends
    engine::TemplateOf<EventsBookStoryProgressBarSeparator> _separator;
    engine::Ref<engine::RectTransform> _progressBarRoot;  ///< the marks stand in it
    engine::Ref<engine::Label> _progressText;
    std::string _progressFormat = "{0}/{1}";

    std::vector<engine::Ref<EventsBookStoryProgressBarSeparator>> _separators;

    REFLECT(EventsBookStoryProgressBar, (engine::Component), _canvasGroup, _progressLine, _progressDotStatic,
            _progressDotDynamic, _separator, _progressBarRoot, _progressText, _progressFormat)
};

}  // namespace quillora::book
