/*
 * Declares the module that waits for its services and then hands four reflected assets to the
 * profile tab's controller.
 */
#pragma once

#include "app/modules/ModuleContext.h"
#include "app/modules/profile/MeWindowContentSettings.h"

namespace quillora::app {

/// Binds the `MeController`, with which the menu gets its profile tab.
class MeWindowContext : public ModuleContext {
public:
    MeWindowContext();

private:
    void OnContainerInitialize() override;

    // Has to be assigned, since initialization dereferences it; the other three are passed on as
    // they are.
    engine::Ref<MeWindowContentSettings> _meWindowContentSettings;
    engine::Ref<menus::MeNestedContentPrefabsSettings> _meNestedContentPrefabsSettings;
    engine::TemplateOf<ui::ToastController> _toastControllerPrefab;
    engine::TemplateOf<ui::TabBarController> _tabBarControllerPrefab;

    REFLECT(MeWindowContext, (ModuleContext), _meWindowContentSettings, _meNestedContentPrefabsSettings,
            _toastControllerPrefab, _tabBarControllerPrefab)
};

}  // namespace quillora::app
