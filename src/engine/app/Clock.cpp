#include "engine/app/Clock.h"

#include <chrono>
#include <ctime>

namespace engine {

namespace {
using Steady = std::chrono::steady_clock;
const Steady::time_point start = Steady::now();
double secondsSinceStart() {
    return std::chrono::duration<double>(Steady::now() - start).count();
}
std::int64_t machineUtc() {
    return std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::system_clock::now().time_since_epoch())
        .count();
}
}  // namespace

Clock::Clock(bool stepped) : _stepped(stepped) {
    if (stepped) setUtcMicroseconds(machineUtc());
}

double Clock::realTime() const {
    return _stepped ? _steppedReal : secondsSinceStart();
}

void Clock::advance(double seconds, double realSeconds) {
    _steppedReal += realSeconds;
    _realDelta = static_cast<float>(realSeconds);
    _unscaledDelta = static_cast<float>(seconds);
    _delta = _unscaledDelta * _scale;
    _unscaledTime += seconds;
    _time += seconds * _scale;
    ++_frame;
}

std::int64_t Clock::utcMicroseconds() const {
    if (_utcFixed) return _utcFixed->utc + std::llround((realTime() - _utcFixed->atRealTime) * 1e6);
    return machineUtc();
}

void Clock::setUtcMicroseconds(std::int64_t now) {
    _utcFixed = {now, realTime()};
}

int Clock::zoneOffsetSeconds(std::int64_t utcMicroseconds) const {
    if (_zoneOffset) return *_zoneOffset;
    const std::time_t moment = utcMicroseconds / 1000000;
    std::tm local{};
    return localtime_r(&moment, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
}

void Clock::setZoneOffsetSeconds(int offset) {
    _zoneOffset = offset;
}

}  // namespace engine
