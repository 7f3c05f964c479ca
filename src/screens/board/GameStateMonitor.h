#pragma once

#include "core/log/Tag.h"
#include "shell/locks/Locker.h"

namespace quillora::board {

/// Tells whether the player may act. Whatever must not be interrupted, such as a turn or a swap, holds the game
/// unstable while it runs.
class GameStateMonitor {
public:
    static inline const log::Tag LogTag{"[GameStateMonitor]"};

    GameStateMonitor() {
        _locker.OnLock.subscribe([this] { OnStateChanged.raise(false); });
        _locker.OnUnlock.subscribe([this] { OnStateChanged.raise(true); });
    }
    GameStateMonitor(const GameStateMonitor&) = delete;

    /// Unstable until the answer goes.
    [[nodiscard]] engine::AtEnd Hold() { return _locker.Hold(); }
    bool IsStable() const { return !_locker.IsLocked(); }

    engine::Event<bool> OnStateChanged;  ///< whether it is stable now

private:
    shell::Locker _locker{"GameStateMonitor"};
};

}  // namespace quillora::board
