/*
 * Brings a hand to a target and loops it there in one sequence: fade in, three strokes away and
 * back, fade out, rest. That sequence is also the state of the whole: StartAnimation does nothing
 * while it is active, and OnOrientationChanged restarts it only if it is. The target is kept for
 * that restart.
 */
#include "modules/events_book_story/ui/screen/EventsBookStoryTutorialHand.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "modules/events_book_story/Constants.h"

namespace quillora::book {

void EventsBookStoryTutorialHand::StartAnimation(engine::Ref<engine::RectTransform> target, float delay) {
    constexpr engine::Vec2 Away{20, -12};
    constexpr float ShowDuration = 0.3f, AwayDuration = 1, BackDuration = 0.75f, HideDelay = 0.45f, Rest = 3;
    constexpr int Taps = 3;
    if (_tutorialHandSequence.isActive()) return;
    _target = std::move(target);
    object().setActive(true);
    rect().setPosition(_target->position());
    const engine::Vec2 place = rect().anchoredPosition();
    // Runs at once as well as at the start of each round; otherwise the hand could be seen on its
    // target before the sequence takes its first step.
    const auto begin = [=, this] {
        _image->setAlpha(0);
        rect().setAnchoredPosition(place + Away);
    };
    begin();
    auto all = engine::sequence();
    all.call(begin)
        .wait(delay)
        .append(engine::move(this, place).over(ShowDuration).ease(Constants::DefaultCurve))
        .join(engine::fade(_image, 1).over(ShowDuration).ease(Constants::DefaultCurve));
    for (int i = 0; i < Taps; ++i)
        all.append(engine::move(this, place + Away).over(AwayDuration).ease(Constants::DefaultCurve))
            .append(engine::move(this, place).over(BackDuration).ease(Constants::CustomCurve));
    // Joined to the last move back, this fade ends together with it: 0.45 + 0.3 = 0.75 seconds.
    all.join(engine::fade(_image, 0).after(HideDelay).over(ShowDuration).ease(Constants::DefaultCurve));
    _tutorialHandSequence.play(std::move(all.wait(Rest).forever()));
}

void EventsBookStoryTutorialHand::StopAnimation() {
    _tutorialHandSequence.stop();
    object().setActive(false);
}

void EventsBookStoryTutorialHand::ConfigureSortingOrder(int order) {
    auto& canvas = object().getOrAdd<engine::Canvas>();
    canvas.setOverrideSorting(true);
    canvas.setSortingOrder(order + 1);
}

void EventsBookStoryTutorialHand::OnOrientationChanged() {
    if (!_tutorialHandSequence.isActive()) return;
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();  // by then everything has its new place
        // StopAnimation may have run during that frame, and a stopped hand must not come back.
        if (!_tutorialHandSequence.isActive()) co_return;
        // StartAnimation returns early while the sequence is active, so it has to stop first.
        _tutorialHandSequence.stop();
        StartAnimation(_target);
    });
}

}  // namespace quillora::book
