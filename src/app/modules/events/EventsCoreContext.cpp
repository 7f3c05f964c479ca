/*
 * Assembles the live events when the container is initialized. The constructor declares the
 * services needed; OnContainerInitialize then builds the wrapper, gathers the managers, lets each
 * configured factory create its event type, and initializes the wrapper with the result. Last,
 * Join makes the wrapper reachable for the game through strategies, container bindings and a
 * deeplink feature. The order matters, since each step uses what the previous one made.
 */
#include "app/modules/events/EventsCoreContext.h"

#include "app/features/EventsCoreDeeplinkController.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/events/EventsAdapters.h"
#include "app/modules/events/EventsCoreGameStrategy.h"
#include "app/modules/events/EventsCoreWrapper.h"
#include "game/flow/GameController.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "game_data/profile/MigrationFlagsManager.h"
#include "game_data/profile/UserProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "net/queue/VNetwork.h"
#include "platform/config/NimboAbController.h"
#include "platform/support/NimboZendesk.h"
#include "platform/utils/NimboUtils.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/services/SoundManager.h"
#include "shell/services/ZendeskWrapper.h"
#include "storage/LocalStorage.h"

namespace quillora::app {

using namespace platform;
using game::GameController;
using game::MigrationFlagsManager;
using game::SaveDataManager;
using game::UserProfileManager;
using kelda::vexa::VexaLevelsDataLoader;

namespace {
constexpr int DelayInFrames = 3;
}

EventsCoreContext::EventsCoreContext() : ModuleContext(DelayInFrames) {
    // Every service that this class fetches with Get is listed here, so a new Get needs its type
    // added to this list.
    DependOn<MigrationFlagsManager, shell::LocaleProvider, shell::DeeplinkHandler, shell::SoundManager,
             UserProfileManager, GameController, AwardsWrapper, VexaLevelsDataLoader, storage::LocalStorage,
             net::VNetwork, shell::ZendeskWrapper, INimboUtils, IConfigController, INimboAbController,
             INimboAppController, SaveDataManager>();
}

void EventsCoreContext::OnContainerInitialize() {
    const EventsGameServices services{Get<IConfigController>(), Get<GameController>(), Get<SaveDataManager>(),
                                      Get<UserProfileManager>(), Get<shell::LocaleProvider>()};
    const auto wrapper = std::make_shared<EventsCoreWrapper>(services, Get<VexaLevelsDataLoader>());
    auto managers = CreateManagers();
    // Must be set before the loop, because the factories receive these managers and an event type
    // may need the levels adapter at creation.
    managers.AdapterLevels = wrapper->AdapterLevels();
    for (const auto& factory : _eventTypes) {
        const auto type = factory->Create(managers, *Get<storage::LocalStorage>());
        // Keyed by the id of the created type, so two factories with the same id would leave only
        // the later one's widget setup, though both controllers are added.
        managers.WidgetSetup[type->EventTypeId()] = factory->WidgetSetup;
        managers.EventTypeControllers.push_back(type);
    }
    // The managers are moved away here, so nothing may be added to them afterwards. The wrapper is
    // joined to the game only once it is initialized.
    wrapper->Initialize(std::move(managers));
    Join(wrapper);
}

events::EventsControllerInitializationManagers EventsCoreContext::CreateManagers() const {
    const auto flags = Get<MigrationFlagsManager>();
    const bool isFirstRun = !flags->EventsCoreConfigMigrated();
    // The flag is set as soon as it is read, so ClearCachedConfig is true for one start only. A
    // second call in the same run would already get false.
    if (isFirstRun) flags->SetEventsCoreConfigMigrated(true);
    return {.Settings = _eventCoreSettings,
            .AdapterUi = std::make_shared<EventsAdapterUi>(),
            .AdapterTutorial = std::make_shared<EventsAdapterTutorial>(Get<SaveDataManager>()),
            .AdapterBanner = std::make_shared<EventsAdapterBannerType>(),
            .AdapterRewards = std::make_shared<EventsAdapterRewards>(Get<SaveDataManager>()),
            .AppController = Get<INimboAppController>(),
            .ConfigController = Get<IConfigController>(),
            .AbController = Get<INimboAbController>(),
            .NimboUtils = Get<INimboUtils>(),
            .VNetwork = Get<net::VNetwork>(),
            .Zendesk = &static_cast<NimboZendesk&>(*Get<shell::ZendeskWrapper>()),
            .Awards = &Get<AwardsWrapper>()->AwardsManager(),
            .ClearCachedConfig = isFirstRun,
            .DisabledNewEventsSubs = _disabledNewEventsSubs};
}

void EventsCoreContext::Join(const std::shared_ptr<EventsCoreWrapper>& wrapper) {
    GameController& games = *Get<GameController>();
    // One strategy per event mode, all sharing the same wrapper and therefore the same current
    // request.
    for (const game::GameMode mode : EventsCoreWrapper::EventCoreGameModes)
        games.AddStrategy(std::make_unique<EventsCoreGameStrategy>(games, mode, wrapper.get()));
    // All bindings lead to one instance, so whoever asks for an interface sees the same events
    // state as one who asks for the wrapper itself.
    Container().Bind<ILiveEvents>(wrapper);
    Container().Bind<ILiveEventsBanners>(wrapper);
    Container().Bind<ILiveEventsPopups>(wrapper);
    Container().Bind<game::IGameLiveEvents>(wrapper);
    Container().Bind<game::IEventLevelProgress>(wrapper);
    Container().Bind(wrapper);
    Get<shell::DeeplinkHandler>()->AddFeature(std::make_shared<EventsCoreDeeplinkController>(wrapper.get()));
}

}  // namespace quillora::app
