/*
 * Offers one call that opens the profile window at a chosen entry, with a real provider and one
 * that does nothing. Callers hold the interface and needn't know whether the game has the window.
 */
#pragma once

#include "app/modules/profile/MeWindowAppStateSender.h"

namespace quillora::app {

class IMeWindowProvider {
public:
    virtual ~IMeWindowProvider() = default;
    /// Loads the menu's scene first if need be.
    virtual void OpenMeWindow(ui::IWindowsManager& windowsManager, std::optional<MeWindowElementType> startElement) = 0;
};

class MeWindowProvider : public IMeWindowProvider {
public:
    MeWindowProvider(MeWindowAppStateSender& sender, engine::Ref<menus::TabBarManager> tabBarManager,
                     engine::TemplateOf<ui::ToastController> toast, engine::TemplateOf<ui::TabBarController> tabBar);
    // An empty `startElement` leaves the choice of the default entry to the sender.
    void OpenMeWindow(ui::IWindowsManager& windowsManager, std::optional<MeWindowElementType> startElement) override;

private:
    // Not owned: the sender must outlive this object and the windows it opens.
    MeWindowAppStateSender& _meWindowAppStateSender;
    engine::Ref<menus::TabBarManager> _tabBarManager;
    engine::TemplateOf<ui::ToastController> _toastControllerPrefab;
    engine::TemplateOf<ui::TabBarController> _tabBarControllerPrefab;
};

/// For a game without the window.
class MeWindowProviderDummy : public IMeWindowProvider {
public:
    void OpenMeWindow(ui::IWindowsManager&, std::optional<MeWindowElementType>) override {}
};

}  // namespace quillora::app
