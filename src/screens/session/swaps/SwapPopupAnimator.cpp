/*
 * Slides and fades the swap popup in and out, and recolours its confirming buttons.
 * SwapPopupAnimator starts the fade and the slide together, but only the slide reports its end,
 * and that callback lets input in after showing or makes the popup transparent after hiding.
 * UpdateDefaultPositions has to run before the first slide, since the resting places and the
 * distance both come from it; without it nothing moves.
 */
#include "screens/session/swaps/SwapPopupAnimator.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

namespace {

constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_42_0_58_1;
constexpr float ShowDelay = 0.05f, PanelDuration = 0.4f, TopEdgeDuration = 0.2f;

}  // namespace

void SwapPopupPanelFadeAnimation::PlayShow() {
    // Fades still running would otherwise go on changing the alpha that is set directly below.
    _tweens.stop();
    for (const auto& group : _immediatelyVisibleCanvasGroups)
        if (group) group->setAlpha(1);
    auto fades = engine::sequence();
    for (const auto& group : _fadeInCanvasGroups)
        if (group) fades.insert(ShowDelay, fade(group, 1).from(0).over(PanelDuration).ease(Curve));
    if (_topEdgeCanvasGroup) fades.insert(0, fade(_topEdgeCanvasGroup, 1).from(0).over(TopEdgeDuration).ease(Curve));
    _tweens.play(std::move(fades));
}

// Groups that are not in the fading list keep their alpha until SwapPopupAnimator clears the whole
// popup at the end of the slide.
void SwapPopupPanelFadeAnimation::PlayHide(float delay) {
    auto fades = engine::sequence();
    for (const auto& group : _fadeOutCanvasGroups)
        if (group) fades.insert(delay, fade(group, 0).from(1).over(PanelDuration).ease(Curve));
    _tweens.play(std::move(fades));
}

void SwapPopupPanelMoveAnimation::UpdateDefaultPositions() {
    float top = std::numeric_limits<float>::lowest(), bottom = std::numeric_limits<float>::max();
    _defaultElementPositions.clear();
    for (const auto& element : _moveElements) {
        const engine::Vec2 position = _defaultElementPositions.emplace_back(element->anchoredPosition());
        // The pivot splits the height: at y 0 with height 100 and pivot 0.5, an element reaches
        // from -50 to 50. If another reaches up to 160, the distance is 160 + 50 = 210.
        bottom = std::min(bottom, position.y - element->height() * element->pivot().y);
        top = std::max(top, position.y + element->height() * (1 - element->pivot().y));
    }
    // Without elements the two limits still hold their starting extremes, so their difference
    // would be meaningless.
    _moveDelta = _moveElements.empty() ? 0 : top - bottom;
}

void SwapPopupPanelMoveAnimation::PlayShow(std::function<void()> onComplete) {
    PlayMoveAnimation(Direction::Up, ShowDelay, std::move(onComplete));
}

void SwapPopupPanelMoveAnimation::PlayHide(float delay, std::function<void()> onComplete) {
    PlayMoveAnimation(Direction::Down, delay, std::move(onComplete));
}

void SwapPopupPanelMoveAnimation::PlayMoveAnimation(Direction direction, float delay,
                                                    std::function<void()> onComplete) {
    const float from = direction == Direction::Up ? _moveDelta : 0;
    // The tween begins only after the delay, and until then the elements would be seen at rest.
    // For a distance of 210, Up runs from 210 to 0 and Down from 0 to 210.
    Lower(from);
    _tweens.play(engine::tween(from, _moveDelta - from, [this](float distance) { Lower(distance); })
                     .over(PanelDuration)
                     .after(delay)
                     .ease(Curve)
                     .onCompleted([this, onComplete] {
                         // Puts the elements back at rest after hiding too, before the callback
                         // makes the popup transparent in the same call.
                         Lower(0);
                         onComplete();
                     }));
}

// Counts from the resting places and not from the current ones, so repeated calls don't add up.
void SwapPopupPanelMoveAnimation::Lower(float distance) {
    for (std::size_t i = 0; i < _defaultElementPositions.size(); ++i)
        _moveElements[i]->setAnchoredPosition(_defaultElementPositions[i] - engine::Vec2{0, distance});
}

void SwapButtonVisual::Initialize(board::BoardDependencies& dependencies) {
    _active.Initialize(dependencies);
    _inactive.Initialize(dependencies);
}

// Returns the tints unplayed, so that AnimateButtons can join those of all elements into one
// sequence.
engine::Sequence SwapButtonVisual::ColorTo(bool isActive) const {
    const engine::Color color = (isActive ? _active : _inactive).Data();
    auto tints = engine::sequence();
    for (const auto& graphic : _graphics)
        if (graphic) tints.insert(0, tint(graphic, color).over(TransitionDuration).ease(Curve));
    return tints;
}

void SwapPopupButtonsAnimation::Initialize(board::BoardDependencies& dependencies) {
    for (SwapButtonVisual& element : _elements) element.Initialize(dependencies);
    AnimateButtons(false);
    // Jumps to the end, so that the first dimming isn't seen as a fade.
    _tween.complete();
}

void SwapPopupButtonsAnimation::AnimateButtons(bool canSwap) {
    auto all = engine::sequence();
    for (const SwapButtonVisual& element : _elements) all.insert(0, element.ColorTo(canSwap));
    _tween.play(std::move(all));
}

void SwapPopupAnimator::PlayShow(std::function<void()> onComplete) {
    _canvasGroup->setAlpha(1);
    _canvasGroup->setBlocksRaycasts(true);
    _panelFadeAnimation->PlayShow();
    _panelMoveAnimation->PlayShow([this, onComplete] {
        _canvasGroup->setInteractable(true);
        onComplete();
    });
}

void SwapPopupAnimator::PlayHide(float delay, std::function<void()> onComplete) {
    // Input stops before the delay begins, so nothing can be pressed while the popup waits to
    // leave.
    _canvasGroup->setBlocksRaycasts(false);
    _canvasGroup->setInteractable(false);
    _panelFadeAnimation->PlayHide(delay);
    _panelMoveAnimation->PlayHide(delay, [this, onComplete] {
        _canvasGroup->setAlpha(0);
        onComplete();
    });
}

}  // namespace quillora::session
