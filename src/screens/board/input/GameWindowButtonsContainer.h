#pragma once

#include "engine/ui/Canvas.h"
#include "shell/locks/Locker.h"

namespace quillora::board {

/// Makes the panel's buttons deaf while anyone holds the lock.
class GameWindowButtonsContainer : public engine::Component {
public:
    void LockButtons(shell::Holder requester) { _locker.Lock(requester); }
    void UnlockButtons(shell::Holder requester) { _locker.Unlock(requester); }
    bool IsLocked() const { return _locker.IsLocked(); }

protected:
    void onCreated() override {
        _locker.OnLock.subscribe(this, [this] { _canvasGroup->setInteractable(false); });
        _locker.OnUnlock.subscribe(this, [this] { _canvasGroup->setInteractable(true); });
    }

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    shell::Locker _locker{"GameWindowButtonsContainer"};

    REFLECT(GameWindowButtonsContainer, (engine::Component), _canvasGroup)
};

}  // namespace quillora::board
