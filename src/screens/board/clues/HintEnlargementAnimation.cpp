/*
 * Lifts a clue's growing part onto a shared parent, scales it up there, and puts it back in its
 * cell once it has shrunk. Init has to come first, as it records the parent that ReturnToCell goes
 * back to. Growing and shrinking share one tween.
 */
#include "screens/board/clues/HintEnlargementAnimation.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"

namespace quillora::board {

using namespace engine;

namespace {

// The pivot is the point that stays put while the clue scales. In a grid 10 wide, column 0 gets 0
// and grows right, column 9 gets 1 and grows left.
float PivotX(game::GridPosition position, Vec2i gridSize) {
    if (core::ScreenUtils::IsTablet()) return 0.5f;
    if (position.X == 0) return 0;
    return position.X + 1 == gridSize.x ? 1 : 0.5f;
}

}  // namespace

void HintEnlargementAnimation::Init(game::GridPosition position, Vec2i gridSize, bool canBeEnlarged) {
    // Recorded once: at a later Init the clue may still hang under the enlarged hints' parent.
    if (!_defaultParent) _defaultParent = object().parent();
    _playingAnimationTween.stop();
    _canBeEnlarged = canBeEnlarged;
    ReturnToCell();
    rect().setPivot({PivotX(position, gridSize), 0.5f});
}

void HintEnlargementAnimation::Enlarge(RectTransform& enlargedHintsParent) {
    _scalingBackgroundImage->setColor(_hintBackgroundImage->color());
    object().setParent(&enlargedHintsParent.object(), true);
    object().setAsLastSibling();
    _scalingBackground->setActive(true);
    _playingAnimationTween.play(ScaleTo(ZoomedScale, 1));
}

void HintEnlargementAnimation::ScaleDown() {
    _playingAnimationTween.play(ScaleTo(1, 0).onCompleted([this] { ReturnToCell(); }));
}

Sequence HintEnlargementAnimation::ScaleTo(float size, float rimAlpha) const {
    const auto fadeRim = [&](const Ref<Image>& rim) -> Motion {
        if (!rim) return {};
        return fade(rim, rimAlpha).over(ZoomDuration).ease(outCubic);
    };
    return sequence()
        .insert(0, scale(rect(), size).over(ZoomDuration))
        .insert(0, fadeRim(_scalingBorderImage))
        .insert(0, fadeRim(_scalingShadowImage));
}

void HintEnlargementAnimation::ReturnToCell() {
    _scalingBackground->setActive(false);
    // The parent comes before the fill, which is measured against it.
    object().setParent(_defaultParent.get(), false);
    rect().setScale(1);
    rect().fillParent();
}

}  // namespace quillora::board
