/*
 * Connects login, sessions, finished levels and timers to requests for the tournament. OnAuth
 * picks the course: the same user goes on in UserSession, another means UserLogOut and then
 * UserLogIn. TrySendRequestToServer needs a manager, which is made for one user's token; its
 * answers pass through OnAnswer into the known data and on to the listeners of OnResponseUpdated.
 * The seconds from the headers or a retry are kept in _secondsToNextRequest until
 * ScheduleNextSingleRequest starts the timer.
 */
#include "modules/tournaments/backend/TournamentsBackendController.h"

#include "core/time/Updaters.h"
#include "engine/app/Application.h"
#include "engine/base/WhileAlive.h"
#include "platform/app/INimboAppController.h"

namespace quillora::tournaments {

using enum RequestReason;

TournamentsBackendController::TournamentsBackendController(const AppInfoProvider& app,
                                                           const TournamentsInitializationData& data,
                                                           modules::TimeStampController& clock,
                                                           const TournamentsFiles& files,
                                                           FilePtr<CommonPersistentData> persistentData)
    : _app(app),
      _data(data),
      _clock(clock),
      _files(files),
      _persistentData(std::move(persistentData)),
      _userToken(files.UserToken()),
      _lastRequest(files.LastRequest()),
      _tournamentToMigrate(files.TournamentInfo()),
      _known(files),
      _backend(app, *data.RequestsProvider, clock),
      _games(files, clock) {
    _backend.OnNextUpdateReceived.subscribe(this, [this](std::int64_t seconds) { _secondsToNextRequest = seconds; });
    _clock.OnTimestamp.subscribe(this, [this] { _games.TryApplyServerTimestamp(); });
    // From now on, so that a score is kept also while nobody is logged in.
    data.AppStateSender->OnLevelCompleted.subscribe(this, [this](int score) {
        // The score is stored before the request is tried, so that it survives a failed one and
        // can be sent later.
        _games.SavePassedLevel(score, _userToken->Data().Value);
        TrySendRequestToServer(game);
    });
}

TournamentsBackendController::~TournamentsBackendController() {
    _nextRequest.stop();
}

void TournamentsBackendController::Initialize() {
    OnAuth(_app.Quid());
    _data.AppController->SessionStateChanged().subscribe(this, &TournamentsBackendController::OnSessionStateChanged);
    _data.AppController->AppStateChanged().subscribe(this, &TournamentsBackendController::OnAppStateChanged);
}

void TournamentsBackendController::OnSessionStateChanged(platform::NimboSessionState state) {
    if (state != platform::NimboSessionState::started) return;
    _clock.ResetTimeStamp();
    OnAuth(_app.Quid());
}

void TournamentsBackendController::OnAppStateChanged(platform::NimboAppState state) {
    if (state != platform::NimboAppState::foreground) return;
    _clock.ResetTimeStamp();
    // An active request will bring the time with its own answer, so the extra one is sent only
    // without it.
    if (_manager && !_manager->HasActiveRequest()) _backend.RequestTime({.AuthToken = _manager->Token()});
}

void TournamentsBackendController::OnAuth(const std::string& token) {
    const std::string stored = _userToken->Data().Value;
    if (!token.empty()) {
        // Scores without a token have to be adopted first. Otherwise the next call would group
        // them under an empty token and send them for no user.
        _games.OverrideEmptyTokensForSavedGameResults(token);
        SendSavedGameResultsForPreviousUsers(token);
        if (stored == token) return UserSession(token);
    }
    if (!stored.empty()) UserLogOut();
    if (!token.empty()) UserLogIn(token);
}

void TournamentsBackendController::CreateManager(const std::string& token) {
    _manager =
        std::make_unique<TournamentsRequestManager>(token, _backend, _games, _lastRequest, *_data.AppStateSender);
    _manager->OnAnswer = [this](TournamentsResponseData answer) { return OnAnswer(std::move(answer)); };
    _manager->OnResponseFail.subscribe(this, [this] { OnTournamentSingleUpdatedFailed.raise(); });
    _manager->OnResponseRetry.subscribe(this, [this](std::optional<core::TimeSpan> wait) {
        if (wait) _secondsToNextRequest = static_cast<std::int64_t>(wait->TotalSeconds());
        ScheduleNextSingleRequest(_known.Data());
    });
    _userToken->Data().Value = token;
    _userToken->WriteAsync();
    OnUserLogIn.raise(token);
}

void TournamentsBackendController::UserLogIn(const std::string& token) {
    CreateManager(token);
    _manager->SendRequestToServer(session);
}

void TournamentsBackendController::UserSession(const std::string& token) {
    if (!_manager) CreateManager(token);
    std::string uuid = _known.Data().GetLastTournamentUuid();
    if (uuid.empty()) uuid = _tournamentToMigrate->Data().Id;
    // The upgrade is told only for a tournament with an id. OnAnswer clears ShouldUpgradeEvent
    // once a valid answer comes, so until then a later session can tell it again.
    if (_persistentData->Data().ShouldUpgradeEvent && !uuid.empty() && !_manager->HasActiveRequest()) {
        _isTellingUpgrade = true;
        return _manager->SendRequestToServer(upgrade, uuid);
    }
    // Marked as old, the data makes OnTournamentAssetsLoaded ask the service; this path itself
    // sends nothing.
    _known.MarkAsOld();
    OnResponseUpdated.raise(_known.Data());
}

void TournamentsBackendController::UserLogOut() {
    FinishMigration();
    _nextRequest.stop();
    _manager.reset();
    // The id has to be read before the known data is deleted, because only progress of that very
    // tournament is removed. The saved scores stay: they carry their user's token and can still be
    // sent.
    const std::string uuid = _known.Data().GetLastTournamentUuid();
    const auto progress = TournamentsEventProgressDataWrapper::Create(_files.Storage);
    if (!uuid.empty() && progress->Data().TournamentId == uuid) progress->Delete();
    _userToken->Delete();
    _known.Delete();
    _lastRequest->Delete();
    OnUserLogOut.raise();
}

void TournamentsBackendController::SendSavedGameResultsForPreviousUsers(const std::string& current) {
    for (const auto& [token, games] : _games.GetGameResultsToSendPerUser()) {
        if (token == current) continue;
        TournamentsRequestData data;
        for (const auto& game : games) data.Games.push_back(game.Result.GameInfo);
        // Request may call back before it returns. Marked afterwards, such scores would stay
        // pending and not be sent again in this run.
        _games.AppToPending(games);
        // The loop variable is out of scope, so game is the request reason here.
        _backend.Request({.AuthToken = token, .Reason = game}, data,
                         engine::whileAlive(this, [this, games](const net::WebRequestResponse& response) {
                             // A success alone isn't enough: the body must read as an answer, or
                             // the scores stay queued.
                             const bool haveArrived = response.Success && KnownTournaments::Read(response.Bytes);
                             _games.RemoveFromPending(games, haveArrived);
                         }));
    }
}

void TournamentsBackendController::SendGamesLeftBehind() {
    const std::string token = _userToken->Data().Value;
    SendSavedGameResultsForPreviousUsers(token);
    // Scores on their way aren't listed, so another request is tried only if some are left that
    // none carries yet.
    if (_games.GetGameResultsToSendPerUser().contains(token)) TrySendRequestToServer(game);
}

bool TournamentsBackendController::OnAnswer(TournamentsResponseData answer) {
    // This has to precede IsValid, which would refuse a next tournament without a result for the
    // known one. A refused answer leaves the migration and the upgrade flag untouched.
    _known.CallOffForgotten(answer, _clock.ServerTimeStamp());
    if (!_known.IsValid(answer)) return false;
    FinishMigration();
    if (std::exchange(_isTellingUpgrade, false)) {
        _persistentData->Data().ShouldUpgradeEvent = false;
        _persistentData->Write();
    }
    if (_known.Merge(std::move(answer))) OnResponseUpdated.raise(_known.Data());
    SendGamesLeftBehind();
    return true;
}

void TournamentsBackendController::FinishMigration() {
    if (!_tournamentToMigrate->Data().Id.empty()) _tournamentToMigrate->Delete();
}

bool TournamentsBackendController::TrySendRequestToServer(RequestReason reason) {
    if (!_manager) return false;
    // Without the state that it wants back, the service tells the result only of a tournament that is named.
    const std::string known = _known.Data().GetLastTournamentUuid();
    if (!known.empty() && _lastRequest->Data().ServerState.empty()) reason = click;
    _manager->SendRequestToServer(reason, reason == click ? known : "");
    // True tells that a request is on its way, not that this call began it.
    return _manager->HasActiveRequest();
}

void TournamentsBackendController::RequestTournamentInfo(RequestReason reason, std::function<void(bool)> callback) {
    struct Waiting {
        std::function<void(bool)> callback;
        engine::Subscriptions answers;

        void End(bool isFresh) {
            answers.end();
            if (const auto call = std::exchange(callback, nullptr)) call(isFresh);
        }
    };
    const auto waiting = std::make_shared<Waiting>();
    waiting->callback = std::move(callback);
    // Subscribed before the request, so that an answer during the call isn't lost. End drops both
    // subscriptions and empties the callback, so a second End does nothing and the callback runs
    // at most once.
    waiting->answers = {OnResponseUpdated.subscribe([waiting](const auto&) { waiting->End(true); }),
                        OnTournamentSingleUpdatedFailed.subscribe([waiting] { waiting->End(false); })};
    if (!TrySendRequestToServer(reason)) waiting->End(false);
}

void TournamentsBackendController::OnTournamentAssetsLoaded(const TournamentsResponseData& response) {
    const auto* tournament = response.GetActualTournamentResponse();
    if (!tournament || !tournament->IsValid()) return;
    ScheduleNextSingleRequest(response);
    // Data fresh from the service needs only the timer; old data is also asked about at once.
    if (!response.IsUpdatedFromServer) TrySendRequestToServer(session);
}

void TournamentsBackendController::ScheduleNextSingleRequest(const TournamentsResponseData& response) {
    _nextRequest.stop();
    // An update moment that has passed gives 0 seconds, and then no timer is started.
    if (response.IsFinished() || !response.Tournament() || _secondsToNextRequest < 1) return;
    _nextRequest = core::CoroutineManager::Instance()->StartCor(AskAfter(_secondsToNextRequest));
}

engine::Routine TournamentsBackendController::AskAfter(std::int64_t seconds) {
    // By whichever clock is first: the one stands still in a pause, the other may be set back.
    const engine::Clock& machine = engine::app().clock();
    // For 600 seconds with the machine at 100 and the service at 5000, the wait ends at 700 or
    // 5600, whichever is reached first.
    const double due = machine.realTime() + static_cast<double>(seconds);
    const std::int64_t moment = _clock.ServerTimeStamp() + seconds;
    co_await engine::until([&] { return machine.realTime() >= due || _clock.ServerTimeStamp() >= moment; });
    TrySendRequestToServer(empty);
}

}  // namespace quillora::tournaments
