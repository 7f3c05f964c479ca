/*
 * Draws the progress through one chapter as a bar in parts, with a separator and perhaps a gift at
 * the end of each part, and animates its growth. Configure derives the ends of the parts from the
 * chapter's levels, places the separators, builds the bar and sets the value. GetAnimation works
 * on those same ends, so Configure must come first; it fills the bar stretch by stretch and puts
 * in a separator's gift flight wherever an end is reached. The sequences are returned for the
 * caller to play.
 */
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetContentInProgress.h"

#include "engine/base/Pattern.h"
#include "engine/motion/SmoothPath.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::book {

using engine::Vec2;
using engine::Vec3;
using Content = EventsBookStoryWidgetContentInProgress;
using Separator = EventsBookStoryWidgetProgressBarSeparator;

// ---- The bar

void EventsBookStoryWidgetProgressBar::Init(float width) {
    // Kept because SetProgress works out the filled width from it.
    _progressWidth = width;
    _progressBar->setWidth(width);
}

void EventsBookStoryWidgetComplexProgressBar::Init(const std::vector<float>& shares) {
    // The parts are made anew, since another chapter may have other shares and need other prefabs.
    for (const Part& part : _progressBars) part.Bar->object().destroy();
    _progressBars.clear();
    float x = 0;
    for (std::size_t i = 0; i < shares.size(); ++i) {
        // A single share takes the bar made for one; two take first and last; from three on, the
        // middle one fills the gap.
        const auto& prefab = shares.size() == 1       ? _progressBarOne
                             : i == 0                 ? _progressBarFirst
                             : i + 1 == shares.size() ? _progressBarLast
                                                      : _progressBarMiddle;
        ProgressBar& bar = prefab.instantiate(&object());
        bar.Init(rect().width() * shares[i]);
        bar.rect().setAnchoredPosition({x, 0});
        x += bar.rect().width();
        _progressBars.push_back({shares[i], &bar});
    }
}

void EventsBookStoryWidgetComplexProgressBar::SetProgress(float progress) {
    for (const Part& part : _progressBars) {
        // Each part takes its share and leaves the rest to the next. With shares 0.3, 0.3 and 0.4,
        // a progress of 0.45 fills the first, half of the second (0.15 / 0.3) and nothing of the
        // third.
        part.Bar->SetProgress(std::max(progress, 0.f) / part.Share);
        progress -= part.Share;
    }
}

// ---- The gifts

void Separator::onCreated() {
    // Read once, before a flight changes them. Show returns the gift to this place, and flights
    // count their sorting order from this number, so it does not grow from one to the next.
    _startSortingOrder = _giftBoxForAnimationCanvas->sortingOrder();
    _giftStart = _giftBoxForAnimationCanvas->rect().localPosition();
}

void Separator::Show(float x, int value, bool hasGift) {
    rect().setAnchors({0, 0.5f}, {0, 0.5f});
    rect().setAnchoredPosition({x, 0});
    _value = value;
    if (_text) _text->setText(std::to_string(value));
    // Separators are reused and a flight leaves its gift moved and faded, so the start state is
    // restored here.
    engine::RectTransform& flying = _giftBoxForAnimationCanvas->rect();
    flying.setLocalPosition(_giftStart);
    flying.setScale(1);
    flying.object().setActive(false);
    _giftBoxForAnimationImage->setAlpha(1);
    _giftBox->setActive(hasGift);
}

// Places are read while the sequence is built, so a later change of layout is not followed.
// CreateArrival is called here too and must be set, whereas Particles may be none.
engine::Sequence Separator::GetGiftAnimation(const GiftFlight& flight) {
    constexpr float FlightDuration = 0.5f, Size = 6;
    constexpr Vec3 Squeezed{7.5f, 5.25f, 6};
    engine::RectTransform& gift = _giftBoxForAnimationCanvas->rect();
    // In an arc: a third of the way it is a third of the way's height to the side.
    const Vec2 from = gift.position().xy(), way = flight.Top->position().xy() - from;
    // At right angles to the way: for (30, 40), of length 50, it is about (-10.7, 8), whose length
    // is 40 / 3. A way of almost no length gets no side, which avoids dividing by zero.
    const Vec2 side = way.length() > 0.00001f ? Vec2(-way.y, way.x) * (way.y / 3 / way.length()) : Vec2();
    std::vector<Vec3> points;
    for (const Vec2 point : {from + way * (1 / 3.f) + side, from + way * (2 / 3.f) + side, from + way})
        points.emplace_back(rect().localPoint(point));
    const Vec2 end = rect().localPoint(flight.End->position().xy());
    const auto sizeTo = [&](Vec3 size, float duration) {
        return engine::scale(gift, size).over(duration).ease(Constants::DefaultCurve);
    };
    // Moves one axis and leaves the other as it finds it, so that x and y can run together with
    // different easing.
    const auto goTo = [&](float Vec3::* axis, float to) {
        engine::RectTransform* target = &gift;
        return engine::tween(
            target, [axis](const engine::RectTransform& r) { return r.localPosition().*axis; },
            [axis](engine::RectTransform& r, float value) {
                Vec3 place = r.localPosition();
                place.*axis = value;
                r.setLocalPosition(place);
            },
            to);
    };

    auto all = engine::sequence();
    all.call([this] {
        _giftBox->setActive(false);
        _giftBoxForAnimationCanvas->object().setActive(true);
        _giftBoxForAnimationCanvas->setOverrideSorting(true);
        // One above the particles, which get + 1 below.
        _giftBoxForAnimationCanvas->setSortingOrder(_startSortingOrder + 2);
    });
    all.append(engine::moveAlong(gift, engine::smoothPath(gift.localPosition(), points), false).over(FlightDuration));
    all.join(sizeTo({Size, Size, Size}, FlightDuration));
    // From 6 this is a quarter wider and an eighth lower: 7.5 and 5.25.
    all.append(sizeTo(Squeezed, 0.2f));
    all.call([this, particles = flight.Particles] {
        if (!particles) return;
        if (auto* canvas = particles->get<engine::Canvas>()) canvas->setSortingOrder(_startSortingOrder + 1);
        particles->play();
    });
    all.append(sizeTo({Size, Size, Size}, 0.1f));
    all.wait(0.25f);
    // The joined tweens below start with this one: the gift fades in the last 0.2 of its 0.4
    // seconds, and the arrival begins at 0.15, before the gift is there.
    all.append(goTo(&Vec3::x, end.x).over(0.4f).ease(engine::outSine));
    all.join(goTo(&Vec3::y, end.y).over(0.4f).ease(engine::inBack));
    all.join(sizeTo({1, 1, 1}, 0.4f));
    all.join(engine::fade(_giftBoxForAnimationImage, 0).after(0.2f).over(0.2f).ease(Constants::DefaultCurve));
    all.join(flight.CreateArrival().after(0.15f));
    return all;
}

