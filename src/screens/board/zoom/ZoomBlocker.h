#pragma once

#include "engine/base/Subscriptions.h"
#include "shell/locks/Locker.h"

namespace quillora::game {
class SaveDataManager;
}

namespace quillora::board {

/// Keeps the grid from being zoomed and panned while anyone holds its lock.
class ZoomBlocker {
public:
    /// Holds the lock itself until the first game has been taught.
    void Initialize(game::SaveDataManager& saveDataManager);

    void DisableZoom(shell::Holder requester) { _locker.Lock(requester); }
    void EnableZoom(shell::Holder requester) { _locker.Unlock(requester); }
    bool IsLocked() const { return _locker.IsLocked(); }

private:
    shell::Locker _locker{"ZoomBehaviour"};
    engine::Subscriptions _untilTaught;
};

}  // namespace quillora::board
