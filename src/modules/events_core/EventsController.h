#pragma once

#include "modules/events_core/GameContracts.h"
#include "modules/events_core/types/IEventTypeController.h"
#include "ui/widgets/WidgetSelectionHelper.h"

namespace quillora::awards {
class AwardsManager;
}

namespace quillora::net {
class VNetwork;
}

namespace quillora::platform {
class IConfigController;
class INimboAbController;
class INimboUtils;
class NimboZendesk;
}  // namespace quillora::platform

namespace quillora::events {

class EventCoreSettingsScriptable;
class SubControllerBannersAdapter;
class SubControllerEventsProcessor;
class SubControllerMasterConfig;
class SubControllerNetwork;
class SubControllerPublicApi;

/// What the game gives the framework.
struct EventsControllerInitializationManagers {
    /// In the order in which they are initialised and asked.
    std::vector<std::shared_ptr<IEventTypeController>> EventTypeControllers;
    engine::Ref<EventCoreSettingsScriptable> Settings;
    std::shared_ptr<IEventsAdapterUi> AdapterUi;
    std::shared_ptr<IEventsAdapterLevels> AdapterLevels;
    std::shared_ptr<IEventsAdapterTutorial> AdapterTutorial;
    std::shared_ptr<IEventsAdapterBannerType> AdapterBanner;
    std::shared_ptr<IEventsAdapterRewards> AdapterRewards;
    engine::Ref<platform::INimboAppController> AppController;
    engine::Ref<platform::IConfigController> ConfigController;
    engine::Ref<platform::INimboAbController> AbController;
    engine::Ref<platform::INimboUtils> NimboUtils;
    engine::Ref<net::VNetwork> VNetwork;
    engine::Ref<platform::NimboZendesk> Zendesk;
    engine::Ref<awards::AwardsManager> Awards;
    std::map<std::uint32_t, std::vector<widgets::NimboWidgetSetup>> WidgetSetup;  ///< by event type
    bool ClearCachedConfig = false;
    /// Event types that start no new events, and those that are hidden for now.
    std::vector<std::uint32_t> DisabledNewEventsSubs, TemporarilyDisabledSubs;

    /// `error` names all that is missing.
    bool ValidateManagers(std::string& error) const;
};

/// The centre of the live events, which owns their parts. The game uses `PublicApi` and nothing else.
class EventsController : public engine::Tracked {
public:
    EventsController();
    ~EventsController() override;

    /// The first one that was made.
    static engine::Ref<EventsController> Instance() { return _Instance; }
    /// It has all that it needs, and the remote configuration lets it run.
    static bool IsEnabled() { return _Instance && _Instance->_isEnabled; }
    static bool IsInitialized() { return _Instance && _Instance->_isInitialized; }

    /// Waits for nothing: the event types have their cached events when it returns, and the service is being asked.
    void Initialize(EventsControllerInitializationManagers initializationManagers);
    SubControllerPublicApi& PublicApi() const { return *_publicApi; }

    // For the framework's own parts.
    const EventsControllerInitializationManagers& Managers() const { return _initializationManagers; }
    SubControllerNetwork& Network() const { return *_network; }
    SubControllerMasterConfig& MasterConfig() const { return *_masterConfig; }
    SubControllerEventsProcessor& EventsProcessor() const { return *_eventsProcessor; }
    SubControllerPackages& Packages() const { return *_packages; }
    SubControllerBannersAdapter& BannersAdapter() const { return *_bannersAdapter; }
    SubControllerUi& Ui() const { return *_ui; }
    SubControllerLocalization& Localization() const { return *_localization; }
    SubControllerThemes& Themes() const { return *_themes; }
    SubControllerAwards& Awards() const { return *_awards; }
    SubControllerRewards& Rewards() const { return *_rewards; }
    /// The application's, but always on the main thread.
    engine::Event<platform::NimboSessionState> SessionStateChanged;

private:
    void FollowSessions();
    void InitializeSubControllers();
    /// `Clear` when one of them wants it so.
    CachedConfig InitializeEventTypes();

    static engine::Ref<EventsController> _Instance;

    std::unique_ptr<SubControllerNetwork> _network;
    std::unique_ptr<SubControllerMasterConfig> _masterConfig;
    std::unique_ptr<SubControllerEventsProcessor> _eventsProcessor;
    std::unique_ptr<SubControllerPackages> _packages;
    std::unique_ptr<SubControllerLocalization> _localization;
    std::unique_ptr<SubControllerThemes> _themes;
    std::unique_ptr<SubControllerStartConditions> _startConditions;
    std::unique_ptr<SubControllerAwards> _awards;
    std::unique_ptr<SubControllerRewards> _rewards;
    std::unique_ptr<SubControllerClient> _client;
    std::unique_ptr<SubControllerPublicApi> _publicApi;
    std::unique_ptr<SubControllerBannersAdapter> _bannersAdapter;
    std::unique_ptr<SubControllerUi> _ui;
    EventsControllerInitializationManagers _initializationManagers;
    bool _isEnabled = false, _isInitialized = false;
};

}  // namespace quillora::events
