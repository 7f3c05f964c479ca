/*
 * Gives control tests a running player with the game's theme catalogue, and a global context
 * through which the control settings are found while the test lives.
 */
#pragma once

#include "Player.h"
#include "core/data/PlayerPrefsDataProvider.h"
#include "core/di/ProjectContext.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Renderer.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::ui {

/// The game's own theme and controls on an empty screen.
class ControlsTest : public PlayerTest {
protected:
    explicit ControlsTest(const engine::ApplicationSettings& settings = {.size = {400, 300}}) : PlayerTest(settings) {
        themes.Init(&store, &engine::app().assets().get<ThemesCatalog>("themes/themes"));
        services.Bind(std::make_shared<UiElementsController>(
            &engine::app().assets().get<UiElementsControllerScriptableSettings>("controls/ui_elements")));
        core::ProjectContext::GetGlobalContext().RegisterContext(services);
    }
    // This body runs before the members are destroyed, so the global context lets go of services
    // while it still exists.
    ~ControlsTest() override { core::ProjectContext::UnregisterContext(services); }

    static std::vector<engine::Color32> picture() { return engine::app().renderer().capture().pixels; }

    // Stands before themes and is therefore destroyed after it, as the manager was given its
    // address.
    data_management::PlayerPrefsDataProvider store{std::make_shared<json::CorvaneJsonProvider>()};
    ThemeManager themes;
    core::ContextBase services;
};

}  // namespace quillora::ui
