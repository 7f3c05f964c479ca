/*
 * Shows how many levels are won as a text, a filled line and marks where pieces of the picture
 * open. Configure sets all of it at once and places the marks, which are kept and reused from
 * chapter to chapter. CreateAnimation later moves text and line and lets the gift of a mark jump,
 * so it needs the marks of a Configure call for the same chapter.
 */
#include "modules/events_book_story/ui/page/EventsBookStoryProgressBar.h"

#include "engine/base/Pattern.h"

namespace quillora::book {

using Separator = EventsBookStoryProgressBarSeparator;

void Separator::Show(float x, int levels, bool isReached, bool isLast) {
    _value = levels;
    // A jump still running would go on changing the scale that is reset below.
    _sequence.stop();
    // Anchored to the left edge, so x counts from the start of the bar.
    rect().setAnchors({0, 0.5f}, {0, 0.5f});
    rect().setAnchoredPosition({x, 0});
    _mask->setActive(!isLast);
    if (_text) _text->setText(std::to_string(levels));
    if (!_giftBoxTransform) return;
    _giftBoxTransform->setScale(1);
    _giftBoxTransform->object().setActive(!isReached);
}

void Separator::RunScaleAnimation(float upscaleDuration, float downscaleDuration) {
    constexpr float ScaleFactor = 1.5f;
    if (!_giftBoxTransform) return;
    _sequence.play(engine::sequence()
                       .append(engine::scale(_giftBoxTransform, ScaleFactor).over(upscaleDuration))
                       .append(engine::scale(_giftBoxTransform, 0.f).over(downscaleDuration)));
}

// Creates marks up to the index and keeps them; Configure hides those a shorter chapter doesn't
// need.
Separator& EventsBookStoryProgressBar::Separator(std::size_t index) {
    while (_separators.size() <= index) _separators.push_back(&_separator.instantiate(&_progressBarRoot->object()));
    return *_separators[index];
}

void EventsBookStoryProgressBar::Configure(int currentLevelIndex, SegmentBalance::Chapter levels) {
    constexpr float Space = 23;  // between the text and the bar
    const int count = static_cast<int>(levels.size());
    _canvasGroup->setAlpha(1);
    ShowText(currentLevelIndex, count);
    const float textWidth = _progressText->preferredSize().x;
    // The text takes just the width it needs and the bar starts 23 after it: a text 40 wide puts
    // the bar's left edge at 63. This comes before the root's width is read for the marks, as that
    // may change with it.
    _progressText->rect().setWidth(textWidth);
    if (engine::RectTransform* bar = _progressBarRoot->parent())
        bar->setOffsetMin({textWidth + Space, bar->offsetMin().y});

    std::vector<int> marks;
    for (int i = 0; i < count; ++i)
        if (levels[i].OpenPiece) marks.push_back(i + 1);
    const float width = _progressBarRoot->width();
    // Runs to the longer of both lists to switch off leftover marks. With 10 levels, pieces at
    // indices 2 and 6 and a width of 200, the marks 3 and 7 stand at 60 and 140.
    for (std::size_t i = 0; i < std::max(marks.size(), _separators.size()); ++i) {
        Separator(i).object().setActive(i < marks.size());
        if (i < marks.size())
            Separator(i).Show(width * marks[i] / count, marks[i], currentLevelIndex >= marks[i], i + 1 == marks.size());
    }
    ShowBar(count > 0 ? std::clamp(static_cast<float>(currentLevelIndex) / count, 0.f, 1.f) : 0, false);
}

void EventsBookStoryProgressBar::ShowText(int index, int count) {
    _progressText->setText(engine::fillPattern(_progressFormat, index, count));
}

void EventsBookStoryProgressBar::ShowBar(float progress, bool showZero) {
    const bool isSeen = progress > 0 || showZero;
    for (const auto& part : {_progressLine, _progressDotStatic, _progressDotDynamic}) part->object().setActive(isSeen);
    if (!isSeen) return;
    // The line is a little shorter than the bar that its round ends fill.
    const float line = _progressLine->rect().width(), bar = _progressBarRoot->width();
    // Takes off the missing length in proportion to what is still to go. With a bar of 200 and a
    // line of 190, half the way fills 0.5 - 0.5 * 0.05 = 0.475, and the full way fills 1. Very
    // small progress would fall below 0 and is clamped.
    const float filled = bar > 0 ? std::clamp(progress - (1 - progress) * (1 - line / bar), 0.f, 1.f) : progress;
    _progressLine->setFillAmount(filled);
    engine::RectTransform& end = _progressDotDynamic->rect();
    end.setAnchoredPosition({filled * line, end.anchoredPosition().y});
}

engine::Sequence EventsBookStoryProgressBar::CreateAnimation(int previousIndex, int currentIndex, int count,
                                                             bool isFast) {
    constexpr float Duration = 0.3f, TimeForMark = 0.7f, FastMarkStart = 0.2f;
    // Finds the first mark after previousIndex and up to currentIndex. One is enough, as
    // CreateProgressAnimation ends a stretch at each piece.
    const auto showMark = [=, this] {
        const auto found = std::ranges::find_if(_separators, [=](const auto& mark) {
            return mark->object().active() && mark->Value() > previousIndex && mark->Value() <= currentIndex;
        });
        if (found != _separators.end())
            isFast ? (*found)->RunScaleAnimation(0.3f, 0.2f) : (*found)->RunScaleAnimation(0.4f, 0.3f);
    };
    const auto part = [=](int index) { return static_cast<float>(index) / static_cast<float>(std::max(count, 1)); };
    auto all = engine::sequence();
    all.call([=, this] { ShowText(currentIndex, count); })
        .append(engine::tween(part(previousIndex), part(currentIndex), [this](float progress) {
                    ShowBar(std::clamp(progress, 0.f, 1.f), false);
                }).over(Duration));
    // Fast, the gift jumps before the line arrives at 0.3; otherwise it jumps afterwards, and the
    // wait of 0.7 covers its 0.4 up and 0.3 down.
    if (isFast)
        all.callAt(FastMarkStart, showMark);
    else
        all.call(showMark).wait(TimeForMark);
    return all;
}

}  // namespace quillora::book
