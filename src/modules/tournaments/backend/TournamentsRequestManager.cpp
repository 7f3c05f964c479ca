/*
 * Builds one request for the logged-in user, sends it, and sorts the answer into three outcomes: a
 * failed request, an answer that OnAnswer accepts, and one that is unreadable or refused. The
 * scores sent are marked as pending first, and OnResponse releases the same list with the word
 * whether the service has got them. The last-request record decides what the next request carries,
 * so its changes are kept just for an accepted answer and rolled back for a refused one.
 */
#include "modules/tournaments/backend/TournamentsRequestManager.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/backend/KnownTournaments.h"
#include "modules/tournaments/data/Times.h"

namespace quillora::tournaments {

using enum RequestReason;

void TournamentsRequestManager::SendRequestToServer(RequestReason reason, const std::string& tournamentId) {
    if (_hasActiveRequest) return;
    // From here on the request counts as a session request, also in OnResponse, because the
    // callback captures the changed reason.
    if (reason == upgrade && tournamentId.empty()) reason = session;
    const bool namesTournament = reason == click || reason == upgrade;
    TournamentsRequestData data = CreateRequestWithGeneralData();
    const auto gamesPerUser = _games.GetGameResultsToSendPerUser();
    const SavedGamesProvider::Games* const own = gamesPerUser.find(_token);
    // A copy, since the callback has to release exactly these games, even if more are saved while
    // the request runs.
    const SavedGamesProvider::Games games = own ? *own : SavedGamesProvider::Games();
    for (const auto& game : games) data.Games.push_back(game.Result.GameInfo);
    _games.AppToPending(games);

    // Set before the call, as the callback may run inside it. In that case the flag is false again
    // afterwards and no handle of a finished request is kept for the destructor to abort.
    _hasActiveRequest = true;
    auto handle = _backend.Request({.AuthToken = _token,
                                    .LastState = _lastRequest->Data().ServerState,
                                    .Reason = reason,
                                    .TournamentId = namesTournament ? tournamentId : "",
                                    .LastErrorCode = _errors.LastErrorCode(),
                                    .LastErrorMessage = _errors.LastErrorMessage()},
                                   data, engine::whileAlive(this, [this, reason, data, games](const auto& response) {
                                       OnResponse(response, reason, data, games);
                                   }));
    if (_hasActiveRequest) _handle = std::move(handle);
}

TournamentsRequestData TournamentsRequestManager::CreateRequestWithGeneralData() const {
    const LastRequestData& told = _lastRequest->Data();
    TournamentsRequestData data;
    // Sends differences alone: with 2 on record and 3 on the device, 3 goes out; with 2 in both,
    // the field keeps its default. A score group below 1 is left out in the same way.
    if (const int zone = Times::GetTimeZoneHours(); zone != told.TimeZone) data.TimeZone = zone;
    if (const int group = _appStateSender.ScoreGroup(); group >= 1 && group != told.ScoreGroup) data.ScoreGroup = group;
    return data;
}

void TournamentsRequestManager::OnResponse(const net::WebRequestResponse& response, RequestReason reason,
                                           const TournamentsRequestData& sent, const SavedGamesProvider::Games& games) {
    // Cleared before the events below, so that their handlers can send the next request;
    // SendRequestToServer would otherwise return at once.
    _hasActiveRequest = false;
    _handle = nullptr;
    auto answer = response.Success ? KnownTournaments::Read(response.Bytes) : std::nullopt;
    // Only the service itself has got the scores. A hotspot answers any request with its log-in page, and with success.
    _games.RemoveFromPending(games, answer.has_value());

    if (!response.Success) {
        OnResponseFail.raise();
        if (reason != empty) _errors.ResetRetries();
        const auto next = _errors.RegisterFail(response);
        using enum BackendErrorResponseController::Next;
        if (next.When != Never) OnResponseRetry.raise(next.When == After ? std::optional(next.Wait) : std::nullopt);
        return;
    }
    _errors.RegisterSuccess();
    LastRequestData& told = _lastRequest->Data();
    // A copy for the rollback, as `told` refers to the live record. That record changes before
    // OnAnswer runs, so a request sent from there already carries the new state.
    const LastRequestData before = told;
    if (sent.TimeZone != TournamentsRequestData::Unchanged) told.TimeZone = sent.TimeZone;
    if (sent.ScoreGroup != TournamentsRequestData::Unchanged) told.ScoreGroup = sent.ScoreGroup;
    told.ServerState = response.GetHeader(ResponseHeaders::State);
    if (answer && OnAnswer(std::move(*answer))) {
        // After the answer itself: a service that is told an old state repeats what it has said.
        _lastRequest->WriteAsync();
        return;
    }
    // The time zone and score group count as untold again, so the next request repeats them.
    told = before;
    OnResponseFail.raise();
    // An answer to a state that is too old doesn't fit, nor would the next one. Without it the known tournament is
    // named.
    const bool wasStateOld = answer && !std::exchange(told.ServerState, "").empty();
    // One second if a state has just been dropped. A second refusal finds the state already empty
    // and waits for the service's time, which keeps this from repeating every second.
    OnResponseRetry.raise(wasStateOld ? std::optional(core::TimeSpan::FromSeconds(1)) : std::nullopt);
}

}  // namespace quillora::tournaments
