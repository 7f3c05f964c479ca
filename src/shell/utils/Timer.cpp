/*
 * Adds up running time from clock differences; the repeating animation only sets the pace of the
 * ticks.
 */
#include "shell/utils/Timer.h"

#include "core/time/VTime.h"

namespace quillora::shell {

Timer::Timer(float tickPeriod) : _tickPeriod(tickPeriod) {
    // Written as a negation so that NaN is refused too.
    if (!(tickPeriod > 0)) throw std::invalid_argument("Tick period must be greater than 0 (tickPeriod)");
}

void Timer::Start() {
    // Starting again while running would move _lastTime and lose the time since the last tick.
    if (_tween.isActive()) return;
    _lastTime = core::VTime::UtcNow();
    _tween.play(engine::sequence().wait(_tickPeriod).call([this] { OnTick(); }).forever());
}

void Timer::Pause() {
    if (!_tween.isActive()) return;
    _tween.stop();
    // Adds the part of a period that has passed, such as 0.4 seconds.
    OnTick();
}

void Timer::Reset() {
    Pause();
    // Must follow Pause, whose last tick still adds to the reading and reports it.
    _time = 0;
}

void Timer::OnTick() {
    const core::DateTime now = core::VTime::UtcNow();
    _time += static_cast<float>((now - std::exchange(_lastTime, now)).TotalSeconds());
    Tick.raise(_time);
}

}  // namespace quillora::shell
