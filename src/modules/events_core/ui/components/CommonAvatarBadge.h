#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "modules/common/progress/ProgressRing.h"

namespace quillora::events {

/// The avatar that an event gives, locked, in a ring that shows how near it is.
class CommonAvatarBadge : public engine::Component {
public:
    /// From 0 to 1.
    void Show(float avatarProgress);
    engine::RectTransform& AvatarRootRt() const { return *_avatarRootRt; }
    bool Interactable() const { return _button->interactable(); }
    void SetInteractable(bool interactable) { _button->setInteractable(interactable); }

    void Subscribe(std::function<void()> onClick) { _button->onClick.subscribe(std::move(onClick)); }
    /// All of them.
    void Unsubscribe() { _button->onClick.clear(); }

    /// `onComplete` comes when it is at its largest.
    void DoAnimateClick(std::function<void()> onComplete);
    /// It slides in above the canvases of a lower order, and its avatar pops up and shines.
    void DoPromoAnimation(int sortingIndex);
    void DoFinalize() { _sequence.stop(); }

private:
    engine::Ref<modules::ProgressRing> _progressBar;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::RectTransform> _animationRootRt, _avatarRootRt, _lockerRt, _shineRt;
    engine::Ref<engine::CanvasGroup> _avatarCg, _noInternetCg;
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::Graphic> _avatarShadow;
    engine::Animation _sequence{this};

    REFLECT(CommonAvatarBadge, (engine::Component), _progressBar, _button, _animationRootRt, _avatarRootRt, _lockerRt,
            _shineRt, _avatarCg, _noInternetCg, _canvas, _avatarShadow)
};

}  // namespace quillora::events
