#pragma once

#include "engine/ui/Canvas.h"
#include "shell/locks/Locker.h"

namespace quillora::board {

/// The panel's buttons are deaf while anyone holds them.
class GameWindowButtonsContainer : public engine::Component {
public:
    /// Until the answer goes.
    [[nodiscard]] engine::AtEnd Hold() { return _locker.Hold(); }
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
