/*
 * Draws the multipliers as a row of segments and animates the change from the last seen one to the
 * present one. Initialize builds the segments, and the animations need them. For a change, an
 * extra gold segment is lifted above the row and travels, while those below change their faces and
 * texts. At the end Play destroys it and SetCurrentIndex sets the final states. PlayLossForever
 * repeats a fall without touching the progress.
 */
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBar.h"

#include "engine/motion/Tween.h"

namespace quillora::paper_plane {

using Bar = PaperPlaneTournamentProgressBar;
using Segment = PaperPlaneTournamentProgressBarSegment;

namespace {

constexpr float UpDuration = 0.3f, DownDuration = 0.6f;

/// When the curve reaches that share of the way.
float FindTimeForValue(engine::Ease curve, float value) {
    // Bisection, which needs a curve that rises from 0 to 1. The range halves until it is no wider
    // than 0.0001, which takes 14 rounds.
    float low = 0, high = 1;
    while (high - low > 1e-4f) {
        const float middle = (low + high) / 2;
        (curve(middle) < value ? low : high) = middle;
    }
    return (low + high) / 2;
}

}  // namespace

void Bar::Initialize(const PaperPlaneLooks& looks, PaperPlaneTournamentEventProgressProvider& progress) {
    _looks = &looks;
    _progress = &progress;
    _settings = looks.Load<PaperPlaneTournamentProgressBarSettings>(&PaperPlaneLooks::Paths::ProgressBarSettingsPath);
    // Leaves before anything is torn down, so segments from an earlier call stay.
    if (!_settings) return;
    _motion.stop();  // it moves the old segments
    for (const auto& segment : std::exchange(_segments, {})) segment->object().destroy();
    for (const std::uint32_t multiplier : progress.GetMultipliers()) {
        // Read before emplace_back grows the vector, so the first segment gets 0.
        const int index = static_cast<int>(_segments.size());
        Prepare(*_segments.emplace_back(&_segmentPrefab.instantiate(&_faces->object())), multiplier, index);
    }
    if (_shadow) _shadow->setSprite(_settings->Common.MultipliersShadow);
    // Waits until the segments are complete, because their width depends on how many there are.
    LayOut();
    SetCurrentIndex(progress.GetLastSeenMultiplierIndex());
    _themeChanges = {looks.ThemeChanged().subscribe(this, [this] {
        for (const auto& segment : _segments) segment->UpdateColors();
    })};
}

void Bar::Prepare(Segment& segment, std::uint32_t multiplier, int index) const {
    segment.Initialize(*_looks, multiplier, _settings->Of(index, _progress->GetMultipliers().size()),
                       _settings->Common);
}

float Bar::PlaceOf(int index) const {
    const auto count = static_cast<float>(_segments.size());
    // Needs at least one segment, as it divides by their count. With a content width of 315, a
    // padding of 5 and four segments, each is (315 - 15) / 4 = 75 wide, and index 2 starts at 2 *
    // (75 + 5) = 160.
    return static_cast<float>(index) * ((_content->width() - _paddingX * (count - 1)) / count + _paddingX);
}

void Bar::LayOut() {
    _width = _content->width();
    const auto count = static_cast<float>(_segments.size());
    for (std::size_t i = 0; i < _segments.size(); ++i) {
        engine::RectTransform& segment = _segments[i]->rect();
        segment.setAnchoredPosition({PlaceOf(static_cast<int>(i)), segment.anchoredPosition().y});
        segment.setSize({(_width - _paddingX * (count - 1)) / count, HeightOf(static_cast<int>(i))});
        _segments[i]->PlaceText(*_texts);
    }
}

void Bar::onUpdate() {
    // Follows a content width that changes after Initialize. The tolerance keeps rounding noise
    // from causing a new layout.
    if (!_segments.empty() && std::abs(_content->width() - _width) > 0.01f) LayOut();
}

void Bar::SetCurrentIndex(int index) {
    using enum Segment::State;
    // With index 2 of five, segments 0 and 1 are green, 2 is gold, 3 and 4 are empty. An index of
    // -1 leaves the whole bar empty.
    for (int i = 0; i < static_cast<int>(_segments.size()); ++i)
        _segments[i]->SetState(i == index ? Gold : i > index ? Empty : Green);
    if (index >= 0 && index < static_cast<int>(_segments.size())) _segments[index]->object().setAsLastSibling();
}

bool Bar::TryPlayAnimation(std::function<void()> onFinish) {
    if (!_progress || _segments.empty()) return false;
    const int seen = _progress->GetLastSeenMultiplierIndex(), now = _progress->GetCurrentMultiplierIndex();
    const int count = static_cast<int>(_segments.size());
    // Accepts a rise, or a fall to 0. A step from 3 to 2 is refused, and the seen multiplier then
    // stays as it was.
    if (seen == now || seen < 0 || seen >= count || now >= count || (now < seen && now != 0)) return false;
    _progress->ApplySeenMultiplier();
    // A rise over several steps shows just the last one: from 1 to 4 the bar starts with 3 in gold
    // and moves to 4. Both indices were read before ApplySeenMultiplier, so that call doesn't
    // affect the choice.
    SetCurrentIndex(now > seen ? now - 1 : seen);
    Play(now > seen ? Up(now) : Down(seen, Segment::State::Empty), now, std::move(onFinish));
    return true;
}

void Bar::Play(engine::Sequence motion, int end, std::function<void()> onFinish) {
    _motion.play(std::move(motion).onEnded([this, end, onFinish = std::move(onFinish)] {
        if (_lifted) _lifted->object().destroy();
        _lifted = nullptr;
        SetCurrentIndex(end);
        if (onFinish) onFinish();
    }));
}

Segment& Bar::LiftGold(int look, int at) {
    // While a loss repeats, the same segment is used again, because PlayLossForever goes around
    // Play, which would destroy it.
    if (!_lifted) _lifted = &_segmentPrefab.instantiate(&_faces->object());
    // look picks the settings it wears, at the segment where it starts. A climb to 3 passes 3 and
    // 2, a fall from 3 passes 0 and 3.
    Prepare(*_lifted, 0, look);
    _lifted->SetState(Segment::State::Gold);
    _lifted->rect().setSize(_segments[at]->rect().size());
    _lifted->rect().setAnchoredPosition(_segments[at]->rect().anchoredPosition());
    // Hidden through the pause; the call that follows it in Up and Down makes it visible.
    _lifted->object().setActive(false);
    return *_lifted;
}

engine::Motion Bar::Travel(Segment& gold, int from, int to, float duration) const {
    auto way = engine::sequence();
    way.append(engine::moveX(gold, PlaceOf(to)).over(duration).ease(DefaultCurve));
    way.join(engine::tween(HeightOf(from), HeightOf(to),
                           [rect = engine::Ref(&gold.rect())](float height) {
                               // The segment may be gone before the tween is.
                               if (rect) rect->setHeight(height);
                           })
                 .over(duration)
                 .ease(DefaultCurve));
    return way;
}

engine::Sequence Bar::Up(int index) {
    using enum Segment::State;
    Segment& gold = LiftGold(index, index - 1);
    Segment &from = *_segments[index - 1], &to = *_segments[index];
    // The old segment turns green in the same step in which the lifted one appears, so there is
    // one gold segment throughout.
    auto all = engine::sequence().wait(_pause).call([&gold, &from] {
        from.SetFace(Green);
        gold.object().setActive(true);
        gold.object().setAsLastSibling();
    });
    all.append(Travel(gold, index - 1, index, UpDuration));
    all.join(to.ChangeText(Gold, UpDuration));
    all.join(from.ChangeText(Green, UpDuration));
    all.join(gold.Flare());
    return all;
}

engine::Sequence Bar::Down(int index, Segment::State uncovered) {
    using enum Segment::State;
    const int between = index - 1;  // the segments that it passes
    // A fall from 3 passes two segments, so one is 0.6 / 2 = 0.3 seconds. A fall from 1 passes
    // none and divides by the number of segments instead, which avoids dividing by zero.
    const float one = DownDuration / static_cast<float>(between > 0 ? between : static_cast<int>(_segments.size()));
    Segment& gold = LiftGold(0, index);
    Segment& from = *_segments[index];
    auto slide = engine::sequence();
    slide.append(Travel(gold, index, 0, DownDuration));
    for (int i = index - 1; i > 0; --i) {
        // Segments start to fade in the order in which the gold one passes. In a fall from 3,
        // segment 2 has passed 0 and starts at once; segment 1 has 0.5 and starts when the curve
        // is halfway.
        const float passed = static_cast<float>(index - 1 - i) / static_cast<float>(between);
        const float delay = DownDuration * FindTimeForValue(DefaultCurve, passed);
        slide.insert(delay, _segments[i]->ChangeText(Empty, one));
        slide.insert(delay, _segments[i]->FadeToEmpty(one));
    }
    slide.insert(0, _segments[0]->ChangeText(Gold, 2 * one));
    slide.insert(0, from.ChangeText(Empty, 2 * one));
    slide.insert(0, from.FadeToEmpty(2 * one));
    // uncovered is the face left behind when the gold lifts off: Empty for a real fall, Green for
    // the repeated one.
    auto all = engine::sequence().wait(_pause).call([&gold, &from, uncovered] {
        from.SetFace(uncovered);
        gold.object().setActive(true);
        gold.object().setAsLastSibling();
    });
    // The content grows to 1.1 during the slide, dips to 0.98 and settles at 1, while the shadow
    // fades in and out.
    if (_isBouncing) {
        slide.insert(0, engine::scale(_content, 1.1f).over(DownDuration).ease(DefaultCurve));
        if (_shadow) slide.insert(0, engine::fade(_shadow, 1).over(0.3f).ease(DefaultCurve));
        slide.append(engine::scale(_content, 0.98f).over(0.3f).ease(DefaultCurve));
        if (_shadow) slide.join(engine::fade(_shadow, 0).over(0.3f).ease(DefaultCurve));
        slide.append(engine::scale(_content, 1).over(0.15f).ease(DefaultCurve));
    }
    all.append(std::move(slide));
    return all;
}

void Bar::PlayLossForever(int index) {
    constexpr float Rest = 1;
    // Index 0 is refused as well, since there is nothing below it to fall to.
    if (index <= 0 || index >= static_cast<int>(_segments.size())) return;
    SetCurrentIndex(index);
    auto motion = Down(index, Segment::State::Green);
    motion.wait(Rest);
    // A completed round starts the next, and SetCurrentIndex then puts the bar back to its state
    // before the fall. The wait lets the result rest for a second.
    _motion.play(std::move(motion).onCompleted([this, index] { PlayLossForever(index); }));
}

}  // namespace quillora::paper_plane
