/*
 * Plays a button's press effect as one sequence over all its views, and picks the animator for a
 * window style. The transitions differ only in the target scale, alpha and duration they pass to
 * `Play`.
 */
#include "ui/kit/buttons/ButtonAnimators.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::kit {

namespace {
constexpr engine::Ease EaseCurve = DesignConstants::MainCurve_25_01_25_1;
constexpr float PressedScale = 0.9f, PressedAlpha = 0.8f, PressDuration = 0.1f, ReleaseDuration = 0.3f;
}  // namespace

void GsUi2ButtonAnimator::DoNormalStateTransition(bool instant) {
    Play(1, 1, ReleaseDuration, instant);
}

void GsUi2ButtonAnimator::DoPressedStateTransition(bool instant) {
    Play(PressedScale, PressedAlpha, PressDuration, instant);
}

void GsUi2ButtonAnimator::Play(float scale, float alpha, float duration, bool instant) {
    auto change = engine::sequence();
    for (const auto& view : _views) {
        if (!view) continue;
        // Everything is inserted at time 0, so the views shrink and fade together and not one
        // after another.
        change.insert(0, engine::scale(view, scale).over(instant ? 0 : duration).ease(EaseCurve))
            .insert(0, engine::fade(view, alpha).over(duration).ease(EaseCurve));
    }
    _tween.play(std::move(change));
}

IButtonAnimator& ButtonAnimatorProvider::For(game::GameWindowStyle style) {
    using enum game::GameWindowStyle;
    // Any style not named here, the default one included, gets the animator that does nothing.
    if (style == ClassicBlue || style == Blue || style == Sand) return _gsUi2ButtonAnimator;
    return _defaultButtonAnimator;
}

}  // namespace quillora::kit
