/*
 * Shows and animates the star of a completed day, building its parts only when they are needed.
 */
#include "modules/daily_challenge/calendar/day/DailyChallengeCalendarDayStarBehaviour.h"

namespace quillora::daily {

void DailyChallengeCalendarDayStarBehaviour::UpdateState() {
    DailyChallengeCalendarDayAbstractBehaviour::UpdateState();
    // A cell that has never shown a completed day creates nothing here; one that has must hide its
    // star when reused for another day.
    if (LooksCompleted() || _completedDayInstance) CompletedDay().object().setActive(LooksCompleted());
}

DailyChallengeCompletedDayBehaviour& DailyChallengeCalendarDayStarBehaviour::CompletedDay() {
    if (!_completedDayInstance) {
        _completedDayInstance = &_completedDayPrefab.instantiate(&object());
        _completedDayInstance->Star->setColor(_colorCompletedStar);
    }
    return *_completedDayInstance;
}

void DailyChallengeCalendarDayStarBehaviour::ShowWinAnimation(float duration) {
    // Completes a pulse still under way, so the new one doesn't start from a half-swollen size.
    _pulse.complete();
    const engine::Ref glow(&_imageCompletedStarForWinAnimationPrefab.instantiate(&object()));
    glow->object().setSiblingIndex(1);
    // The glow fades in and out in step with the swelling and is destroyed at the end, so each
    // call makes its own.
    _pulse.play(engine::sequence()
                    .append(Pulse(CompletedDay().Background, _winAnimationDaySize, duration))
                    .join(engine::fade(glow, 1)
                              .from(0)
                              .over(duration / 2)
                              .ease(engine::inOutCubic)
                              .loops(2, engine::Loop::BackAndForth))
                    .onEnded([glow] { glow->object().destroy(); }));
}

}  // namespace quillora::daily
