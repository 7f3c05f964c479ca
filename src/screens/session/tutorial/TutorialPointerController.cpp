/*
 * Plays the pointing hand's two gestures, a pulsing tap and a repeated drag. Each stores a call
 * that starts it again, so that a new layout can replay it with fresh places. Both go through
 * Appear, which stops what ran before, places the hand transparent and turns it to the side where
 * it fits.
 */
#include "screens/session/tutorial/TutorialPointerController.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::session {

namespace {

constexpr float PressedScale = 0.8f, PressDuration = 0.5f, FadeDuration = 0.3f;
constexpr float DragFadeDuration = 0.4f, DragDuration = 0.65f, DragCycle = 1.55f, DragRest = 0.1f;
constexpr engine::Ease TapCurve = kit::DesignConstants::MainCurve_25_01_25_1,
                       DragCurve = kit::DesignConstants::MainCurve_42_0_58_1;

}  // namespace

void TutorialPointerController::Appear(board::LayoutRect place) {
    stopRoutines();
    // A fade left over from Hide would otherwise go on and switch the object off at its end.
    _motion.stop();
    _pulse.stop();
    _canvasGroup->setAlpha(0);
    board::SetRect(&rect(), place);
    LeanTo(1);
    const engine::RectTransform& room = *rect().parent();
    const engine::Rect hand = kit::GetRectIn(*_visualRectTransform, room);
    // A quarter of the hand may stick out. With the room's edge at 400 and a hand 80 wide, a right
    // side at 415 stays, while 425 flips it.
    if (hand.max().x - hand.width / 4 > room.rectangle().max().x) LeanTo(-1);
    object().setActive(true);
}

/// The hand reaches in from the right, for 1, or from the left, for -1.
void TutorialPointerController::LeanTo(float side) {
    engine::RectTransform& hand = *_visualRectTransform;
    // The absolute value drops the side set earlier, so repeated calls give the same pose: -30
    // becomes 30 for side 1 and stays so.
    kit::SetAnchoredPositionX(hand, side * std::abs(hand.anchoredPosition().x));
    hand.setRotation(side * std::abs(hand.rotation().z));
}

void TutorialPointerController::ShowTap(Place target) {
    _showAgain = [this, target] { ShowTap(target); };
    Appear(target());
    _pulse.play(scale(_visualRectTransform, PressedScale)
                    .from(1)
                    .over(PressDuration)
                    .ease(TapCurve)
                    .forever(engine::Loop::BackAndForth));
    _motion.play(fade(_canvasGroup, 1).over(FadeDuration).ease(TapCurve));
}

void TutorialPointerController::ShowDrag(Place from, Place to, std::function<bool()> isPaused) {
    // Copies isPaused before it is moved into the routine below.
    _showAgain = [this, from, to, isPaused] { ShowDrag(from, to, isPaused); };
    Appear(from());
    start(RepeatDrag(from(), to(), std::move(isPaused)));
}

engine::Routine TutorialPointerController::RepeatDrag(board::LayoutRect from, board::LayoutRect to,
                                                      std::function<bool()> isPaused) {
    co_await engine::nextFrame();
    while (true) {
        board::SetRect(&rect(), from);
        _motion.play(
            engine::sequence()
                .append(fade(_canvasGroup, 1).from(0).over(DragFadeDuration).ease(DragCurve))
                .append(engine::move(this, {to.x, to.y}).over(DragDuration).ease(DragCurve))
                .append(fade(_canvasGroup, 0).over(DragFadeDuration).ease(DragCurve))
                .insert(0, scale(_visualRectTransform, 1).from(PressedScale).over(PressDuration).ease(DragCurve)));
        // The sequence takes 0.4 + 0.65 + 0.4 = 1.45 seconds, so it is over by then. The pause is
        // asked for only afterwards, and never cuts a drag short.
        co_await engine::seconds(DragCycle);
        co_await engine::until([&] { return !isPaused(); });
        co_await engine::seconds(DragRest);
    }
}

void TutorialPointerController::Hide() {
    _showAgain = nullptr;
    // Otherwise the routine would start another drag over the fade.
    stopRoutines();
    _pulse.stop();
    _motion.play(
        fade(_canvasGroup, 0).over(FadeDuration).ease(TapCurve).onCompleted([this] { object().setActive(false); }));
}

}  // namespace quillora::session
