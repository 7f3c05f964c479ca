#pragma once

#include "ui/framework/transitions/Blackout.h"
#include "ui/framework/transitions/NimboTransition.h"

namespace quillora::ui {

/// Beside a window's view: names the part that slides and the image that dims it.
class TransitionWindowBehaviour : public engine::Component, public IAnimatedTransitionWindow {
public:
    engine::RectTransform& GetContent() override { return *_contentRect; }
    void PlayContentBlackoutFade(NimboTransitionType type, float duration, engine::Ease curve) override {
        _fade.Play(*_contentBlackout, type, duration, curve);
    }
    void DisableBlackout() override { _contentBlackout->object().setActive(false); }

private:
    engine::Ref<engine::RectTransform> _contentRect;
    engine::Ref<engine::Image> _contentBlackout;
    Blackout _fade{this};

    REFLECT(TransitionWindowBehaviour, (engine::Component), _contentRect, _contentBlackout)
};

}  // namespace quillora::ui
