/*
 * Fills the container with the services that live as long as the project, and fixes the screen
 * upright before that. The order carries the dependencies: the platform's services are bound
 * first, because the game's and the theme manager fetch some of them with GetInstance while they
 * are made. What needs a service to be ready is put into callbacks at the end. Interfaces are
 * bound with MakeAs, so the rest of the code can ask for them without knowing the class behind.
 */
#include "app/GeneralProjectContext.h"

#include "app/ads/AdsStateHandlers.h"
#include "app/modules/banners/carousel/BannerMemory.h"
#include "app/modules/daily_challenge/DailyChallengeWrapper.h"
#include "app/modules/events/EventsCoreWrapper.h"
#include "app/modules/popups/PopupSequenceController.h"
#include "app/modules/tournaments/TournamentsWrapper.h"
#include "app/notifications/ModuleNotificationProviders.h"
#include "app/scenes/ConfigurableSceneSettingsController.h"
#include "app/services/ExternalUtilsController.h"
#include "app/services/GameScreens.h"
#include "app/services/LevelLoadingScreen.h"
#include "app/services/ScreenAutoLockAdapter.h"
#include "app/services/WindowsManagersResolver.h"
#include "core/data/PlayerPrefsDataProvider.h"
#include "engine/platform/Device.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game_data/levels/LevelConfigProvider.h"
#include "net/queue/VNetwork.h"
#include "platform/app/NimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "platform/config/NimboConfig.h"
#include "screens/board/input/InputController.h"
#include "screens/menus/TabBarManager.h"
#include "shell/InitializationFinish.h"
#include "shell/ads/CrossPromoController.h"
#include "shell/ads/RewardedInitializer.h"
#include "shell/ads/TutorialBannerHider.h"
#include "shell/notifications/LocalNotificationScheduler.h"
#include "shell/notifications/RemoteNotificationsWrapper.h"
#include "shell/scenes/DeeplinkHandler.h"
#include "shell/services/MetricController.h"
#include "shell/services/ZendeskWrapper.h"
#include "shell/tutorial/TutorialLevelProvider.h"
#include "ui/kit/popups/CommonPopups.h"
#include "ui/kit/screen/StatusBarController.h"

namespace quillora::app {

using namespace platform;
using data_management::IDataProvider;

namespace {

// Handed to VNetwork when its callback runs.
constexpr std::uint8_t ConcurrentRequests = 7;

void KeepUpright(engine::Device& device) {
    using enum engine::ScreenOrientation;
    // The other directions are ruled out before the upright one is set, so the device can't turn
    // back to them later.
    for (const auto other : {PortraitUpsideDown, LandscapeLeft, LandscapeRight}) device.allowOrientation(other, false);
    device.setOrientation(Portrait);
}

}  // namespace

void GeneralProjectContext::InitContainer() {
    KeepUpright(engine::app().device());
    BindPlatform();
    BindGame();
    _themeManager = std::make_unique<ui::ThemeManager>();
    // Needs the IDataProvider that BindPlatform has bound. The manager itself is owned by this
    // context and isn't put into the container.
    _themeManager->Init(GetInstance<IDataProvider>(), _themesCatalog);
    BindWhenReady();
}

void GeneralProjectContext::BindPlatform() {
    MakeAs<INimboAppController, NimboAppController>();
    MakeAs<INimboAbController, NimboAbController>();
    MakeAs<IConfigController, NimboConfig>();
    MakeAs<INimboUtils, NimboUtils>();
    MakeAs<IAdsManager, shell::DudurazarAdsManager>();
    MakeAs<INimboZendesk, NimboZendesk>();
    MakeAs<INimboMetrics, NimboMetrics>();
    Make<ui::UiElementsController>(_uiElementsControllerScriptableSettings);
    // One provider serves both the container and the data provider, so whoever asks for
    // IJsonProvider shares it with the stored preferences.
    const auto json = std::make_shared<json::CorvaneJsonProvider>();
    Container().Bind<json::IJsonProvider>(json);
    Container().Bind<IDataProvider>(std::make_shared<data_management::PlayerPrefsDataProvider>(json));
}

void GeneralProjectContext::BindGame() {
    // Made ahead of its binding, because WindowsManagersResolver takes a raw pointer to it. That
    // pointer owns nothing: the object has to reach the container further down, or it would go
    // with this local variable.
    const auto input = std::make_shared<board::InputController>();
    // Gets its whole list of what to wait for before it is bound, so nobody can fetch it from the
    // container half set up. The list names types only, so a module may be on it that isn't made
    // in this method.
    const auto finish = std::make_shared<shell::InitializationFinish>();
    // A module that the splash has to wait for is added here.
    finish->WaitFor<game::GameController, shell::RemoteNotificationsWrapper>();
    finish->WaitFor<DailyChallengeWrapper, EventsCoreWrapper, TournamentsWrapper>();
    finish->WaitFor<PopupSequenceController>();

    Make<kit::StatusBarController>();
    Make<game::GameController>();
    Make<game::LevelConfigProvider>();
    Make<shell::RemoteNotificationsWrapper>();
    Make<shell::LocalNotificationScheduler>();
    Make<ExternalUtilsController>();
    Make<shell::DeeplinkHandler>();
    Make<ConfigurableSceneSettingsController>();
    Make<shell::RewardedInitializer>(_rewardedManagerSettings);
    Make<shell::RewardedSoundsManager>();
    // The two platform services must be bound by now, which is why BindPlatform runs first.
    Make<WindowsManagersResolver>(GetInstance<INimboAppController>(), GetInstance<INimboUtils>(), input.get());
    Make<DefaultLocalNotificationProvider>(_notificationsConfig);
    Make<EventsCoreNotificationProvider>();
    Make<shell::CrossPromoController>();
    Make<game::DudurazarAnalytics>();
    Make<shell::ZendeskWrapper>();
    Make<InterstitialStateHandler>();
    Make<RewardedStateHandler>();
    Make<CrossPromoStateHandler>();
    Make<shell::TutorialBannerHider>();
    Container().Bind(finish);
    Make<kit::SafeAreaUpdateLocker>();
    Make<kit::CommonPopups>();
    Container().Bind(input);
    Make<shell::TutorialLevelProvider>();
    Make<menus::TabBarManager>();
    Make<BannerMemory>();
    // Dereferenced here, so the screen has to be set before InitContainer runs.
    Container().Bind(*_overlayTransitionScreen);
    Make<shell::MetricController>(GetInstance<INimboMetrics>());
    MakeAs<game::IGameScreens, GameScreens>();
    MakeAs<kelda::vexa::ILevelLoadingScreen, LevelLoadingScreen>();
}

// VNetwork, LocalStorage and ScreenAutoLockAdapter are made only within these callbacks, so
// BindGame, which runs earlier, can't fetch them. The callbacks that capture this need the context
// to be alive when they run.
void GeneralProjectContext::BindWhenReady() {
    // The app controller isn't used in the body; as a parameter it only states what the server
    // settings depend on.
    AddCallback([this](INimboAppController&) { net::ServerSettings::Init(*_serverSettings); });
    AddCallback([this](INimboAppController& app, IConfigController& config) {
        Make<net::VNetwork>(&app, &config, ConcurrentRequests);
    });
    // The configuration is again only a condition, while the MetricController is the one made in
    // BindGame.
    AddCallback([](IConfigController&, shell::MetricController& metrics) { metrics.RegisterMetrics(); });
    AddCallback([this](INimboUtils& utils) {
        Make<storage::LocalStorage>(*_config, utils);
        Make<ScreenAutoLockAdapter>();
    });
}

}  // namespace quillora::app
