#pragma once

#include "engine/motion/Routine.h"
#include "modules/tournaments/backend/TournamentsBackendController.h"
#include "modules/tournaments/content/TournamentsResourceLoader.h"
#include "modules/tournaments/event/TournamentsAwardsController.h"

namespace quillora::tournaments {

/// Makes the service's answers into the current tournament, and leads it from its start to its last popup.
class TournamentsEventController : public engine::Tracked {
public:
    struct Callbacks {
        std::function<void()> OnTournamentUpdated, OnUserChanged;
        /// The first time that a tournament's banner is shown.
        std::function<void()> OnBannerShown;
        /// The player has passed the calibration.
        std::function<void()> OnCalibrated;
        /// The final result is there, and the player is to hear of it. `isForced`: at once.
        std::function<void(bool isForced)> OnFinished;
    };

    TournamentsEventController(const AppInfoProvider& app, const TournamentsInitializationData& data,
                               modules::TimeStampController& clock, const TournamentsFiles& files,
                               TournamentsBackendController& backend, TournamentsAwardsController& awards,
                               TournamentsStatsEventsController& stats, GetEventProgressData legacyProgress);
    ~TournamentsEventController() override;
    void Initialize(Callbacks callbacks);

    /// None between two tournaments, and until its content has been downloaded.
    TournamentEvent* CurrentTournament() const { return _current.get(); }
    /// One that is shown.
    bool HasTournament() const { return _current && !_current->Silent(); }
    bool HasActiveAndVisibleTournament() const {
        return HasTournament() && _current->State() == TournamentState::Active;
    }
    TournamentsResourceLoader& ResourcesLoader() { return _resources; }

    /// The menu banner shows the tournament. Until it is gone, what it shows stays loaded after the end.
    void SetBannerActive(bool isActive) { _isBannerActive = isActive; }
    /// Makes way for the next tournament.
    void UnloadResources();

    /// A popup that tells of the end is open: the prizes are the player's, and the result doesn't come again.
    void OnEventEndedPopUpShown();
    /// The last popup is closed.
    void OnFinishPopUpClosed() { FinishEventAndClearFinishData(); }
    void FinishEventAndClearFinishData();

    /// For the loading screen, which takes the next answer in its place.
    void SubscribeBackend(bool isSubscribed);
    void OnResponseUpdated(const TournamentsResponseData& response);

private:
    void OnUserLogIn();
    void OnUserLogOut();
    void CreateTournament();
    void ClearCurrentTournament();
    void Refresh(const TournamentsResponseData& response);
    void Download(const TournamentsResponseData& response, std::function<void()> onSuccess);
    bool HasContent(const TournamentsResponseData& response, bool alsoBeforeStart);
    void OnResult(const TournamentsResponseTournamentData& result);
    engine::Routine FollowClock();

    const AppInfoProvider& _app;
    const TournamentsInitializationData& _data;
    modules::TimeStampController& _clock;
    const TournamentsFiles& _files;
    TournamentsBackendController& _backend;
    TournamentsAwardsController& _awards;
    TournamentsStatsEventsController& _stats;
    const GetEventProgressData _legacyProgress;
    Callbacks _callbacks;

    TournamentsResourceLoader _resources;
    std::shared_ptr<TournamentEvent> _current;
    TournamentsResponseData _lastResponse;  ///< while the content of its tournament is downloaded
    bool _isBannerActive = false;
    engine::Subscriptions _whileLoggedIn, _answers;
    engine::RoutineHandle _stateChange;

    REFLECT(TournamentsEventController, (engine::Tracked))
};

}  // namespace quillora::tournaments
