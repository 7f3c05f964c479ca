#pragma once

#include <functional>
#include <string>

#include "engine/object/RectTransform.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::app {

/// Asks a player who has begun or finished a level whether to go on with it or to start it anew.
struct ContinueOrRestartSheet {
    std::string WindowId;
    bool CanContinue = true;
    std::function<void(bool isRestart)> StartGame;
    /// Off: the sheet stays until the game takes the screen.
    bool ClosesBeforeStart = false;
    engine::Ref<engine::RectTransform> TargetRect;  ///< what it points at; a phone needs none and ignores it
    float AdditionalOffset = 0;
    int SortingOrder = -1;  ///< -1 keeps the template's

    void Open(ui::IWindowsManager& windows) const;
};

}  // namespace quillora::app
