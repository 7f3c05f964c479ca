#pragma once

#include "engine/base/Subscriptions.h"
#include "shell/locks/Locker.h"

namespace quillora::game {
class SaveDataManager;
}

namespace quillora::board {

/// Keeps the grid from being zoomed and panned while anyone holds it.
class ZoomBlocker {
public:
    /// Holds it itself until the first game has been taught.
    void Initialize(game::SaveDataManager& saveDataManager);

    /// Until the answer goes.
    [[nodiscard]] engine::AtEnd Hold() { return _locker.Hold(); }
    bool IsLocked() const { return _locker.IsLocked(); }

private:
    shell::Locker _locker{"ZoomBehaviour"};
    engine::AtEnd _untilTaught;
    engine::Subscriptions _teaching;
};

}  // namespace quillora::board
