#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "screens/board/styles/StyledSettings.h"

namespace quillora::session {

/// Fades the parts of the swap popup. Missing ones are passed over.
class SwapPopupPanelFadeAnimation : public engine::Component {
public:
    void PlayShow();
    void PlayHide(float delay);

private:
    engine::Ref<engine::CanvasGroup> _topEdgeCanvasGroup;
    std::vector<engine::Ref<engine::CanvasGroup>> _immediatelyVisibleCanvasGroups, _fadeInCanvasGroups,
        _fadeOutCanvasGroups;
    engine::Animation _tweens{this};

    REFLECT(SwapPopupPanelFadeAnimation, (engine::Component), _topEdgeCanvasGroup, _immediatelyVisibleCanvasGroups,
            _fadeInCanvasGroups, _fadeOutCanvasGroups)
};

/// Slides its elements together, by the height of the band that they cover. Afterwards they are at rest again.
class SwapPopupPanelMoveAnimation : public engine::Component {
public:
    /// Where they are now is where they rest.
    void UpdateDefaultPositions();
    void PlayShow(std::function<void()> onComplete);
    void PlayHide(float delay, std::function<void()> onComplete);

private:
    enum class Direction { Up, Down };
    void PlayMoveAnimation(Direction direction, float delay, std::function<void()> onComplete);
    void Lower(float distance);

    std::vector<engine::Ref<engine::RectTransform>> _moveElements;
    std::vector<engine::Vec2> _defaultElementPositions;
    float _moveDelta = 0;
    engine::Animation _tweens{this};

    REFLECT(SwapPopupPanelMoveAnimation, (engine::Component), _moveElements)
};

/// Parts of the confirming buttons that have one colour.
class SwapButtonVisual {
public:
    static constexpr float TransitionDuration = 0.3f;

    void Initialize(board::BoardDependencies& dependencies);
    engine::Sequence ColorTo(bool isActive) const;

private:
    std::vector<engine::Ref<engine::Graphic>> _graphics;
    board::StyledSerializableData<engine::Color> _active, _inactive;

    REFLECT(SwapButtonVisual, (), _graphics, _active, _inactive)
};

/// Dims the confirming buttons while nothing can be swapped.
class SwapPopupButtonsAnimation : public engine::Component {
public:
    /// They begin dimmed.
    void Initialize(board::BoardDependencies& dependencies);
    void AnimateButtons(bool canSwap);

private:
    std::vector<SwapButtonVisual> _elements;
    engine::Animation _tween{this};

    REFLECT(SwapPopupButtonsAnimation, (engine::Component), _elements)
};

/// Brings the swap popup up from below and takes it down again.
class SwapPopupAnimator : public engine::Component {
public:
    void Initialize(board::BoardDependencies& dependencies) { _buttonsAnimation->Initialize(dependencies); }
    void UpdateDefaultPositions() { _panelMoveAnimation->UpdateDefaultPositions(); }

    /// It keeps touches from the screen beneath at once, and takes them itself when it has arrived.
    void PlayShow(std::function<void()> onComplete);
    void PlayHide(float delay, std::function<void()> onComplete);
    void AnimateButtons(bool canSwap) { _buttonsAnimation->AnimateButtons(canSwap); }

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<SwapPopupButtonsAnimation> _buttonsAnimation;
    engine::Ref<SwapPopupPanelMoveAnimation> _panelMoveAnimation;
    engine::Ref<SwapPopupPanelFadeAnimation> _panelFadeAnimation;

    REFLECT(SwapPopupAnimator, (engine::Component), _canvasGroup, _buttonsAnimation, _panelMoveAnimation,
            _panelFadeAnimation)
};

}  // namespace quillora::session
