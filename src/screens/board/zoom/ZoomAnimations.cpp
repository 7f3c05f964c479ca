/*
 * Works out where the content should lie at a target zoom and animates scale and position towards
 * it. Zooming in goes through ZoomedRect, which picks the rectangle, and ZoomTo, which builds the
 * motion; zooming out centres its own rectangle. Everything ends in Play, which owns the single
 * running animation, the zoom lock and the callback for being cut short. Initialize must have
 * supplied the blocker and the wrapper before any of this.
 */
#include "screens/board/zoom/ZoomAnimations.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;
using namespace kit::DesignConstants;

void ZoomAnimations::Initialize(ZoomBlocker& blocker, ContentWrapper& wrapper) {
    _blocker = &blocker;
    _contentWrapper = &wrapper;
}

float ZoomAnimations::ZoomOut(bool animated, Action onComplete, Action onCutShort) {
    const Vec2 middle = _borderTransform->worldRectangle().center();
    const Vec2 half = _contentWrapper->SizeAt(ContentWrapper::MinZoom) / 2;
    Play(ZoomTo(Rect::between(middle - half, middle + half), ContentWrapper::MinZoom,
                animated ? ZoomAnimationDuration : 0),
         std::move(onComplete), std::move(onCutShort));
    // The same when not animated, because the move to the middle still takes this long.
    return ZoomAnimationDuration;
}

void ZoomAnimations::ZoomIn(Vec2 screenPosition, Action onComplete, Action onCutShort) {
    const float zoom = _contentWrapper->MaxZoom();
    Play(ZoomTo(ZoomedRect(_contentWrapper->FractionAt(screenPosition), zoom), zoom), std::move(onComplete),
         std::move(onCutShort));
}

void ZoomAnimations::AutoZoomIn(float scaleFactor, Action onComplete) {
    // Fractions run upwards, so the top is 1.
    constexpr Vec2 TopLeft{0, 1};
    const float zoom = _contentWrapper->MaxZoom() * scaleFactor;
    // The target rectangle is computed now, before the pause, from where the content lies at this
    // moment.
    Play(sequence().wait(AutoZoomDelay).append(ZoomTo(ZoomedRect(TopLeft, zoom), zoom)), std::move(onComplete), {});
}

void ZoomAnimations::PlayMovementAnimation(Vec2 distance) {
    RectTransform& content = _contentWrapper->Transform();
    Play(moveInWorld(content, content.position().xy() + distance).over(MoveDuration).ease(MainCurve_25_01_25_1), {},
         {});
}

/// Where the content lies at that zoom when its point `targetPivot`, in fractions, is to be under the mask's pivot.
Rect ZoomAnimations::ZoomedRect(Vec2 targetPivot, float zoom) const {
    const Rect now = _contentWrapper->GetWorldRect();
    // FractionAt clamps, so if the mask's pivot lies outside the content, the nearest point on the
    // content's edge is used instead.
    const Vec2 focus = now.min() + now.size() * _contentWrapper->FractionAt(_maskTransform->position().xy());
    const Vec2 size = _contentWrapper->SizeAt(zoom);
    // With the focus at x = 100, a new width of 330 and a target of 0.5, the corner lands at 100 -
    // 165 = -65, which puts the content's middle on the focus.
    const Vec2 corner = focus - size * targetPivot;
    // Near the edges the wanted point gives way, so that the mask stays filled.
    return Covering(Rect::between(corner, corner + size), _maskTransform->worldRectangle());
}

Sequence ZoomAnimations::ZoomTo(Rect rect, float zoom, float scaleDuration) {
    const Ease curve = MainCurve_25_01_25_1;
    RectTransform& content = _contentWrapper->Transform();
    // Scale and movement run side by side, and the mask's shadow is refreshed on each update of
    // the two.
    return sequence()
        .append(scale(content, zoom).over(scaleDuration).ease(curve))
        .join(moveInWorld(content, _contentWrapper->PositionFor(rect)).over(ZoomAnimationDuration).ease(curve))
        .onUpdated([this] { _zoomMaskShadow->UpdateMask(); });
}

void ZoomAnimations::Play(Motion motion, Action onComplete, Action onCutShort) {
    _lock = _blocker->Hold();
    _animationSequence.play(
        sequence().append(std::move(motion)).onCompleted([this, onComplete = std::move(onComplete)] {
            // Cleared on completion, or the next Play would report this finished animation as cut
            // short.
            _onCutShort = nullptr;
            _lock.end();
            if (onComplete) onComplete();
        }));
    // The new callback is stored before the old one is called, so an old callback that itself
    // starts an animation finds the right one to cut short.
    if (const Action before = std::exchange(_onCutShort, std::move(onCutShort))) before();
}

}  // namespace quillora::board
