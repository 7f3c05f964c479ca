/*
 * Shows a letter in its cell and animates its arrival, its last-move mark and the flash of a
 * completed word. Init has to run before a letter is applied, since the locale and the default
 * colour come from it. Arrival and marking have an animation each, so one doesn't cut off the
 * other. The flash is borrowed from a shared pool and given back when it has faded.
 */
#include "screens/board/grid/FilledCellState.h"

#include "core/extensions/UpperCase.h"
#include "engine/motion/Tween.h"
#include "screens/board/pools/GameViewPools.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;
using kit::DesignConstants::MainCurve_25_01_25_1;
using kit::DesignConstants::MainCurve_42_0_58_1;

void FilledCellState::Init(BoardDependencies& dependencies, bool isGiven) {
    _dependencies = &dependencies;
    _lastBotMoveColor.Initialize(dependencies);
    _defaultColor.Initialize(dependencies);
    _givenFace->setActive(isGiven);
    _foundFace->setActive(!isGiven);
}

void FilledCellState::ApplyInternal(const std::string& letter, bool animated) {
    _letterText->setText(extensions::ToUpper(letter, _dependencies->GameInstance->Setup.Locale));
    // The letter is first put in its final state, which clears a last-move colour left from before
    // and is all that an unanimated call needs.
    _letterText->setColor(_defaultColor.Data());
    _letterText->rect().setScale(1);
    _letterCanvasGroup->setAlpha(1);
    if (!animated) return;
    // The fade starts at 0.15 and takes 0.1, so it ends together with the scaling at 0.25 seconds.
    _appearing.play(sequence()
                        .insert(0, scale(_letterText, 1.f).from(0.f).over(0.25f).ease(MainCurve_42_0_58_1))
                        .insert(0.15, fade(_letterCanvasGroup, 1).from(0).over(0.1f).ease(MainCurve_25_01_25_1)));
}

void FilledCellState::DisableInternal() {
    // Both stop first, or they would go on writing over the values reset below.
    _appearing.stop();
    _marking.stop();
    // Reset directly, without an animation, so that the next SetIsLastMove(true) isn't taken for a
    // repeat.
    _isLastMove = false;
    _lastMoveMark->setAlpha(0);
    _letterText->rect().setScale(0);
    _letterCanvasGroup->setAlpha(0);
}

void FilledCellState::SetIsLastMove(bool isLastMove) {
    // Repeating the same value leaves a running change alone.
    if (std::exchange(_isLastMove, isLastMove) == isLastMove) return;
    const float seconds = isLastMove ? 0.1f : 0.5f;
    const Color color = (isLastMove ? _lastBotMoveColor : _defaultColor).Data();
    _marking.play(sequence()
                      .append(tint(_letterText, color).over(seconds).ease(MainCurve_25_01_25_1))
                      .join(fade(_lastMoveMark, isLastMove ? 1 : 0).over(seconds).ease(MainCurve_25_01_25_1)));
}

void FilledCellState::AnimateWordCompleted(float delay) {
    constexpr float FadeSeconds = 0.3f, FadeOutAt = 0.6f;
    WordCompletedVisualPool& pool = _dependencies->PoolsContainer->CompletedVisualPool();
    CanvasGroup& flash = pool.Get(_back->object(), true);
    flash.setAlpha(0);
    // The late letters of a long word still brighten when the fade-out begins, which then has the last word.
    Playing fadeIn = fade(&flash, 1).over(FadeSeconds).after(delay).ease(MainCurve_25_01_25_1).play(this);
    // With a delay of 0.4 the fade-in spans 0.4 to 0.7 and this one 0.6 to 0.9, so they overlap
    // for 0.1 seconds.
    fade(&flash, 0)
        .over(FadeSeconds)
        .after(FadeOutAt)
        .ease(MainCurve_25_01_25_1)
        .onCompleted([fadeIn, &pool, &flash]() mutable {
            // Stopped before the release, or it could still change the alpha of a flash that
            // another cell has taken.
            fadeIn.stop();
            pool.Release(flash);
        })
        .play(this);
}

}  // namespace quillora::board
