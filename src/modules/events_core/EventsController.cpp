/*
 * Builds the parts of the live events in the constructor and connects them to the game's services
 * in `Initialize`. That call checks the managers, reads the remote switch, initialises the parts,
 * then the event types, and ends by reading or dropping the cached master configuration and
 * requesting it anew. The parts get at the game's services through the controller, so the managers
 * are stored before any part is initialised. The application's session changes enter through
 * `FollowSessions` and are passed on by `SessionStateChanged`.
 */
#include "modules/events_core/EventsController.h"

#include "engine/app/Application.h"
#include "modules/awards/AwardsManager.h"
#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/api/SubControllerPublicApi.h"
#include "modules/events_core/banners/SubControllerBannersAdapter.h"
#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_core/config/SubControllerMasterConfig.h"
#include "modules/events_core/config/SubControllerNetwork.h"
#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/settings/EventCoreSettings.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_core/time/EventsTimerBehaviour.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "net/queue/VNetwork.h"
#include "platform/config/IConfigController.h"
#include "platform/config/NimboAbController.h"
#include "platform/support/NimboZendesk.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::events {

using platform::NimboSessionState;

engine::Ref<EventsController> EventsController::_Instance;

// Goes through all managers instead of stopping at the first gap, so `error` may read "AdapterUi
// is null. VNetwork is null. ". The lists of event types, widget setups and restrictions may be
// empty and aren't checked.
bool EventsControllerInitializationManagers::ValidateManagers(std::string& error) const {
    error.clear();
    const auto require = [&error](const auto& member, const char* name) {
        if (!member) error += fmt::format("{} is null. ", name);
    };
    require(Settings, "Settings");
    // The nested settings can be looked at only when `Settings` itself is there.
    if (Settings) {
        require(Settings->_network, "Settings.Network");
        require(Settings->_scene, "Settings.Scene");
        require(Settings->_ui, "Settings.Ui");
    }
    require(AdapterUi, "AdapterUi");
    require(AdapterLevels, "AdapterLevels");
    require(AdapterTutorial, "AdapterTutorial");
    require(AdapterBanner, "AdapterBanner");
    require(AdapterRewards, "AdapterRewards");
    require(AppController, "AppController");
    require(ConfigController, "ConfigController");
    require(AbController, "AbController");
    require(NimboUtils, "NimboUtils");
    require(VNetwork, "VNetwork");
    require(Zendesk, "Zendesk");
    require(Awards, "Awards");
    return error.empty();
}

// While another instance is registered, the constructor returns early and leaves all part pointers
// null, so neither `Initialize` nor the accessors of such an instance may be used.
EventsController::EventsController() {
    if (_Instance) return;
    _Instance = this;
    _network = std::make_unique<SubControllerNetwork>(*this);
    _masterConfig = std::make_unique<SubControllerMasterConfig>(*this);
    _eventsProcessor = std::make_unique<SubControllerEventsProcessor>(*this);
    _packages = std::make_unique<SubControllerPackages>(*this);
    _localization = std::make_unique<SubControllerLocalization>();
    _themes = std::make_unique<SubControllerThemes>();
    _startConditions = std::make_unique<SubControllerStartConditions>();
    _awards = std::make_unique<SubControllerAwards>();
    _rewards = std::make_unique<SubControllerRewards>();
    _client = std::make_unique<SubControllerClient>();
    _publicApi = std::make_unique<SubControllerPublicApi>(*this);
    // The last two parts take references from earlier ones, the processor and the public API's
    // `Ui`, so those must be built before them.
    _bannersAdapter = std::make_unique<SubControllerBannersAdapter>(*_eventsProcessor);
    _ui = std::make_unique<SubControllerUi>(_publicApi->Ui);
}

// The event types are released by hand because they stand first in the managers' struct and would
// otherwise go last, after the adapters and settings. `_isEnabled` is cleared before that, so that
// `IsEnabled()` no longer answers true while they go.
EventsController::~EventsController() {
    _isEnabled = false;
    _initializationManagers.EventTypeControllers.clear();  // they use all the rest
}

