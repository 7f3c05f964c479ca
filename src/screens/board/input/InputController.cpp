/*
 * Runs one check whenever a window opens or closes and sets the engine's multi-touch by the window
 * that was opened or is left on top, while the query methods read the engine's input afresh.
 */
#include "screens/board/input/InputController.h"

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "screens/board/zoom/ZoomFeature.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::board {

InputController::InputController() {
    DependOn<platform::IConfigController>();
}

void InputController::OnInitialize() {
    const ZoomFeature zoomFeature(*core::ProjectContext::GetInstance<platform::IConfigController>());
    // Captured by value, so the copies in the two subscriptions stay valid after this method
    // returns. When no window is left, casting the null pointer gives null and multi-touch goes
    // off.
    const auto follow = [zoomFeature](ui::IWindowController* top) {
        engine::app().input().setMultiTouch(dynamic_cast<IBoardWindow*>(top) && zoomFeature.IsEnabled());
    };
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [follow](ui::IWindowController& window, ui::IWindowsManager&) { follow(&window); });
    // A popup that closes itself opens nothing.
    ui::WindowsManager::WindowClosedStatic.subscribe(
        this, [follow](ui::IWindowController&, ui::IWindowsManager& manager) { follow(manager.GetTop()); });
    SetInitialized();
}

bool InputController::IsTouchingScreen() const {
    return engine::app().input().isTouching();
}

int InputController::TouchCount() const {
    return static_cast<int>(engine::app().input().touches().size());
}

bool InputController::WasEscapeTriggered() const {
    return engine::app().input().wasPressed(engine::Key::Back);
}

}  // namespace quillora::board
