/*
 * Turns an object by a step each frame, sized by the time since the last one, so the speed doesn't
 * depend on the frame rate.
 */
#include "shell/utils/RotatingObject.h"

#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"

namespace quillora::shell {

void RotatingObject::Rotate(float turnoverDuration) {
    const float duration = turnoverDuration == 0 ? _turnoverDuration : turnoverDuration;
    // Negative is clockwise: 2 seconds a turn give -180 degrees a second. A duration of 0 stands
    // still instead of dividing by zero.
    _angularVelocity = duration == 0 ? 0 : -360 / duration;
}

void RotatingObject::onUpdate() {
    const float angle = rect().rotation().z + _angularVelocity * engine::app().clock().deltaTime();
    // Keeps the angle from 0 up to 360: -90 becomes 270.
    rect().setRotation(angle - 360 * std::floor(angle / 360));
}

}  // namespace quillora::shell
