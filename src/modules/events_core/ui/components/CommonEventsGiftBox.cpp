/*
 * Loops a rest followed by a run of swings, and puts the box back at its start angle whenever it
 * stops.
 */
#include "modules/events_core/ui/components/CommonEventsGiftBox.h"

#include "engine/motion/Tween.h"

namespace quillora::events {

void CommonEventsGiftBox::SetStartAngle(float angle) {
    _startAngle = angle;
    if (_sequence.isPlaying()) StartAnimation();
}

void CommonEventsGiftBox::StartAnimation() {
    if (!_box) return;
    StopAnimation();
    const auto swing = [this](float angle) {
        return engine::rotate(_box, angle).over(_duration).ease(_curveSettings.Curve());
    };
    auto shaking = engine::sequence().wait(_delay);
    // The first swing goes away from the resting side: from 9 with a target of 9 and six cycles it
    // visits -9, 9, -9, 9, -9, 9, then the start angle.
    float side = _startAngle >= 0 ? -1 : 1;
    for (int cycle = 0; cycle < _cycles; ++cycle, side = -side) shaking.append(swing(_targetAngle * side));
    _sequence.play(shaking.append(swing(_startAngle)).forever());
}

void CommonEventsGiftBox::StopAnimation() {
    _sequence.stop();
    if (_box) _box->setRotation(_startAngle);
}

}  // namespace quillora::events
