#pragma once

#include "engine/motion/Routine.h"
#include "modules/tournaments/backend/KnownTournaments.h"
#include "modules/tournaments/backend/TournamentsRequestManager.h"

namespace quillora::platform {
enum class NimboAppState;
enum class NimboSessionState;
}  // namespace quillora::platform

namespace quillora::tournaments {

/// The module's way to the tournaments service: logs the application's user in and out, sends the scores, asks for news
/// when the service wants it, and tells of them.
class TournamentsBackendController : public engine::Tracked {
public:
    TournamentsBackendController(const AppInfoProvider& app, const TournamentsInitializationData& data,
                                 modules::TimeStampController& clock, const TournamentsFiles& files,
                                 FilePtr<CommonPersistentData> persistentData);
    ~TournamentsBackendController() override;

    /// Logs the user in, now and with each session.
    void Initialize();

    /// False when nothing is on its way then, as without a user.
    bool TrySendRequestToServer(RequestReason reason);
    bool HasActiveRequest() const { return _manager && _manager->HasActiveRequest(); }
    /// The same; the callback comes once, with whether there is fresh data.
    void RequestTournamentInfo(RequestReason reason, std::function<void(bool)> callback);
    /// The tournament of this answer can be shown: time to think of the next request.
    void OnTournamentAssetsLoaded(const TournamentsResponseData& response);
    /// The player has seen the result.
    void ClearTournamentFinishData() { _known.ClearFinish(); }
    /// As if the service had told this.
    void ProceedResponse(const TournamentsResponseData& response) { OnResponseUpdated.raise(response); }
    /// As if there were no tournament.
    void FinishCurrentTournament() { ProceedResponse({.IsUpdatedFromServer = true}); }
    /// Tells again what is known.
    void PrepareNextTournament() { ProceedResponse(_known.Data()); }

    engine::Event<const TournamentsResponseData&> OnResponseUpdated;
    engine::Event<> OnTournamentSingleUpdatedFailed;
    engine::Event<const std::string&> OnUserLogIn;
    engine::Event<> OnUserLogOut;

private:
    void OnAuth(const std::string& token);
    void UserLogIn(const std::string& token);
    void UserSession(const std::string& token);
    void UserLogOut();
    void CreateManager(const std::string& token);
    void SendSavedGameResultsForPreviousUsers(const std::string& current);
    /// What was won before the service's time was known missed the request whose answer has told it. The next one may
    /// come after the tournament's end.
    void SendGamesLeftBehind();
    bool OnAnswer(TournamentsResponseData answer);
    void FinishMigration();
    void ScheduleNextSingleRequest(const TournamentsResponseData& response);
    engine::Routine AskAfter(std::int64_t seconds);
    void OnSessionStateChanged(platform::NimboSessionState state);
    void OnAppStateChanged(platform::NimboAppState state);

    const AppInfoProvider& _app;
    const TournamentsInitializationData& _data;
    modules::TimeStampController& _clock;
    const TournamentsFiles& _files;
    const FilePtr<CommonPersistentData> _persistentData;
    const FilePtr<UserTokenData> _userToken;
    const FilePtr<LastRequestData> _lastRequest;
    const FilePtr<TournamentInfoData> _tournamentToMigrate;  ///< that an older version has left
    KnownTournaments _known;
    BackendControllerBase _backend;
    SavedGamesProvider _games;
    std::unique_ptr<TournamentsRequestManager> _manager;  ///< none while nobody is logged in
    std::int64_t _secondsToNextRequest = 0;
    bool _isTellingUpgrade = false;
    engine::RoutineHandle _nextRequest;

    REFLECT(TournamentsBackendController, (engine::Tracked))
};

}  // namespace quillora::tournaments
