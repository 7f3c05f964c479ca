/*
 * Builds the module's services as one block and joins them to the controller that the game talks
 * to. Initialize asks the configuration, validates the game's data, creates the services, connects
 * their callbacks to the controller's events and starts the backend last. Creating the services
 * also migrates the saved files. Until then the pointer to them is null and the game's questions
 * are answered with false or nothing, while the accessors at the end need an enabled module.
 */
#include "modules/tournaments/TournamentsController.h"

#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/event/TournamentsStatsEventsController.h"
#include "modules/tournaments/migration/LegacyRecords.h"
#include "modules/tournaments/migration/Migrations.h"
#include "modules/tournaments/ui/TournamentsDeepLinkController.h"
#include "modules/tournaments/ui/TournamentsUiWidgetsProvider.h"
#include "platform/config/IConfigController.h"

namespace quillora::tournaments {

engine::Ref<TournamentsController> TournamentsController::_Instance;

void TournamentsInitializationData::Validate() const {
    // Throws at the first empty reference, so the order of the calls decides which name is
    // reported: if both the UI adapter and Zendesk are missing, the message is "uiAdapter".
    const auto require = [](const auto& service, const char* name) {
        if (!service) throw std::invalid_argument(name);
    };
    require(AppStateSender, "appStateSender");
    require(UiAdapter, "uiAdapter");
    require(AbController, "abController");
    require(SoundsAdapter, "soundsAdapter");
    require(DataProvider, "dataProvider");
    require(LocalStorage, "localStorage");
    require(RequestsProvider, "requestsProvider");
    require(ResourcesProvider, "resourcesProvider");
    require(AwardsManager, "awardsManager");
    require(AppController, "appController");
    require(ConfigController, "configController");
    require(Zendesk, "zendesk");
}

// The local setting is passed on as the default, 1 or 0. Only an answer of exactly 1 enables the
// module; 2 would leave it off.
bool TournamentsSettings::GetTournamentsEnabled(const platform::IConfigController& config) const {
    return config.GetConfigValue("tournaments_enabled", IsTournamentsEnabled ? 1 : 0) == 1;
}

/// In the order in which they are made; each uses only those above it.
struct TournamentsController::Services {
    // Members are initialised in the order of their declarations below, not of this list, so the
    // two have to be changed together. Stats has no entry here, but is declared early enough to
    // exist when Events receives it. The award callback may keep its reference to the controller,
    // which owns this struct and outlives it.
    Services(TournamentsController& controller, TournamentsInitializationData initializationData,
             engine::Ref<TournamentsSettings> settings)
        : Data(std::move(initializationData)),
          Files(*Data.LocalStorage),
          PersistentData(MigrateFiles(*Data.DataProvider, Files)),
          AppInfo(std::move(settings), Data),
          Avatars(Data.PlayerAvatarController),
          Awards(*Data.AwardsManager, Avatars,
                 [&controller](const awards::AwardEvent& award) { controller.ApplyReward.raise(award); }),
          Backend(AppInfo, Data, Clock, Files, PersistentData),
          Events(AppInfo, Data, Clock, Files, Backend, Awards, Stats, LegacyProgress(Data.LegacyProgressGetter)),
          Localization(Clock, Events.ResourcesLoader()),
          Ui(AppInfo, Data, Files, Events, Backend),
          Widgets(AppInfo, Data, Events, Ui, Localization),
          DeepLinks(Ui) {}

    // Called from the initialiser of PersistentData, so the services made after it find the files
    // already migrated.
    static FilePtr<CommonPersistentData> MigrateFiles(data_management::IDataProvider& dataProvider,
                                                      const TournamentsFiles& files) {
        // Has to run before the persistent data is opened, which the next migration then works on.
        TournamentsMigrateToLocalStorageCommand(dataProvider, files).Execute();
        auto persistentData = files.PersistentData();
        TournamentsMigrateTo21Command(files, *persistentData).Execute();
        // Recorded only after both migrations have returned; an exception from either one leaves
        // this version unwritten.
        persistentData->Data().ModuleVersion = Module.Version;
        persistentData->Write();
        return persistentData;
    }
    static GetEventProgressData LegacyProgress(const GetLegacyProgress& getter) {
        // Passes on an absent getter as an empty function, which can be tested for. A wrapper
        // around it would look usable and throw when called.
        if (!getter) return nullptr;
        // The getter is captured by copy because the wrapper outlives this call. No progress for
        // an id stays no progress.
        return [getter](const std::string& uuid) -> std::optional<TournamentsEventProgressData> {
            const auto progress = getter(uuid);
            return progress ? std::optional(progress->ToTournamentsEventProgressData(uuid)) : std::nullopt;
        };
    }

