#pragma once

#include "app/notifications/DefaultLocalNotificationProvider.h"
#include "core/di/ProjectContext.h"
#include "net/ServerSettings.h"
#include "storage/LocalStorage.h"
#include "ui/framework/controls/settings/UiElementsController.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/kit/screen/OverlayTransitionScreen.h"
#include "ui/widgets/rewarded/RewardedManagerSettings.h"

namespace quillora::app {

/// Makes and binds the services that live as long as the game. Each starts once those it depends on are ready; the
/// order of binding decides among those that can. Its template is "ProjectContext", which lists the further contexts.
class GeneralProjectContext : public core::ProjectContext {
protected:
    void InitContainer() override;

private:
    void BindPlatform();
    void BindGame();
    void BindWhenReady();
    template <class T, class... Arguments>
    void Make(Arguments&&... arguments) {
        Container().Bind(std::make_shared<T>(std::forward<Arguments>(arguments)...));
    }
    /// Found by the interface too.
    template <class Interface, class T>
    void MakeAs() {
        Container().BindWithImplementation<Interface>(std::make_shared<T>());
    }

    engine::Ref<ui::UiElementsControllerScriptableSettings> _uiElementsControllerScriptableSettings;
    engine::Ref<widgets::RewardedManagerSettings> _rewardedManagerSettings;
    engine::Ref<net::ServerSettingsScrObj> _serverSettings;
    engine::Ref<storage::LocalStorageConfig> _config;
    engine::Ref<ui::ThemesCatalog> _themesCatalog;
    engine::Ref<NotificationsConfig> _notificationsConfig;
    engine::Ref<kit::OverlayTransitionScreen> _overlayTransitionScreen;
    std::unique_ptr<ui::ThemeManager> _themeManager;

    REFLECT(GeneralProjectContext, (core::ProjectContext), _uiElementsControllerScriptableSettings,
            _rewardedManagerSettings, _serverSettings, _config, _themesCatalog, _notificationsConfig,
            _overlayTransitionScreen)
};

}  // namespace quillora::app
