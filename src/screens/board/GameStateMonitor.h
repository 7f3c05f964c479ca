#pragma once

#include <set>

#include "engine/base/Event.h"

namespace quillora::board {

/// Tells whether the player may act. Whatever must not be interrupted, such as a turn or a swap, holds the game unstable
/// while it runs; a holder counts once, however often it asks.
class GameStateMonitor {
public:
    static constexpr std::string_view LogTag = "[GameStateMonitor]";

    bool IsStable() const { return _holders.empty(); }
    void MakeUnstable(const void* holder) {
        if (_holders.insert(holder).second && _holders.size() == 1) OnStateChanged(false);
    }
    void RevertToStable(const void* holder) {
        if (_holders.erase(holder) && _holders.empty()) OnStateChanged(true);
    }

    engine::Event<bool> OnStateChanged;  ///< whether it is stable now

private:
    std::set<const void*> _holders;
};

}  // namespace quillora::board