// ---- The panel

void Content::Initialize(BookStoryEvent& ev) {
    _event = &ev;
    _progressFormat = events::EventTexts().GetTranslation("um_book_progress_mask", Constants::Type.Id, ev.EventId(),
                                                          {.WithFix = false, .UseGeneralAsFallback = true});
    if (_progressFormat.empty()) _progressFormat = "{0}/{1}";
}

// Creates what is lacking up to the index and keeps it for later chapters: index 2 on an empty
// list makes three.
Separator& Content::Separator(std::size_t index) {
    while (_separators.size() <= index)
        _separators.push_back(&_separator.instantiate(&_progressBarRectTransform->object()));
    return *_separators[index];
}

// Say five levels, with OpenPiece set at indices 1 and 4, on a width of 200: the ends are 2 and 5,
// the shares 0.4 and 0.6, and the separators stand at 80 and 200. At level 2 the first gift is
// gone and the second still waits.
void Content::Configure(LevelPlace place) {
    const SegmentBalance::Chapter levels = _event->Balance().Chapters().at(place.Chapter);
    _maxValue = static_cast<int>(levels.size());
    _stagesEnds.clear();
    for (int i = 0; i < _maxValue; ++i)
        if (levels[i].OpenPiece) _stagesEnds.push_back(i + 1);
    const float width = _progressBarRectTransform->width(), part = 1 / static_cast<float>(_maxValue);
    std::vector<float> shares;
    int before = 0;
    // Runs to the longer of the two lists, so that separators left over from a chapter with more
    // pieces are hidden.
    for (std::size_t i = 0; i < std::max(_stagesEnds.size(), _separators.size()); ++i) {
        Separator(i).object().setActive(i < _stagesEnds.size());
        if (i >= _stagesEnds.size()) continue;
        const int end = _stagesEnds[i];
        // exchange returns the previous end and stores the new one, so the difference is this
        // part's own number of levels.
        shares.push_back(part * static_cast<float>(end - std::exchange(before, end)));
        Separator(i).Show(width * part * static_cast<float>(end), end, place.Level < end);
    }
    // Must precede SetProgress, which fills the parts created here.
    _complexProgressBar->Init(shares);
    SetProgress(static_cast<float>(place.Level));
}

void Content::SetProgress(float value) {
    // The cast drops the fraction: at 3.6 the text says 3 while the bar moves on smoothly.
    modules::ShowWritten(*_progressText, engine::fillPattern(_progressFormat, static_cast<int>(value), _maxValue));
    _complexProgressBar->SetProgress(_maxValue > 0 ? value / static_cast<float>(_maxValue) : 0);
}

// With ends 2 and 5, going from 1 to 4 fills 1 to 2, sends the first gift, then fills 2 to 4. The
// ends ascend, so the loop can stop at the first one not reached; those already passed are
// skipped.
engine::Sequence Content::GetAnimation(int previousValue, int currentValue, const GiftFlight& flight) {
    constexpr float FillDuration = 0.3f, Pause = 0.1f;
    previousValue = std::clamp(previousValue, 0, _maxValue);
    currentValue = std::clamp(currentValue, 0, _maxValue);
    const auto fill = [this](int from, int to) {
        return engine::tween(static_cast<float>(from), static_cast<float>(to),
                             [this](float value) { SetProgress(value); })
            .over(FillDuration);
    };
    auto all = engine::sequence();
    for (std::size_t i = 0; i < _stagesEnds.size() && currentValue >= _stagesEnds[i]; ++i) {
        const int end = _stagesEnds[i];
        if (previousValue >= end) continue;
        all.append(fill(previousValue, end)).wait(Pause).append(_separators[i]->GetGiftAnimation(flight));
        previousValue = end;
    }
    if (previousValue < currentValue) all.append(fill(previousValue, currentValue));
    return all;
}

}  // namespace quillora::book
