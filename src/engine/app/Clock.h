#pragma once

#include <cstdint>
#include <optional>

namespace engine {

/// All times that the program reads. In a window they follow the machine's clocks; without one, whoever steps the
/// application steps them.
class Clock {
public:
    /// `stepped`: real and wall time move with the frames only.
    explicit Clock(bool stepped);

    /// Seconds of game time since start; stands still while the time scale is 0.
    double time() const { return _time; }
    float deltaTime() const { return _delta; }
    double unscaledTime() const { return _unscaledTime; }
    float unscaledDeltaTime() const { return _unscaledDelta; }
    /// How long the last frame really took. The times above leave out most of a frame that stalled, so that what moves
    /// isn't skipped, and all of a pause.
    float realDeltaTime() const { return _realDelta; }
    /// Real seconds since start, read now and not once a frame.
    double realTime() const;
    std::uint64_t frame() const { return _frame; }

    float timeScale() const { return _scale; }
    void setTimeScale(float scale) { _scale = scale; }

    /// Wall time in microseconds since 1970, UTC.
    std::int64_t utcMicroseconds() const;
    /// What local time is ahead of UTC at the given moment.
    int zoneOffsetSeconds(std::int64_t utcMicroseconds) const;

    // For tests, and to travel in time: from the given moment on, the wall clock follows the real time since start.
    void setUtcMicroseconds(std::int64_t now);
    void setZoneOffsetSeconds(int offset);

private:
    friend class Application;
    void advance(double seconds, double realSeconds);
    void standStill(double realSeconds) { _steppedReal += realSeconds; }

    double _time = 0, _unscaledTime = 0, _steppedReal = 0;
    float _delta = 0, _unscaledDelta = 0, _realDelta = 0, _scale = 1;
    std::uint64_t _frame = 0;
    const bool _stepped;
    struct FixedWallTime {
        std::int64_t utc;
        double atRealTime;
    };
    std::optional<FixedWallTime> _utcFixed;
    std::optional<int> _zoneOffset;
};

}  // namespace engine
