#pragma once

#include "engine/base/Event.h"
#include "shell/locks/Holders.h"

namespace quillora::board {

/// Tells whether the player may act. Whatever must not be interrupted, such as a turn or a swap, holds the game unstable
/// while it runs; a holder counts once, however often it asks.
class GameStateMonitor {
public:
    static constexpr std::string_view LogTag = "[GameStateMonitor]";

    bool IsStable() const { return !_holders.Any(); }
    void MakeUnstable(shell::Holder holder) {
        if (_holders.Add(holder)) OnStateChanged(false);
    }
    void RevertToStable(shell::Holder holder) {
        if (_holders.Remove(holder)) OnStateChanged(true);
    }

    engine::Event<bool> OnStateChanged;  ///< whether it is stable now

private:
    shell::Holders _holders;
};

}  // namespace quillora::board
