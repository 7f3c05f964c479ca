/*
 * Sets up the theme manager and the shared control settings, and offers the latter through the
 * global context. A static pointer keeps them alive until the application quits. The theme is
 * chosen last, since its name is looked up in the catalog that the manager was given.
 */
#include "Look.h"

#include "core/data/PlayerPrefsDataProvider.h"
#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace gallery {

using namespace quillora;

namespace {

struct Look {
    data_management::PlayerPrefsDataProvider store{std::make_shared<json::CorvaneJsonProvider>()};
    ui::ThemeManager themes;
    core::ContextBase services;

    Look() {
        engine::Assets& assets = engine::app().assets();
        themes.Init(&store, &assets.get<ui::ThemesCatalog>("themes/themes"));
        services.Bind(std::make_shared<ui::UiElementsController>(
            &assets.get<ui::UiElementsControllerScriptableSettings>("controls/ui_elements")));
        core::ProjectContext::GetGlobalContext().RegisterContext(services);
    }
    // Runs before the members are destroyed, so the global context lets go of the services while
    // they still exist.
    ~Look() { core::ProjectContext::UnregisterContext(services); }
};

}  // namespace

void Dress(const std::string& theme) {
    static std::unique_ptr<Look> look;
    engine::app().onQuitting.subscribe([] { look.reset(); });
    look = std::make_unique<Look>();
    const ui::ThemesCatalog& catalog = look->themes.Catalog();
    // Without a match the theme stays as it was.
    for (int i = 0; catalog.Contains(i); ++i)
        if (catalog.Themes[i]->ThemeName == theme) look->themes.SetTheme(i);
}

}  // namespace gallery