    // Comes first because the other services are built from it, and is therefore destroyed last.
    const TournamentsInitializationData Data;
    const TournamentsFiles Files;
    const FilePtr<CommonPersistentData> PersistentData;
    tournaments::AppInfoProvider AppInfo;
    modules::TimeStampController Clock;
    TournamentsStatsEventsController Stats;
    TournamentsAvatarController Avatars;
    TournamentsAwardsController Awards;
    TournamentsBackendController Backend;
    TournamentsEventController Events;
    TournamentsLocalizationController Localization;
    TournamentsUiController Ui;
    TournamentsUiWidgetsProvider Widgets;
    TournamentsDeepLinkController DeepLinks;
};

TournamentsController::TournamentsController() {
    // Set before Initialize, so Instance() can return a controller that isn't enabled yet.
    _Instance = this;
}

// Defined here, where Services is a complete type, because the unique_ptr needs that to delete it.
TournamentsController::~TournamentsController() = default;

void TournamentsController::Initialize(TournamentsInitializationData data, engine::Ref<TournamentsSettings> settings) {
    // A second call on an enabled module changes nothing, and its data is dropped.
    if (IsEnabled() || !settings->GetTournamentsEnabled(*data.ConfigController)) return;
    // Comes after the check above, so a game with tournaments switched off isn't asked for a full
    // set of services.
    data.Validate();
    // The pointer is set only when the constructor has finished. If that throws, the module stays
    // disabled; while it runs, the accessors can't be used.
    _services = std::make_unique<Services>(*this, std::move(data), std::move(settings));
    Services& services = *_services;
    // Comes before Events, which holds Stats, so that both callbacks are in place when Events
    // starts.
    services.Stats.Initialize([this](const std::string& id) { OnBecameTournamentParticipant.raise(id); },
                              [this](const std::string& id, int rank) { OnTournamentFinished.raise(id, rank); });
    services.Events.Initialize(
        {.OnTournamentUpdated =
             [this] {
                 // Between two tournaments there are no avatars to fetch, but the update is still
                 // raised.
                 if (const TournamentEvent* tournament = CurrentTournament())
                     AvatarController().CacheAvatars(*tournament);
                 TournamentUpdated.raise();
             },
         .OnUserChanged = [this] { UserChanged.raise(); },
         .OnBannerShown = [this] { UiController().OnBannerShown(); },
         .OnCalibrated = [this] { UiController().RequestShowPopUp(PopUpType::CalibrationPassed); },
         .OnFinished = [this](bool isForced) { UiController().ProceedEventFinish(isForced); }});
    // Started last, when the callbacks for its results are connected.
    services.Backend.Initialize();
}

// The check has to come first, as EventController() dereferences the services.
TournamentEvent* TournamentsController::CurrentTournament() const {
    return IsEnabled() ? EventController().CurrentTournament() : nullptr;
}

bool TournamentsController::HasActiveAndVisibleTournament() const {
    return IsEnabled() && EventController().HasActiveAndVisibleTournament();
}

bool TournamentsController::TryShowPendingPopUp(std::function<void()> onClosed) {
    return IsEnabled() && UiController().TryShowPendingPopUp(std::move(onClosed));
}

// None means either a disabled module or no widget for this mode; the caller can't tell which.
std::optional<widgets::NimboWidgetDataPair> TournamentsController::GetWinScreenWidget(int gameMode) const {
    return IsEnabled() ? _services->Widgets.GetWinScreenWidget(gameMode) : std::nullopt;
}

bool TournamentsController::OpenTournamentsScreenFromDeeplink(const std::string& deeplink) {
    return IsEnabled() && _services->DeepLinks.OpenTournamentsScreenFromDeeplink(deeplink);
}

// Static because it works on the given storage alone and needs no services.
void TournamentsController::MigrateToTournamentsModule(const HostMigrationData& migrationData,
                                                       const storage::LocalStorage& storage) {
    MigrateToTournamentModuleCommand::Execute(migrationData, storage);
}

// This and the accessors below dereference the services unchecked, so IsEnabled() must be true.
// Their references stay valid as long as the controller, because the services are never replaced
// once made.
const TournamentsInitializationData& TournamentsController::Data() const {
    return _services->Data;
}
const AppInfoProvider& TournamentsController::AppInfoProvider() const {
    return _services->AppInfo;
}
TournamentsUiController& TournamentsController::UiController() const {
    return _services->Ui;
}
TournamentsEventController& TournamentsController::EventController() const {
    return _services->Events;
}
TournamentsBackendController& TournamentsController::BackendController() const {
    return _services->Backend;
}
TournamentsAwardsController& TournamentsController::AwardsController() const {
    return _services->Awards;
}
TournamentsAvatarController& TournamentsController::AvatarController() const {
    return _services->Avatars;
}
TournamentsLocalizationController& TournamentsController::LocalizationController() const {
    return _services->Localization;
}
modules::TimeStampController& TournamentsController::TimeStampController() const {
    return _services->Clock;
}

}  // namespace quillora::tournaments
