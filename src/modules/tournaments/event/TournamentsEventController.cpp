/*
 * Runs the life of the current tournament, from the service's answer to the closing of its last
 * popup. An answer first has its resources downloaded, then `CreateTournament` builds the event
 * and `Refresh` feeds it this and later answers, while `FollowClock` changes its state at the
 * start and the finish. A final result goes through `OnResult`, which either ends the tournament
 * quietly or has the finish popups shown. `_lastResponse` holds the answer that waits for a
 * download. Callbacks may end the tournament midway, so methods keep their own reference and
 * compare it with `_current` before going on.
 */
#include "modules/tournaments/event/TournamentsEventController.h"

#include "core/time/Updaters.h"

namespace quillora::tournaments {

TournamentsEventController::TournamentsEventController(
    const AppInfoProvider& app, const TournamentsInitializationData& data, modules::TimeStampController& clock,
    const TournamentsFiles& files, TournamentsBackendController& backend, TournamentsAwardsController& awards,
    TournamentsStatsEventsController& stats, GetEventProgressData legacyProgress)
    : _app(app),
      _data(data),
      _clock(clock),
      _files(files),
      _backend(backend),
      _awards(awards),
      _stats(stats),
      _legacyProgress(std::move(legacyProgress)),
      _resources(*data.ResourcesProvider, files, app.AppVersion(), data.BannerType) {}

// The routine uses this object's members, so it must not outlive it.
TournamentsEventController::~TournamentsEventController() {
    _stateChange.stop();
}

void TournamentsEventController::Initialize(Callbacks callbacks) {
    _callbacks = std::move(callbacks);
    _backend.OnUserLogIn.subscribe(this, [this](const std::string&) { OnUserLogIn(); });
    _backend.OnUserLogOut.subscribe(this, &TournamentsEventController::OnUserLogOut);
}

// The old subscription ends first, so subscribing twice doesn't bring each answer twice.
void TournamentsEventController::SubscribeBackend(bool isSubscribed) {
    _answers.end();
    if (isSubscribed)
        _answers = {_backend.OnResponseUpdated.subscribe(this, &TournamentsEventController::OnResponseUpdated)};
}

void TournamentsEventController::OnUserLogIn() {
    SubscribeBackend(true);
    _whileLoggedIn = {_clock.OnTimestamp.subscribe(this,
                                                   [this] {
                                                       if (_current) _current->TryCalculateState();
                                                   }),
                      _data.AppStateSender->OnLevelCompleted.subscribe(this, [this](int score) {
                          if (_current) _current->AddPendingScore(score);
                      })};
}

// Emptying `_lastResponse` leaves a download that ends after the logout nothing to create a
// tournament from. The resources go last, after the listeners have heard that the tournament and
// the user are gone.
void TournamentsEventController::OnUserLogOut() {
    ClearCurrentTournament();
    _lastResponse = {};
    _answers.end();
    _whileLoggedIn.end();
    _callbacks.OnUserChanged();
    _resources.ClearAllData();
}

// This also deletes the saved progress, so it is for a tournament that is over or no longer
// wanted, not for a pause. Listeners are told last, when `_current` is already empty, and also if
// there was none.
void TournamentsEventController::ClearCurrentTournament() {
    _stateChange.stop();
    if (_current) _current->Data().DeleteProgress();
    _current.reset();
    _callbacks.OnTournamentUpdated();
}

void TournamentsEventController::OnResponseUpdated(const TournamentsResponseData& updated) {
    const TournamentsResponseData response = updated;  // what is known may change on the way
    // While the last popups are open they still read this tournament, so every answer is dropped,
    // even one that would end it.
    if (_current && _current->SkipTournamentUpdate) return;
    if (response.IsForceKill()) return FinishEventAndClearFinishData();
    const auto* tournament = response.GetActualTournamentResponse();
    if (!tournament || !tournament->Info()) {
        ClearCurrentTournament();
        // An answer that didn't come from the server may be out of date, so the server is asked.
        // Its own answer asks for nothing more, which keeps this from going round in circles.
        if (!response.IsUpdatedFromServer) _backend.TrySendRequestToServer(RequestReason::session);
        return;
    }
    if (_current) return Refresh(response);
    // A newer answer that comes during the download replaces this one, and the tournament is made
    // from the newest. The first download to end takes the answer, and a later one finds nothing
    // left to do.
    _lastResponse = response;
    Download(response, [this] { CreateTournament(); });
}

void TournamentsEventController::Download(const TournamentsResponseData& response, std::function<void()> onSuccess) {
    const TournamentsResponseTournamentInfoData& info = *response.GetActualTournamentResponse()->Info();
    _resources.DownloadTournamentResources(info.Qgas.empty() ? _app.DefaultBundleDataName() : info.Qgas, info.Name,
                                           std::move(onSuccess));
}

void TournamentsEventController::CreateTournament() {
    const TournamentsResponseData response = std::exchange(_lastResponse, {});
    const auto* tournament = response.GetActualTournamentResponse();
    if (!tournament || _current) return;
    _current = std::make_shared<TournamentEvent>(*tournament, _clock, *_data.LocalStorage, _legacyProgress, _stats);
    _current->OnTournamentUpdated.subscribe(this, [this] { _callbacks.OnTournamentUpdated(); });
    _current->FirstBannerShown.subscribe(this, [this] { _callbacks.OnBannerShown(); });
    // The first refresh comes after the subscriptions, so its news already reaches the listeners.
    Refresh(response);
}

// Needs a current tournament and an answer that names one. An answer about another tournament is
// ignored until the current one has ended. Content is checked before anything is applied, so
// without it the event keeps its old data.
void TournamentsEventController::Refresh(const TournamentsResponseData& response) {
    const auto current = _current;  // whoever hears of the news may end it
    const auto& tournament = *response.GetActualTournamentResponse();
    if (tournament.Uuid != current->Id()) return;
    if (!HasContent(response, !response.IsFinished())) return;
    if (response.IsFinished()) return OnResult(tournament);

    current->UpdateWithResponse(tournament, response.IsUpdatedFromServer);
    if (_current != current) return;
    // A wait that has already begun keeps its target time, so the routine is started afresh to
    // read the dates again.
    _stateChange.stop();
    _stateChange = core::CoroutineManager::Instance()->StartCor(FollowClock());
    if (current->IsCalibrated() && current->Data().NeedShowCalibration()) _callbacks.OnCalibrated();
    _awards.TryLoadTrophyAssets(*current);
    _backend.OnTournamentAssetsLoaded(response);
}

// With `alsoBeforeStart`, missing content is accepted until the start: with a start at 1000 and
// the clock at 900, the answer is true and the state is unlocked. A final result passes false and
// needs the content at any time. When it is needed but can't be had, the state is locked, the
// answer is false and the caller has to stop.
bool TournamentsEventController::HasContent(const TournamentsResponseData& response, bool alsoBeforeStart) {
    const bool isNeeded = !alsoBeforeStart || _clock.ServerTimeStamp() >= _current->StartDate();
    // Read before loading is tried, to tell bytes that won't load from bytes that haven't come.
    // Only the latter start a download; downloading bad content again right here could repeat
    // without end.
    const bool hadBytes = _resources.HasBytes();
    const bool isThere = !isNeeded || _resources.CurrentBundleData() || _resources.LoadBundleData(_current->Name());
    _current->LockState(!isThere);
    if (isThere) return true;
    if (hadBytes) {
        // Bad content. The next answer is the time to fetch it again.
        _backend.OnTournamentAssetsLoaded(response);
    } else {
        _lastResponse = response;
        Download(response, [this] {
            if (_current) Refresh(std::exchange(_lastResponse, {}));
        });
    }
    return false;
}

// With a start at 1000 and a finish at 2000, a routine begun at 900 waits for 1001, updates the
// state, waits for 2000, updates it again and ends. At exactly 1000 it still waits for 1001. It
// also ends once another tournament, or none, is current.
engine::Routine TournamentsEventController::FollowClock() {
    const auto followed = _current;
    while (_current == followed && _clock.ServerTimeStamp() < followed->FinishDate()) {
        // The start itself still belongs to the time before.
        const bool hasStarted = _clock.ServerTimeStamp() > followed->StartDate();
        const std::int64_t next = hasStarted ? followed->FinishDate() : followed->StartDate() + 1;
        co_await engine::until([&] { return _clock.ServerTimeStamp() >= next; });
        // The lock comes before the calculation, so a tournament without content doesn't move on
        // to its next state. `HasContent` decides on the lock again with a later answer.
        if (!_resources.CurrentBundleData() && !_resources.LoadBundleData(followed->Name())) followed->LockState(true);
        followed->TryCalculateState();
    }
}

void TournamentsEventController::OnResult(const TournamentsResponseTournamentData& result) {
    const auto current = _current;
    _stateChange.stop();
    current->UpdateWithResponse_Finished(result);
    if (_current != current) return;
    // A score of 0 still counts as taking part if the player has opened the leaderboards. With no
    // prize, score, visit or forced popup, the tournament ends without a word.
    const bool tookPart = current->HasAchievements() || current->HasPoints() || current->Data().VisitedLeaderboards() ||
                          current->ForceShowFinishPopUp;
    if (current->Silent() || !current->IsCalibrated() || !tookPart) return FinishEventAndClearFinishData();
    _callbacks.OnFinished(current->ForceShowFinishPopUp);
}

// The mark is saved with the progress, so showing the popup again, even after a restart, doesn't
// hand out the prizes twice. `SkipTournamentUpdate` is set before the backend drops its result, so
// that no answer can replace the tournament under the open popup.
void TournamentsEventController::OnEventEndedPopUpShown() {
    if (!_current) return;
    if (!_current->Data().AchievementsApplied()) {
        _awards.ApplyAchievements(_current->Achievements());
        _awards.ApplyAchievedAvatars(_current->AchievedAvatars());
        _current->Data().SetAchievementsApplied();
    }
    _current->SkipTournamentUpdate = true;
    _backend.ClearTournamentFinishData();
}

void TournamentsEventController::FinishEventAndClearFinishData() {
    const bool isBannerActive = _isBannerActive;  // it goes as soon as it hears of the end, and then unloads itself
    _backend.ClearTournamentFinishData();
    ClearCurrentTournament();
    if (!isBannerActive) UnloadResources();
}

// The old content is cleared before the backend prepares the next tournament, so the two don't
// mix.
void TournamentsEventController::UnloadResources() {
    _resources.ClearAllData();
    _backend.PrepareNextTournament();
}

}  // namespace quillora::tournaments
