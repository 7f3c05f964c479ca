/*
 * Builds the daily challenge module once the services it needs are in the container, and hands it
 * to the rest of the game when it reports ready. The work comes in two steps:
 * OnContainerInitialize creates the wrapper and its adapters and starts the module with them, and
 * OnModuleInitialized, called back through InitializedCallback, wires the wrapper to the module,
 * registers the game strategy and binds the interfaces. Other code thus cannot get these bindings
 * before the module has its data.
 */
#include "app/modules/daily_challenge/DailyChallengeContext.h"

#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/daily_challenge/DailyChallengeGameStrategy.h"
#include "app/modules/daily_challenge/DailyChallengeWrapper.h"
#include "game/flow/GameController.h"
#include "net/queue/VNetwork.h"
#include "platform/config/NimboAbController.h"
#include "shell/services/SoundManager.h"
#include "shell/services/ZendeskWrapper.h"

namespace quillora::app {

using namespace platform;
using localization::LocalizationControllerBase;
using localization::TmpFontsControllerBase;

namespace {
constexpr int InitializationDelayInFrames = 2;
}

DailyChallengeContext::DailyChallengeContext() : ModuleContext(InitializationDelayInFrames) {
    // Whatever the two methods below take with Get has to be in this list. It also names
    // SoundManager, which the game strategy looks up for itself when a level is lost.
    DependOn<game::SaveDataManager, AwardsWrapper, TmpFontsControllerBase, shell::SoundManager,
             LocalizationControllerBase, shell::ZendeskWrapper, INimboUtils, IConfigController, INimboAbController,
             net::VNetwork, INimboAppController, game::UserProfileManager, menus::TabBarManager, game::GameController,
             kelda::vexa::VexaLevelsDataProvider, shell::LocalNotificationScheduler, shell::LocaleProvider>();
}

void DailyChallengeContext::OnContainerInitialize() {
    _dailyChallengeWrapper = std::make_shared<DailyChallengeWrapper>(
        Get<game::UserProfileManager>(), Get<IConfigController>(), Get<shell::LocaleProvider>());
    _adapterUi = std::make_unique<DailyChallengeAdapterUi>(Get<INimboUtils>(), Get<menus::TabBarManager>());
    // Needs the wrapper's address, so the wrapper has to exist by now.
    _notificationAdapter = std::make_unique<DailyChallengeNotificationAdapter>(
        *Get<shell::LocalNotificationScheduler>(), _dailyChallengeWrapper.get());
    // The module gets plain addresses of the adapters, the JSON provider and the app state sender,
    // so this context and its wrapper must live as long as the module uses them. All of them are
    // set before this call, so the callback finds them even if it comes before Initialize returns.
    _dailyChallengeWrapper->Initialize({.InitializedCallback = [this] { OnModuleInitialized(); },
                                        .TabBarPrefab = _tabBar,
                                        .AppStateSender = &_dailyChallengeWrapper->DailyChallengeAppStateSender(),
                                        .AdapterUi = _adapterUi.get(),
                                        .LocalizationController = Get<LocalizationControllerBase>(),
                                        .FontsController = Get<TmpFontsControllerBase>(),
                                        .NotificationAdapter = _notificationAdapter.get(),
                                        .JsonProvider = &_jsonProvider,
                                        .NimboAppController = Get<INimboAppController>(),
                                        .NimboAbController = Get<INimboAbController>(),
                                        .Settings = _dailyChallengeSettings,
                                        .SoundSettings = _dailyChallengeSoundSettings,
                                        .AwardsManager = &Get<AwardsWrapper>()->AwardsManager(),
                                        .Network = Get<net::VNetwork>()});
}

void DailyChallengeContext::OnModuleInitialized() {
    DailyChallengeWrapper& wrapper = *_dailyChallengeWrapper;
    game::GameController& games = *Get<game::GameController>();
    // Before anybody hears of the module: the splash may go on within the binding.
    wrapper.OnDailyChallengeInitialized();
    // The strategy has to be there before the bindings, since whoever waits for one of them may
    // want to start the day's level at once.
    games.AddStrategy(std::make_unique<DailyChallengeGameStrategy>(games, &wrapper));
    Container().Bind<game::IDailyChallengeAppState>(wrapper.DailyChallengeAppStateSender());
    Container().Bind(wrapper.DailyChallengeController());
    // One wrapper is bound under both of its interfaces and its own type, so all three lead to the
    // same state.
    Container().Bind<menus::IDailyChallengeMenu>(wrapper);
    Container().Bind<IDailyChallenge>(wrapper);
    Container().Bind(wrapper);
}

}  // namespace quillora::app
