/*
 * Sends finished levels to the service and takes back the leaderboard, in a loop: an answer or a
 * failure plans the next request, and a waiting coroutine sends it. At most one data request runs
 * at a time, guarded by _isRequestInProgress; requests for the time alone have a flag of their
 * own. Sent levels are remembered by key and erased from the progress only once an answer has
 * come. Stop ends the loop, and callbacks that arrive later change no data.
 */
#include "modules/events_paper_plane/backend/PaperPlaneTournamentEventBackend.h"

#include <charconv>

#include <fmt/ranges.h>

#include "core/extensions/Dates.h"
#include "core/time/Updaters.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/base/WhileAlive.h"
#include "engine/platform/Device.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"

namespace quillora::paper_plane {

using Backend = PaperPlaneTournamentEventBackend;
using events::ExceptionReason;

namespace {

// The first two are answers without a leaderboard: nothing new, and an event to be marked
// unpublished. The last two come from a gateway, so the service itself hasn't spoken.
constexpr std::int64_t NotModified = 304, Unknown = 406, BadGateway = 502, GatewayTimeout = 504;
constexpr int Minute = 60, Hour = 60 * Minute;
// Both the last step of the retries and the wait used when the service names no time for the next
// request.
constexpr modules::RetryLadder::Step Longest{5 * Hour, 6 * Hour};

/// 0 when there is none.
std::uint32_t ReadTime(const engine::WebHeaders& headers, const std::string& name) {
    const auto found = headers.find(name);
    // Stays 0 when the header is missing, isn't a number or doesn't fit 32 bits, because
    // from_chars leaves it alone on an error. Callers read 0 as "not told".
    std::uint32_t time = 0;
    if (found != headers.end())
        std::from_chars(found->second.data(), found->second.data() + found->second.size(), time);
    return time;
}

}  // namespace

Backend::PaperPlaneTournamentEventBackend(std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                                          PaperPlaneTournamentEventProgressProvider& progress, Services services)
    : _metaData(std::move(metaData)),
      _progress(progress),
      _services(std::move(services)),
      _retries({{3 * Minute, 5 * Minute}, {10 * Minute, 15 * Minute}, Longest}) {}

void Backend::Initialize() {
    _whileRunning = {
        _services.AppController->SessionStateChanged().subscribe(this,
                                                                 [this](platform::NimboSessionState state) {
                                                                     if (state == platform::NimboSessionState::started)
                                                                         RequestData(false);
                                                                 }),
        _services.AppController->AppStateChanged().subscribe(this, [this](platform::NimboAppState state) {
            if (state == platform::NimboAppState::foreground) RequestTime();
        })};
    // A leaderboard kept from before counts as data, so listeners can use it ahead of the first
    // answer. One of them may call Stop in response, hence the test after the signal.
    _isDataReceived = _progress.HasUsers();
    if (_isDataReceived) DataReceived.raise();
    if (_isStopped) return;  // the event was over
    RequestData(true);
    _network = core::CoroutineManager::Instance()->StartCor(WatchNetwork());
}

void Backend::Stop() {
    // Set before anything is aborted, so that a callback set off by the abort returns at once. A
    // time request isn't aborted; its answer is dropped by this same flag.
    _isStopped = true;
    _whileRunning.end();
    _wait.stop();
    _network.stop();
    if (std::exchange(_isRequestInProgress, false) && _services.Network) _services.Network->Abort(_requestId);
}

// ---- Requests

net::Headers Backend::CreateHeaders() const {
    net::Headers headers = {{"X-Nimbo-Quid", _services.AppController->Quid()},
                            {"X-Nimbo-Qaid", _services.AppController->Qaid()},
                            {"X-Nimbo-Version", engine::app().settings().version},
                            {"X-Nimbo-Ab", fmt::to_string(fmt::join(_services.AbController->ActualGroups(), ","))}};
    // Left out until the service has given a state, and again after an answer that came without
    // one.
    if (!_metaData->BackendData.State.empty()) headers.emplace_back("X-Nimbo-State", _metaData->BackendData.State);
    return headers;
}

std::vector<std::byte> Backend::GetRequestBodyData() {
    PaperPlaneTournamentRequestDataModel body{.Timezone = PaperPlaneTournamentAnalytics::TimeZone()};
    // Afterwards the list holds exactly the keys in this body. The levels themselves stay in the
    // progress, so a failed request loses none.
    _levelsInRequest.clear();
    for (const auto& [key, level] : _progress.Progress().CompletedLevels) {
        _levelsInRequest.push_back(key);
        body.Games.push_back({static_cast<std::uint32_t>(level.Score), level.Timestamp});
    }
    std::vector<std::byte> bytes;
    PaperPlaneTournamentSerializer::TrySerialize(body, bytes);
    return bytes;
}

void Backend::RequestData(bool withRetries, float timeout) {
    if (_isStopped) return;
    // No second request is started. A caller who wants no retries, such as a session start, pushes
    // the running one to its last attempt instead of sitting out its delays. A level finished
    // after that body was built waits for the next request.
    if (_isRequestInProgress) {
        if (!withRetries) _services.Network->ForceRunLastAttempt(_requestId);
        return;
    }
    const auto succeeded = [this](const net::VNetworkRequestSucceedResult& result) { OnSuccess(result); };
    const auto failed = [this](const net::VNetworkRequestFailedResult& result) {
        if (result.ResponseCode == Unknown) _metaData->BackendData.IsUnpublished = true;
        OnFailed(ExceptionReason::download_error, result.ResponseCode);
    };
    // The callbacks are wrapped so that they do nothing once this object is gone. The download
    // handler is kept after success because OnSuccess reads it and disposes of it.
    net::VNetworkRequestModel request{
        .Url = fmt::format("{}/2.0/{}/{}", _services.Address, _services.AppController->Qaid(), _metaData->EventId),
        .Headers = CreateHeaders(),
        .Data = GetRequestBodyData(),
        .TimeOutSeconds = timeout,
        .OnSuccess = engine::whileAlive(this, succeeded),
        .OnFailed = engine::whileAlive(this, failed),
        .DisposeDownloadHandlerAfterSuccess = false};
    if (!withRetries) request.RetryDelays.clear();
    _isRequestInProgress = true;  // it may fail before it has its id
    _progress.Save();
    _requestId = _services.Network->Post(std::move(request));
}

void Backend::RequestTime() {
    // The stop is tested first, so a stopped backend doesn't raise the flag. While one time
    // request runs, further ones are dropped.
    if (_isStopped || std::exchange(_isTimeRequestInProgress, true)) return;
    const auto succeeded = [this](const net::VNetworkRequestSucceedResult& result) {
        _isTimeRequestInProgress = false;
        if (_isStopped || !SaveServerTime(result.ResponseHeaders)) return;
        _services.SaveMetaData();
        ServerTimeUpdated.raise();
    };
    const auto failed = [this](const net::VNetworkRequestFailedResult&) { _isTimeRequestInProgress = false; };
    _services.Network->Get({.Url = _services.Address + "/timestamp",
                            .TimeOutSeconds = TimeOutSeconds,
                            .OnSuccess = engine::whileAlive(this, succeeded),
                            .OnFailed = engine::whileAlive(this, failed)});
}

// ---- Answers

void Backend::OnSuccess(const net::VNetworkRequestSucceedResult& result) {
    const std::span<const std::byte> bytes = result.DownloadHandler->bytes();
    // Copied because the span points into the handler's buffer, which is gone after dispose.
    // Disposal comes before the stop test, so that a late answer is released too.
    const std::vector<std::byte> body(bytes.begin(), bytes.end());
    result.DownloadHandler->dispose();
    if (_isStopped) return;

    const bool isEmpty = result.ResponseCode == NotModified || result.ResponseCode == Unknown;
    std::optional<PaperPlaneTournamentResponseDataModel> response;
    // Code 0 stands for no answer, so an unreadable body is retried on the short steps. The sent
    // levels aren't acknowledged yet and go again.
    if (!isEmpty && (body.empty() || !PaperPlaneTournamentSerializer::TryDeserialize(body, response)))
        return OnFailed(ExceptionReason::parse_error, 0);

    _isRequestInProgress = false;
    _isLastRequestSuccessful = _isDataReceived = true;
    // Done for any readable answer, even one that TakeResponse rejects further down.
    AcknowledgeSentLevels();
    // Returns without planning another request.
    if (result.ResponseCode == Unknown) {
        _metaData->BackendData.IsUnpublished = true;
        _services.SaveMetaData();
        DataReceived.raise();
        return Unpublished.raise();
    }

    const auto state = result.ResponseHeaders.find("X-Nimbo-State");
    _metaData->BackendData.State = state == result.ResponseHeaders.end() ? "" : state->second;
    // An answer without a body is accepted as it is and leaves the stored leaderboard untouched.
    const bool isAccepted = isEmpty || TakeResponse(*std::move(response));
    _retries.Reset();
    if (isAccepted) _dataTime = ReadTime(result.ResponseHeaders, "X-Nimbo-Time");
    const bool isTimeNew = SaveServerTime(result.ResponseHeaders);
    PlanNextRequest(ReadTime(result.ResponseHeaders, "X-Nimbo-Update-Time"));
    // Replaces the plan made just above. The retries were reset before it, so a rejected answer
    // waits by their first step.
    if (!isAccepted) PlanNextRequestAfterFailure(0);
    _services.SaveMetaData();

    // Signals come last, when everything is stored. A listener may call Stop, so that is tested
    // again before each of the next two; a rejected answer raises both of them.
    if (isTimeNew) ServerTimeUpdated.raise();
    if (!isAccepted && !_isStopped) DataReceiveFailed.raise(ExceptionReason::invalid_value);
    if (!_isStopped) DataReceived.raise();
}

void Backend::OnFailed(ExceptionReason reason, std::int64_t responseCode) {
    if (_isStopped) return;
    _isRequestInProgress = _isLastRequestSuccessful = false;
    _levelsInRequest.clear();  // they go with the next request
    PlanNextRequestAfterFailure(responseCode);
    DataReceiveFailed.raise(reason);
}

void Backend::AcknowledgeSentLevels() {
    if (_levelsInRequest.empty()) return;
    // The exchange empties the list while taking it, so the same keys can't be acknowledged twice.
    for (const std::int32_t key : std::exchange(_levelsInRequest, {}))
        _progress.Data().Progress.CompletedLevels.erase(key);
    _progress.Write();  // before the service's new state is kept: with that, levels that are told again are new ones
}

bool Backend::TakeResponse(PaperPlaneTournamentResponseDataModel response) {
    const auto reject = [this](const char* message) {
        PaperPlaneTournamentAnalytics::GameHandledException("backend", fmt::format("ev_{}", _metaData->EventId),
                                                            message, ExceptionReason::invalid_value);
        return false;
    };
    if (response.EventId == 0) return reject("event id is zero");
    if (!response.Leaderboard) return reject("leaderboard is null");
    PaperPlaneTournamentResponseDataModel& stored = _progress.Data().LastResponse;
    // Taken over before the player check, so it holds even if the users are then rejected.
    stored.IsSilent = response.IsSilent;
    auto& users = response.Leaderboard->Users;
    // An empty list passes: it means that the users haven't changed.
    if (!users.empty() && std::ranges::none_of(users, &PaperPlaneTournamentResponseUserDataModel::IsPlayer))
        return reject("no player entry in users");

    // Empty parts are filled from the stored answer. With 50 users stored, an answer of no users
    // and 3 awards ends as the old 50 users with the 3 new awards.
    if (response.Awards.empty()) response.Awards = stored.Awards;
    if (stored.Leaderboard) {
        if (users.empty()) users = stored.Leaderboard->Users;
        if (response.Leaderboard->AchievedAwards.empty())
            response.Leaderboard->AchievedAwards = stored.Leaderboard->AchievedAwards;
    }
    stored = std::move(response);
    _progress.Save();
    return true;
}

// Service time and local time are kept as a pair, since the countdown clock needs the difference
// between them. Without a time in the headers both stay as they were, and false tells the caller
// not to announce a new one.
bool Backend::SaveServerTime(const engine::WebHeaders& headers) {
    const std::uint32_t time = ReadTime(headers, "X-Nimbo-Time");
    if (time == 0) return false;
    _metaData->BackendData.ServerTime = time;
    _metaData->BackendData.LocalTime = extensions::ToUnixTimestamp(core::VTime::Now());
    return true;
}

// ---- The next request

std::uint32_t Backend::In(core::TimeSpan wait) const {
    return _metaData->ServerDate() + static_cast<std::uint32_t>(wait.TotalSeconds());
}

void Backend::PlanNextRequest(std::uint32_t serverTime) {
    // A ladder of one step always has a first climb, so its result can be dereferenced unchecked.
    if (serverTime == 0) serverTime = In(*modules::RetryLadder({Longest}).Climb());
    _metaData->BackendData.UpdateTime = serverTime;
    // The old wait is stopped first, so only the newest plan is pending.
    _wait.stop();
    _wait = core::CoroutineManager::Instance()->StartCor(WaitForNextRequest());
}

void Backend::PlanNextRequestAfterFailure(std::int64_t responseCode) {
    // Without an answer from the service itself it is asked again soon, and then less and less often.
    const bool hasAnswered = responseCode > 0 && responseCode != BadGateway && responseCode != GatewayTimeout;
    // A 500 is the service's own answer and waits the hours of Longest. Codes 0, 502 and 504 climb
    // the ladder, whose first step is 3 to 5 minutes. When it has no step left, 0 leads to Longest
    // as well.
    if (hasAnswered) return PlanNextRequest(0);
    const auto wait = _retries.Climb();
    PlanNextRequest(wait ? In(*wait) : 0);
}

engine::Routine Backend::WaitForNextRequest() {
    // Widened before subtracting, so an overdue time turns negative and doesn't wrap: 1000 against
    // 1060 gives -60, and the request goes without a delay.
    const std::int64_t delay = std::int64_t{_metaData->BackendData.UpdateTime} - _metaData->ServerDate();
    if (delay > 0) co_await engine::seconds(static_cast<float>(delay));
    // RequestData would return without sending while another request runs, and this plan would be
    // lost.
    co_await engine::until([this] { return !_isRequestInProgress; });
    RequestData(true);
}

engine::Routine Backend::WatchNetwork() {
    engine::Reachability last = engine::app().device().reachability();
    while (true) {
        co_await engine::realSeconds(1);
        const engine::Reachability now = engine::app().device().reachability();
        // Any change counts, also from one kind of connection to another, but it asks only after a
        // failure. The exchange stores the new state even when nothing is sent, so one change is
        // acted on once.
        if (std::exchange(last, now) != now && !_isLastRequestSuccessful) RequestData(true);
    }
}

}  // namespace quillora::paper_plane
