/*
 * Sets up multiplayer in two contexts. The first binds the three data managers that keep its data.
 * The second takes those and the game's other services, builds the adapters around them, starts
 * the wrapper if the settings allow it, and then registers a game strategy and binds the wrapper
 * for the rest of the program. The adapters are built from the inside out, since later ones take
 * earlier ones in their constructors.
 */
#include "app/modules/multiplayer/MultiplayerContext.h"

#include "app/modules/multiplayer/MultiplayerAdapters.h"
#include "app/modules/multiplayer/MultiplayerGameStrategy.h"
#include "app/modules/multiplayer/MultiplayerLevelAdapter.h"
#include "app/modules/multiplayer/MultiplayerWrapper.h"
#include "game_data/saves/SaveDataManager.h"
#include "shell/config/ConfigExtensions.h"
#include "shell/services/SoundManager.h"

namespace quillora::app {

using namespace multiplayer;
using game::DudurazarAnalytics;
using game::GameController;
using game::SaveDataManager;
using game::UserProfileManager;
using kelda::vexa::VexaCatalogDataProvider;
using kelda::vexa::VexaLevelsDataLoader;
using menus::TabBarManager;
using platform::IConfigController;
using platform::INimboAppController;
using shell::LocaleProvider;
using shell::RemoteNotificationsWrapper;

namespace {
// Given to ModuleContext as its delay, counted in frames, not seconds.
constexpr int InitializationDelayInFrames = 5;
}

MultiplayerDataContext::MultiplayerDataContext() {
    DependOn<LocaleProvider, INimboAppController>();
}

void MultiplayerDataContext::InitContainer() {
    // MultiplayerContext names these three among its dependencies and takes them with Get, so a
    // manager dropped here has to go there as well.
    Container().Bind(std::make_shared<ProfileDataManager>());
    Container().Bind(std::make_shared<GameHubDataManager>());
    Container().Bind(std::make_shared<NotificationDataManager>());
}

MultiplayerContext::MultiplayerContext() : ModuleContext(InitializationDelayInFrames) {
    // Each type that OnContainerInitialize takes with Get is named here; a new Get there needs its
    // type added to this list.
    DependOn<VexaLevelsDataLoader, IConfigController, NotificationDataManager, GameHubDataManager, ProfileDataManager,
             INimboAppController, DudurazarAnalytics, TabBarManager, RemoteNotificationsWrapper, shell::SoundManager,
             UserProfileManager, LocaleProvider, SaveDataManager, VexaCatalogDataProvider, GameController,
             json::IJsonProvider, net::VNetwork>();
}

void MultiplayerContext::OnContainerInitialize() {
    // One locale adapter serves both the content provider and the manager's setup, so the two
    // can't disagree about the player's language.
    const auto locale = std::make_shared<MultiplayerLocaleAdapter>(Get<UserProfileManager>());
    const auto content = std::make_shared<MultiplayerContentProvider>(
        Get<VexaCatalogDataProvider>(), Get<VexaLevelsDataLoader>(), locale.get(), Get<LocaleProvider>());
    const auto levels = std::make_shared<MultiplayerLevelAdapter>(content, Get<GameController>());
    const auto ui = std::make_shared<MultiplayerUiAdapter>(Get<TabBarManager>(), Get<SaveDataManager>());
    const auto analytics = std::make_shared<app::MultiplayerAnalytics>(Get<DudurazarAnalytics>());
    const auto notifications = std::make_shared<MultiplayerNotificationController>(
        MultiplayerNotificationController::Services{Get<NotificationDataManager>(), Get<ProfileDataManager>(), ui.get(),
                                                    analytics.get()},
        _toastManager);
    const auto wrapper = std::make_shared<MultiplayerWrapper>();

    // Services come from the container, while the adapters are those built above, handed over as
    // shared pointers so that the setup shares their ownership. The update interval is a function,
    // not a number: the config is read anew at each call, so a changed value counts without a
    // restart.
    MultiplayerManagerSetup setup{.NimboConfig = Get<IConfigController>(),
                                  .JsonProvider = Get<json::IJsonProvider>(),
                                  .NimboAppController = Get<INimboAppController>(),
                                  .Network = Get<net::VNetwork>(),
                                  .ProfileDataManager = Get<ProfileDataManager>(),
                                  .GameHubDataManager = Get<GameHubDataManager>(),
                                  .NotificationController = notifications,
                                  .LevelAdapter = levels,
                                  .UiAdapter = ui,
                                  .LocaleAdapter = locale,
                                  .Analytics = analytics,
                                  .GetUpdateInterval = [config = Get<IConfigController>()] {
                                      return shell::GetMultiplayerUpdateInterval(*config);
                                  }};
    // Only this step depends on the setting. When the feature is off, the wrapper stays
    // uninitialized, but the strategy and the bindings below are still made. Code that uses the
    // wrapper must therefore cope with one that was never started, as MultiplayerGameStrategy does
    // when it checks ContentProvider for null. The setup is moved from here and must not be read
    // afterwards.
    if (_multiplayerManagerSettings->IsFeatureEnabled())
        wrapper->Initialize(std::move(setup), _multiplayerManagerSettings,
                            {.LocaleProvider = Get<LocaleProvider>(),
                             .RemoteNotifications = Get<RemoteNotificationsWrapper>(),
                             .SaveDataManager = Get<SaveDataManager>(),
                             .DudurazarAnalytics = Get<DudurazarAnalytics>(),
                             .ContentProvider = content});
    GameController& games = *Get<GameController>();
    games.AddStrategy(std::make_unique<MultiplayerGameStrategy>(games, wrapper.get()));
    // The same object is bound under three interfaces and under its own type, so whoever asks for
    // any of them shares one state.
    Container().Bind<menus::IMultiplayerMenu>(wrapper);
    Container().Bind<session::IMultiplayerManager>(wrapper);
    Container().Bind<board::IMultiplayerNames>(wrapper);
    Container().Bind(wrapper);
    Container().Bind(wrapper->MultiplayerManager());
}

}  // namespace quillora::app
