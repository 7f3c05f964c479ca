/*
 * Separates what a button's state change looks like from the button itself. A button asks
 * `ButtonAnimatorProvider` for the animator of its window style and then calls the transition for
 * its new state. The provider holds both animators as members, so asking twice for a style gives
 * the same object, and `Dispose` reaches the animation that an earlier call started.
 */
#pragma once

#include <vector>

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "game/model/GameTypes.h"

namespace quillora::kit {

/// Shows a button's change of state.
class IButtonAnimator {
public:
    virtual ~IButtonAnimator() = default;
    virtual void DoNormalStateTransition(bool instant) = 0;
    virtual void DoHighlightedStateTransition(bool instant) = 0;
    virtual void DoPressedStateTransition(bool instant) = 0;
    virtual void DoSelectedStateTransition(bool instant) = 0;
    virtual void DoDisabledStateTransition(bool instant) = 0;
    /// Stops what plays; it may be used again.
    virtual void Dispose() = 0;
};

// Lets callers go through the interface without a special case for styles that have no effect.
class DefaultButtonAnimator : public IButtonAnimator {
public:
    void DoNormalStateTransition(bool) override {}
    void DoHighlightedStateTransition(bool) override {}
    void DoPressedStateTransition(bool) override {}
    void DoSelectedStateTransition(bool) override {}
    void DoDisabledStateTransition(bool) override {}
    void Dispose() override {}
};

/// The button's views shrink and pale under the finger.
class GsUi2ButtonAnimator : public IButtonAnimator {
public:
    void DoNormalStateTransition(bool instant) override;
    // Highlighted, selected and disabled all lead back to normal, so whichever state follows a
    // press, scale and alpha return to 1.
    void DoHighlightedStateTransition(bool instant) override { DoNormalStateTransition(instant); }
    void DoPressedStateTransition(bool instant) override;
    void DoSelectedStateTransition(bool instant) override { DoNormalStateTransition(instant); }
    void DoDisabledStateTransition(bool instant) override { DoNormalStateTransition(instant); }
    void Dispose() override { _tween.stop(); }

private:
    void Play(float scale, float alpha, float duration, bool instant);

    // Entries may be empty; `Play` skips them.
    std::vector<engine::Ref<engine::CanvasGroup>> _views;
    engine::Animation _tween;

    REFLECT(GsUi2ButtonAnimator, (), _views)
};

/// Which animator belongs to which style of the game's window.
class ButtonAnimatorProvider {
public:
    // The reference points into the provider and must not outlive it.
    IButtonAnimator& For(game::GameWindowStyle style);

private:
    DefaultButtonAnimator _defaultButtonAnimator;
    GsUi2ButtonAnimator _gsUi2ButtonAnimator;

    REFLECT(ButtonAnimatorProvider, (), _gsUi2ButtonAnimator)
};

}  // namespace quillora::kit
