/*
 * Covers the current scene with a loading window while a level downloads, and sends both ways out
 * of it to the same callback.
 */
#include "app/services/LevelLoadingScreen.h"

#include "core/di/ProjectContext.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/kit/layout/UISorting.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::app {

using core::ProjectContext;

void LevelLoadingScreen::Open(std::function<void()> onLeft) {
    ui::NimboLoadingScreenData data;
    // This lambda needs its own copy, made before `onLeft` is moved away below. In the other order
    // it could hold an empty function, and calling that throws.
    data.OnBackButtonClick = [onLeft] {
        kit::PlayButtonClick();
        onLeft();
    };
    data.OnClose = std::move(onLeft);
    data.OverrideSorting = true;
    data.SortingOrder = kit::UISortingLayerConstants::Overlay;
    // Needs a scene with a windows manager, whereas `Close` does without one.
    ProjectContext::GetInstance<ui::WindowsManager>()->Open<ui::NimboLoadingScreenController>(data, true);
}

void LevelLoadingScreen::Close() {
    // It may have gone with its scene.
    if (const auto windows = ProjectContext::GetInstance<ui::WindowsManager>())
        windows->Close<ui::NimboLoadingScreenController>();
}

void LevelLoadingScreen::OpenNoInternetPopup() {
    kit::CommonPopups::OpenNoInternetPopupStatic();
}

void LevelLoadingScreen::OpenSomethingWrongPopup() {
    kit::CommonPopups::OpenSomethingWrongPopupStatic();
}

}  // namespace quillora::app
