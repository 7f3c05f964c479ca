/*
 * Blends the parts that one side of the scoreboard has towards the look of its state. Initialize
 * must come first, as Look follows the references stored there.
 */
#include "screens/board/score/ScoreViewAnimator.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;

void ScoreViewAnimator::Initialize(BoardDependencies& dependencies, ScoreViewStyles& styles,
                                   ScoreViewAnimatorData setup) {
    _dependencies = &dependencies;
    _styles = &styles;
    _setup = std::move(setup);
    _isActive = false;
    if (_setup.HighlightImage) _setup.HighlightImage->setAlpha(0);
}

// Asks for the style on each call, so a changed style shows from the next call on.
const ScoreViewLook& ScoreViewAnimator::Look() const {
    const auto& settings = _styles->Styles.GetData(CurrentStyleOf(*_dependencies));
    return _isActive ? settings.Active : settings.Inactive;
}

void ScoreViewAnimator::AnimateActivityStateChange(bool isActive) {
    // Set before Look is asked, so the tweens aim at the new state and CurrentScoreTextColor gives
    // its colour at once.
    _isActive = isActive;
    const ScoreViewLook& look = Look();
    auto all = sequence();
    // Inserted at 0, the tweens run side by side and the change takes 0.3 seconds in all.
    const auto add = [&](auto tween) {
        (void)all.insert(0, tween.over(0.3f).ease(kit::DesignConstants::MainCurve_25_01_25_1));
    };
    if (_setup.CanvasGroup) add(fade(_setup.CanvasGroup, look.Opacity));
    if (_setup.ScoreText) add(tint(_setup.ScoreText, look.TextColor));
    if (_setup.PlayerNameText) add(tint(_setup.PlayerNameText, look.PlayerNameColor));
    if (_setup.BackgroundImage) add(tint(_setup.BackgroundImage, look.BackColor));
    if (_setup.HighlightImage) add(fade(_setup.HighlightImage, isActive ? 1 : 0));
    _tweens.play(all.linkedTo(_setup.Owner));
}

}  // namespace quillora::board
