#pragma once

#include "ui/framework/popups/NimboPopupAnimation.h"

namespace quillora::modules {

/// How the modules' popups come and go: as the common popup does, with a little less bounce.
class PopupVcAnimation : public ui::NimboPopupAnimation {
public:
    PopupVcAnimation() { _showEase = engine::outBack; }

private:
    REFLECT(PopupVcAnimation, (ui::NimboPopupAnimation))
};

/// A livelier way, for templates that prefer it. It dims the background by a fixed amount.
class PopupDefaultAnimation : public engine::Component, public ui::IShowAnimation, public ui::IHideAnimation {
public:
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override;
    void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) override;

private:
    engine::Ref<engine::Graphic> _background;
    engine::Ref<engine::CanvasGroup> _contentCanvasGroup;
    engine::Ref<engine::RectTransform> _contentTransform;
    engine::Animation _animation{this};

    REFLECT(PopupDefaultAnimation, (engine::Component), _background, _contentCanvasGroup, _contentTransform)
};

}  // namespace quillora::modules
