/*
 * Gathers the profile tab's services from the container once they are ready, and builds one
 * `MeController` from them and the reflected settings. That object is then bound under two types,
 * so that the menu and the tab's own rows share its state.
 */
#include "app/modules/profile/MeWindowContext.h"

#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/profile/MeController.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "platform/config/IConfigController.h"
#include "screens/menus/TabBarManager.h"
#include "shell/services/SoundManager.h"

namespace quillora::app {

MeWindowContext::MeWindowContext() {
    // Whatever `OnContainerInitialize` takes with `Get` has to be in this list too.
    DependOn<platform::IConfigController, shell::SoundManager, menus::TabBarManager, shell::ZendeskWrapper,
             game::DudurazarAnalytics, AwardsWrapper, platform::INimboAppController>();
}

void MeWindowContext::OnContainerInitialize() {
    const MeServices services{.Sound = Get<shell::SoundManager>(),
                              .Awards = &Get<AwardsWrapper>()->AwardsManager(),
                              .Analytics = Get<game::DudurazarAnalytics>(),
                              .Support = Get<shell::ZendeskWrapper>(),
                              .App = Get<platform::INimboAppController>(),
                              .TabBar = Get<menus::TabBarManager>()};
    const auto controller =
        std::make_shared<MeController>(services, *_meWindowContentSettings, _meNestedContentPrefabsSettings,
                                       _toastControllerPrefab, _tabBarControllerPrefab);
    Container().Bind(controller);
    // The menu needs just this interface, while the award row looks the controller up by its own
    // class.
    Container().Bind<menus::IProfileMenu>(controller);
}

}  // namespace quillora::app
