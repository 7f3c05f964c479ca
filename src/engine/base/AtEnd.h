#pragma once

#include <functional>
#include <utility>

#include "engine/base/Event.h"

namespace engine {

/// Gives back what somebody has taken when this ends: a local of a function or routine, a member of a component. It
/// does so once, whichever way its owner ends.
///
///     const auto hold = _buttons->Hold();
class [[nodiscard]] AtEnd {
public:
    AtEnd() = default;
    explicit AtEnd(std::function<void()> end) : _end(std::move(end)) {}
    AtEnd(AtEnd&& other) noexcept : _end(std::exchange(other._end, nullptr)) {}
    /// Ends what it held before.
    AtEnd& operator=(AtEnd&& other) noexcept {
        auto next = std::exchange(other._end, nullptr);
        end();
        _end = std::move(next);
        return *this;
    }
    ~AtEnd() { end(); }

    /// Now, before its time.
    void end() noexcept {
        const auto end = std::exchange(_end, nullptr);
        if (!end) return;
        try {
            end();
        } catch (...) {
            logCaughtError();
        }
    }
    /// Whether it still holds something.
    explicit operator bool() const { return static_cast<bool>(_end); }

private:
    std::function<void()> _end;
};

}  // namespace engine
