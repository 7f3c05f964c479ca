#pragma once

#include "core/di/Initialize.h"

namespace quillora::board {

/// Marks the controller of the window that shows the board.
class IBoardWindow {
public:
    virtual ~IBoardWindow() = default;
};

/// Answers questions about fingers and the back key. It lets the screen hear several fingers only where they are of
/// use: on a board that can be zoomed.
class InputController : public core::VInitializeBase {
public:
    InputController();

    bool IsTouchingScreen() const;
    bool IsNotTouchedScreen() const { return !IsTouchingScreen(); }
    /// With those that were lifted in this frame.
    int TouchCount() const;
    bool AreMultipleTouchesRegistered() const { return TouchCount() > 1; }
    /// The back key went down in this frame.
    bool WasEscapeTriggered() const;

protected:
    void OnInitialize() override;

private:
    REFLECT(InputController, (core::VInitializeBase))
};

}  // namespace quillora::board
