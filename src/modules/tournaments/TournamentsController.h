#pragma once

#include "modules/awards/LegacyAwards.h"
#include "modules/tournaments/TournamentsInitializationData.h"
#include "modules/tournaments/TournamentsSettings.h"
#include "ui/framework/transitions/IWindowTransition.h"

namespace quillora::modules {
class TimeStampController;
}

namespace quillora::tournaments {

class AppInfoProvider;
class TournamentEvent;
class TournamentsAvatarController;
class TournamentsAwardsController;
class TournamentsBackendController;
class TournamentsEventController;
class TournamentsLocalizationController;
class TournamentsUiController;
struct HostMigrationData;

/// The tournaments: what the game asks, and the way of the module's windows to everything else. Before it is
/// initialised there is no tournament.
class TournamentsController : public engine::Tracked {
public:
    TournamentsController();
    ~TournamentsController() override;
    /// The one that was made last; none before.
    static engine::Ref<TournamentsController> Instance() { return _Instance; }

    /// Once, and only if the remote configuration has tournaments.
    void Initialize(TournamentsInitializationData data, engine::Ref<TournamentsSettings> settings);
    bool IsEnabled() const { return _services != nullptr; }

    /// None between two tournaments.
    TournamentEvent* CurrentTournament() const;
    /// One that is running and shown.
    bool HasActiveAndVisibleTournament() const;
    /// A popup that the module has asked the game for. `onClosed` is called only when this has answered true.
    bool TryShowPendingPopUp(std::function<void()> onClosed);
    std::optional<widgets::NimboWidgetDataPair> GetWinScreenWidget(int gameMode) const;
    bool OpenTournamentsScreenFromDeeplink(const std::string& deeplink);
    /// For a game that has run tournaments of its own, before the first `Initialize`.
    static void MigrateToTournamentsModule(const HostMigrationData& migrationData,
                                           const storage::LocalStorage& storage);

    /// The current tournament is another, or shows something else.
    engine::Event<> TournamentUpdated;
    /// Another user plays now.
    engine::Event<> UserChanged;
    engine::Event<const awards::AwardEvent&> ApplyReward;
    /// With the id of the tournament, once for each.
    engine::Event<const std::string&> OnBecameTournamentParticipant;
    /// With the player's rank, from 0, on the first leaderboard.
    engine::Event<const std::string&, int> OnTournamentFinished;

    // For the module's windows, once it is enabled.
    const TournamentsInitializationData& Data() const;
    const tournaments::AppInfoProvider& AppInfoProvider() const;
    TournamentsUiController& UiController() const;
    TournamentsEventController& EventController() const;
    TournamentsBackendController& BackendController() const;
    TournamentsAwardsController& AwardsController() const;
    TournamentsAvatarController& AvatarController() const;
    TournamentsLocalizationController& LocalizationController() const;
    modules::TimeStampController& TimeStampController() const;

private:
    struct Services;

    static engine::Ref<TournamentsController> _Instance;
    std::unique_ptr<Services> _services;

    REFLECT(TournamentsController, (engine::Tracked))
};

}  // namespace quillora::tournaments
