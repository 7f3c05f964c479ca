#pragma once

#include "engine/motion/Motion.h"
#include "engine/object/RectTransform.h"

namespace quillora::events {

/// The control points of an ease.
struct CommonCurveSettings {
    engine::Vec2 Point1{0.25f, 0.1f}, Point2{0.25f, 1};

    engine::Ease Curve() const { return engine::bezier(Point1.x, Point1.y, Point2.x, Point2.y); }

    REFLECT(CommonCurveSettings, (), Point1, Point2)
};

/// A gift that shakes from time to time, as long as it is switched on.
class CommonEventsGiftBox : public engine::Component {
public:
    /// Degrees at which it rests.
    void SetStartAngle(float angle);
    void StartAnimation();
    void StopAnimation();

protected:
    void onEnabled() override { StartAnimation(); }
    void onDisabled() override { StopAnimation(); }

private:
    engine::Ref<engine::RectTransform> _box;
    float _startAngle = 9, _targetAngle = 9;
    float _delay = 3, _duration = 0.1f;  ///< seconds of rest, and of one swing
    int _cycles = 6;
    CommonCurveSettings _curveSettings;
    engine::Animation _sequence{this};

    REFLECT(CommonEventsGiftBox, (engine::Component), _box, _startAngle, _targetAngle, _delay, _duration, _cycles,
            _curveSettings)
};

}  // namespace quillora::events
