#pragma once

#include "core/time/DateTime.h"
#include "engine/base/Event.h"
#include "engine/motion/Motion.h"

namespace quillora::shell {

/// A stopwatch that tells its reading at a steady pace. It reads the wall clock, so late ticks lose no time.
class Timer {
public:
    /// In seconds, more than 0.
    explicit Timer(float tickPeriod);

    void Start();
    /// Ticks once more, for the time since the last tick.
    void Pause();
    void Reset();
    float TickPeriod() const { return _tickPeriod; }
    float Time() const { return _time; }

    engine::Event<float> Tick;

private:
    void OnTick();

    float _tickPeriod, _time = 0;
    core::DateTime _lastTime;
    engine::Animation _tween;
};

}  // namespace quillora::shell
