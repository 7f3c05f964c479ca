#pragma once

#include <memory>

#include "engine/base/AtEnd.h"
#include "engine/base/Event.h"
#include "engine/base/WhileAlive.h"
#include "shell/locks/Holders.h"

namespace quillora::board {

/// Tells whether the player may act. Whatever must not be interrupted, such as a turn or a swap, holds the game unstable
/// while it runs; a holder counts once, however often it asks.
class GameStateMonitor : public engine::Tracked {
public:
    static constexpr std::string_view LogTag = "[GameStateMonitor]";

    bool IsStable() const { return !_holders.Any(); }
    /// Unstable until the answer goes; each hold counts for itself.
    [[nodiscard]] engine::AtEnd Hold() {
        const auto holder = std::make_shared<char>();  // an identity of its own
        MakeUnstable(holder.get());
        return engine::AtEnd(engine::whileAlive(this, [this, holder] { RevertToStable(holder.get()); }));
    }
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
