/*
 * Opens and closes the rating window on the windows manager of the current scene.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/layout/UISorting.h"
#include "ui/widgets/rate_us/RateUsWindow.h"

namespace quillora::app {

/// Asks for a rating in the current scene, above its windows.
class RateUsUIAdapter : public widgets::IRateUsUiAdapter {
public:
    void OpenPopup(const widgets::RateUsWindowSettings& settings) override {
        auto above = settings;
        // Added to the caller's order, not put in its place, so an order of 2 ends up 2 above the
        // pop-up layer.
        above.SortingOrder += kit::UISortingLayerConstants::WindowPopup;
        Windows()->Open<widgets::RateUsWindowController>(above, true);
    }
    void ClosePopup() override { Windows()->Close<widgets::RateUsWindowController>(); }

private:
    // Looked up at each call, because every scene with windows binds its own manager.
    static engine::Ref<ui::WindowsManager> Windows() { return core::ProjectContext::GetInstance<ui::WindowsManager>(); }
};

}  // namespace quillora::app
