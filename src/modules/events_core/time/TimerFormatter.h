#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "core/time/DateTime.h"

namespace quillora::events {

/// The keys of an event's texts for "d", "h", "m" and "s".
struct TimerKeys {
    std::string Days, Hours, Minutes, Seconds;
};

class ITimerFormatter {
public:
    virtual ~ITimerFormatter() = default;
    virtual void Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys) = 0;
    /// Before the first text, and when the language has changed.
    virtual void Reset() = 0;
    /// None when the text would be the same as last time.
    virtual std::optional<std::string> Format(core::TimeSpan span) = 0;
};

/// The two largest units of what is left, as in "2d 05h"; nothing once the time is up.
class TimerFormatter : public ITimerFormatter {
public:
    void Initialize(std::uint32_t eventType, std::uint32_t eventId, TimerKeys keys) override;
    void Reset() override;
    std::optional<std::string> Format(core::TimeSpan span) override;

private:
    struct Reading {
        std::size_t Unit;  // of the first number, counted from the days
        int First, Second;

        friend bool operator==(const Reading&, const Reading&) = default;
    };

    static Reading Read(core::TimeSpan span);

    std::uint32_t _eventType = 0, _eventId = 0;
    std::array<std::string, 4> _keys, _units;
    bool _isArabic = false, _useHindu = false;
    std::optional<Reading> _last;
};

}  // namespace quillora::events
