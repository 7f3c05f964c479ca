#pragma once

#include "engine/motion/Tween.h"

namespace quillora::kit {

namespace TweenUtils {
/// Ends a tween or a sequence, where it is or at its end. One that has ended already stays as it is.
inline void TweenSafeKill(engine::Playing motion, bool complete = false) {
    complete ? motion.complete() : motion.stop();
}
}  // namespace TweenUtils

namespace TweenkitExtensions {
/// Scales about the centre, whatever the pivot. The pivot moves there now, and back when the tween ends in any way.
engine::Tween<engine::Vec3> DOScaleFromCenterPivot(engine::RectTransform& rect, float endValue, float duration);
}  // namespace TweenkitExtensions

/// Lets its object drop into place when it is first shown.
class MovingObject : public engine::Component {
protected:
    void onStarted() override;

private:
    float _delay = 0.3f, _time = 1, _offset = 300;
    engine::Ease _curve = engine::defaultEase;
    engine::Animation _move{this};

    REFLECT(MovingObject, (engine::Component), _delay, _time, _offset, _curve)
};

}  // namespace quillora::kit
