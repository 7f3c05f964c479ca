#pragma once

#include <functional>

#include "engine/motion/Motion.h"
#include "screens/board/zoom/ContentWrapper.h"
#include "screens/board/zoom/ZoomBlocker.h"
#include "screens/board/zoom/ZoomMaskShadow.h"

namespace quillora::board {

/// Zooms and moves the grid by itself, and holds the zoom lock meanwhile. Each animation cuts the one before short,
/// whose `onCutShort` is then called in place of its `onComplete`.
class ZoomAnimations : public engine::Component {
public:
    using Action = std::function<void()>;
    static constexpr float AutoZoomDelay = 0.5f, ZoomAnimationDuration = 0.3f, MoveDuration = 0.2f;

    void Initialize(ZoomBlocker& blocker, ContentWrapper& wrapper);

    /// To the middle of the frame. When not animated, only the scale jumps. Answers the seconds that it takes.
    float ZoomOut(bool animated, Action onComplete, Action onCutShort = {});
    /// All the way, with that point of the screen brought to the mask's pivot as far as the grid's edges allow.
    void ZoomIn(engine::Vec2 screenPosition, Action onComplete, Action onCutShort = {});
    /// After a pause, to that part of the largest zoom, showing the top-left corner.
    void AutoZoomIn(float scaleFactor, Action onComplete);
    /// By screen pixels.
    void PlayMovementAnimation(engine::Vec2 distance);

private:
    engine::Rect ZoomedRect(engine::Vec2 targetPivot, float zoom) const;
    engine::Sequence ZoomTo(engine::Rect rect, float zoom, float scaleDuration = ZoomAnimationDuration);
    void Play(engine::Motion motion, Action onComplete, Action onCutShort);

    engine::Ref<engine::RectTransform> _borderTransform, _maskTransform;
    engine::Ref<ZoomMaskShadow> _zoomMaskShadow;

    ZoomBlocker* _blocker = nullptr;
    ContentWrapper* _contentWrapper = nullptr;
    engine::Animation _animationSequence{this};
    Action _onCutShort;
    engine::AtEnd _lock;

    REFLECT(ZoomAnimations, (engine::Component), _borderTransform, _maskTransform, _zoomMaskShadow)
};

}  // namespace quillora::board