void EventsController::Initialize(EventsControllerInitializationManagers initializationManagers) {
    // With a manager missing, nothing is stored or started, and `IsEnabled()` stays false.
    if (std::string error; !initializationManagers.ValidateManagers(error)) return;
    _initializationManagers = std::move(initializationManagers);
    // Only the value 1 switches the framework on. Otherwise the managers are kept but no part is
    // initialised, and the processor's list of types stays empty.
    _isEnabled = Managers().ConfigController->GetConfigValue("events_core_enabled", 1) == 1;
    if (!_isEnabled) return;

    FollowSessions();
    if (Managers().ClearCachedConfig) _masterConfig->RemoveCachedMasterConfig();
    InitializeSubControllers();
    // Parts and types must be ready before the cached configuration is read: the processor
    // subscribes to `MasterConfigReceived` in its own `Initialize`, and the types get their
    // services here.
    const CachedConfig cachedConfig = InitializeEventTypes();
    _eventsProcessor->SendAnalyticsInitialAvailability();
    if (cachedConfig == CachedConfig::Clear)
        _masterConfig->RemoveCachedMasterConfig();
    else
        _masterConfig->ReadCachedMasterConfig();
    // Still false while the cached configuration is read, but already true when the requests below
    // start.
    _isInitialized = true;
    _masterConfig->RequestCachedMasterConfig();
    _masterConfig->RequestMasterConfig();
}

// A change reported on the main thread is raised at once; one from another thread is posted there
// and so arrives later.
void EventsController::FollowSessions() {
    const auto passOn = [self = engine::Ref(this)](NimboSessionState state) {
        if (engine::app().isMainThread()) return self->SessionStateChanged.raise(state);
        engine::app().post([self, state] {
            // The controller may be gone by the time the posted task runs, so the reference is
            // checked again.
            if (self) self->SessionStateChanged.raise(state);
        });
    };
    Managers().AppController->SessionStateChanged().subscribe(this, passOn);
    SessionStateChanged.subscribe(EventsTimerBehaviour::Instance(), &EventsTimerBehaviour::OnSessionStateChanged);
}

// Must run before `InitializeEventTypes`, which goes through the list of types that the processor
// fills here.
void EventsController::InitializeSubControllers() {
    const EventsControllerInitializationManagers& game = Managers();
    _masterConfig->Initialize();
    _packages->Initialize();
    _eventsProcessor->Initialize();
    _bannersAdapter->Initialize();
    _ui->Initialize(game.Settings->Scene(), game.Settings->Ui(), *game.AdapterUi, game.Zendesk.get());
    _localization->Initialize();
    _themes->Initialize();
    _startConditions->Initialize(game.AppController, *game.AdapterTutorial, *game.AdapterLevels);
    _awards->Initialize(game.Awards);
    _rewards->Initialize(*game.AdapterRewards);
    _client->Initialize(*game.AdapterLevels);
    _publicApi->Initialize(*game.AdapterLevels);
}

// Every listed type gets the same services, in the game's order and whether it is enabled or not.
// A single `Clear` decides the result: Keep, Clear, Keep gives `Clear`, as a later `Keep` doesn't
// undo it.
CachedConfig EventsController::InitializeEventTypes() {
    const EventInitializationData services{.Packages = _packages.get(),
                                           .Ui = _ui.get(),
                                           .Localization = _localization.get(),
                                           .Themes = _themes.get(),
                                           .StartConditions = _startConditions.get(),
                                           .Awards = _awards.get(),
                                           .Rewards = _rewards.get(),
                                           .Client = _client.get()};
    CachedConfig cachedConfig = CachedConfig::Keep;
    for (IEventTypeController* sub : _eventsProcessor->Subs()) {
        if (sub->Initialize(services) == CachedConfig::Clear) cachedConfig = CachedConfig::Clear;
        // Widget setups follow the type's own `Initialize`, and only when it offers this feature
        // and the game has an entry for its id.
        auto* widgets = sub->GetFeature<IEventTypeFeatureWinScreenWidgets>();
        const auto setup = Managers().WidgetSetup.find(sub->EventTypeId());
        if (widgets && setup != Managers().WidgetSetup.end()) widgets->SetupWidgetLogic(setup->second);
    }
    return cachedConfig;
}

}  // namespace quillora::events
