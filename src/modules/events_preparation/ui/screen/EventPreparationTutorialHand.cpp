/*
 * Shows a hand that slides onto a target, presses it and fades, in an endless loop. Starting moves
 * the object under the target and plays one repeating sequence; stopping ends that, restores the
 * neutral pose and hides the object.
 */
#include "modules/events_preparation/ui/screen/EventPreparationTutorialHand.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"

namespace quillora::preparation {

void EventPreparationTutorialHand::StartAnimation(engine::RectTransform& parent, float delay) {
    constexpr engine::Vec2 Start{26, -24};
    constexpr float EndDelay = 2, ShowDuration = 0.3f, PressDuration = 0.3f, PressScale = 0.8f, HideDuration = 0.3f;
    // A second call changes neither the target nor the delay; StopAnimation has to come first.
    if (_tutorialHandSequence.isActive()) return;
    object().setParent(&parent.object(), false);
    object().setActive(true);
    Reset();
    // The delay is part of the loop. With a delay of 2 a round takes 2 + 0.3 + 0.3 + 0.3 + 0.3 + 2
    // = 5.2 seconds, and each one puts the hand back at Start, since the last ended at the centre.
    _tutorialHandSequence.play(engine::sequence()
                                   .wait(delay)
                                   .call([this] { rect().setLocalPosition(engine::Vec3(Start)); })
                                   .append(engine::move(this, {0, 0}).over(ShowDuration))
                                   .join(engine::fade(_image, 1).over(ShowDuration))
                                   .append(engine::scale(this, PressScale).over(PressDuration))
                                   .append(engine::scale(this, 1.f).over(PressDuration))
                                   .append(engine::fade(_image, 0).over(HideDuration))
                                   .wait(EndDelay)
                                   .forever());
}

void EventPreparationTutorialHand::StopAnimation() {
    _tutorialHandSequence.stop();
    Reset();
    object().setActive(false);
}

void EventPreparationTutorialHand::Reset() {
    rect().setLocalPosition({0, 0, 0});
    rect().setScale(1);
    _image->setAlpha(0);
}

void EventPreparationTutorialHand::ConfigureSortingOrder(int order) {
    // The hand needs a canvas of its own to be sorted apart from its parent; one is added if it
    // has none.
    auto& canvas = object().getOrAdd<engine::Canvas>();
    canvas.setOverrideSorting(true);
    canvas.setSortingOrder(order + 1);
}

}  // namespace quillora::preparation
