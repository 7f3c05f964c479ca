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
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [zoomFeature](ui::IWindowController& window, ui::IWindowsManager&) {
            engine::app().input().setMultiTouch(dynamic_cast<IBoardWindow*>(&window) && zoomFeature.IsEnabled());
        });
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
