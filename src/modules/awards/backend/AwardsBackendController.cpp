/*
 * Sends the module's requests to two services and turns their answers into records for the
 * callers' callbacks. The player's awards, read and claimed, go through `_upRequests`; the catalog
 * and the migration go through `_awardsRequests`. Each public request first checks that its
 * service is still on, and `RequestTo` then adds what they have in common. Claimed awards wait in
 * `_requestsList` and leave one at a time, while a catalog request notes its language so that a
 * later change can be noticed.
 */
#include "modules/awards/backend/AwardsBackendController.h"

#include "engine/app/Application.h"
#include "localization/LocalizationController.h"
#include "modules/awards/AwardsManagerSettings.h"
#include "modules/awards/Constants.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsSerializer.h"
#include "net/Call.h"
#include "net/queue/VNetwork.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"

namespace quillora::awards {

using Answer = net::VNetworkRequestSucceedResult;
using Failure = net::VNetworkRequestFailedResult;
using net::Call;

namespace {

// Gives nothing if the bytes can't be read. It has to run inside the answer callback, since
// `RequestTo` disposes of the handler right after.
template <storage::Record R>
std::optional<R> BodyOf(const Answer& answer) {
    return TryDeserialize<R>(answer.DownloadHandler->bytes());
}

net::Headers HeadersOf(const platform::INimboAppController& app) {
    return {{"Content-Type", "application/octet-stream"},
            {Constants::QaidHeader, app.Qaid()},
            {Constants::QuidHeader, app.Quid()},
            {Constants::UserAgentHeader, app.Qaid() + "/" + engine::app().settings().version}};
}

}  // namespace

// The first status from 500 to 599 stays: after 503, a 500 changes nothing. Others, such as 404,
// leave the service on.
void AwardsRequests::NoteStatus(std::int64_t status) {
    if (IsAllowed() && status >= 500 && status <= 599) ErrorCode = status;
}

// Has the form of a failure with a response code, so that callers need no separate case for a
// service that is off.
Failure AwardsRequests::Refusal() const {
    return {.Reason = net::VNetworkRequestFailedReason::ResponseCode, .ResponseCode = ErrorCode};
}

AwardsBackendController::AwardsBackendController(const AwardsManagerSetup& setup, const AwardsManagerSettings& settings,
                                                 AwardsDataManager& dataManager)
    : _setup(setup),
      _dataManager(dataManager),
      _upRequests{settings.UpServerUrl()},
      _awardsRequests{settings.AwardsServerUrl()} {
    _setup.LocalizationController->OnLanguageChange().subscribe(this, &AwardsBackendController::CheckLanguage);
}

// The callbacks run only while the controller exists, which is why the lambdas passed in may
// capture a bare `this`. The handler is disposed of here in either case, so the queue is told not
// to do it. `onAnswer` is called directly and must not be empty. Callers add the body and further
// headers to the result.
net::VNetworkRequestModel AwardsBackendController::RequestTo(std::string url, OnAnswer onAnswer, OnFailure onFailed) {
    const auto answered = [self = engine::Ref(this), onAnswer](const Answer& answer) {
        if (self) onAnswer(answer);
        answer.DownloadHandler->dispose();
    };
    const auto failed = [self = engine::Ref(this), onFailed](const Failure& failure) {
        if (self) Call(onFailed, failure);
    };
    return {.Url = std::move(url),
            .Headers = HeadersOf(*_setup.NimboAppController),
            .TimeOutSeconds = Constants::RequestTimeOutSeconds,
            .OnSuccess = answered,
            .OnFailed = failed,
            .DisposeDownloadHandlerAfterSuccess = false};
}

// Ends in one of three ways: new awards, not modified, or a failure. If the service is off, the
// failure comes at once, before this method returns.
void AwardsBackendController::GetUserAwards(OnList<UserAwardsResponseAwardModel> onSuccess, OnFailure onFailed,
                                            std::function<void()> notModified) {
    if (!_upRequests.IsAllowed()) return Call(onFailed, _upRequests.Refusal());
    const auto onAnswer = [=, this](const Answer& answer) {
        if (answer.ResponseCode == Constants::NotModified) return Call(notModified);
        _upRequests.NoteStatus(answer.ResponseCode);
        const auto body = BodyOf<UserAwardsResponseModel>(answer);
        // The stored timestamp stays as it was, so the next request asks from the same point
        // again.
        if (!body) return Call(onFailed, Failure());
        _dataManager.SetUserAwardsRequestTimestamp(body->Timestamp);
        Call(onSuccess, body->Awards);
    };
    auto request = RequestTo(_upRequests.ServerUrl, onAnswer, onFailed);
    // Without a stored timestamp the header is left out.
    if (const std::int64_t from = _dataManager.GetUserAwardsRequestTimestamp(); from > 0)
        request.Headers.emplace_back(Constants::FromHeader, std::to_string(from));
    _setup.Network->Get(std::move(request));
}

// If the service is off, the awards are not queued and `onSuccess` is not called.
void AwardsBackendController::PostUserClaimedAwards(std::vector<UserClaimedAwardModel> userAwards,
                                                    OnList<UserClaimedAwardModel> onSuccess) {
    if (!_upRequests.IsAllowed()) return;
    _requestsList.push_back({{std::move(userAwards)}, std::move(onSuccess)});
    TrySendNextPost();
}

void AwardsBackendController::TrySendNextPost() {
    if (_userProfilePostInProgress || _requestsList.empty() || !_upRequests.IsAllowed()) return;
    const UserProfilePostRequestData post = std::move(_requestsList.front());
    _requestsList.pop_front();
    // An unreadable answer skips `onSuccess` but still finishes the post, or the ones behind it
    // would wait for good.
    const auto onAnswer = [this, onSuccess = post.OnSuccess](const Answer& answer) {
        if (const auto body = BodyOf<UserClaimedAwardsModel>(answer)) Call(onSuccess, body->Awards);
        FinishPost();
    };
    auto request = RequestTo(_upRequests.ServerUrl, onAnswer, [this](const Failure&) { FinishPost(); });
    request.Data = Serialize(post.UserAwards);
    // Set before the call, because the request may end within it. Set afterwards, it would undo
    // the reset in `FinishPost` and block the queue.
    _userProfilePostInProgress = true;
    _setup.Network->Post(std::move(request));
}

void AwardsBackendController::FinishPost() {
    _userProfilePostInProgress = false;
    TrySendNextPost();
}

void AwardsBackendController::GetAwardMetas(const std::string& etag, OnAnswer onSuccess, OnFailure onFailed) {
    if (!_awardsRequests.IsAllowed()) return Call(onFailed, _awardsRequests.Refusal());
    // One wrapper serves both callbacks, since answers and failures alike carry a `ResponseCode`.
    const auto finishWith = [this](auto callback) {
        return [this, callback](const auto& result) {
            FinishCatalogRequest(result.ResponseCode, [&] { Call(callback, result); });
        };
    };
    auto request =
        RequestTo(_awardsRequests.ServerUrl + Constants::AwardMetaCall, finishWith(onSuccess), finishWith(onFailed));
    // Noted when the request is made, as this is the language the catalog will be in;
    // `CheckLanguage` compares with it.
    _actualLocalizationCode = _setup.LocalizationController->GetActualFileCode();
    if (!etag.empty()) request.Headers.emplace_back(Constants::IfNoneMatchHeader, etag);
    request.Headers.emplace_back(Constants::LanguageHeader, _actualLocalizationCode);
    request.Data = Serialize(AwardsCatalogRequestModel{.Ab = _setup.AbController->ActualGroups()});

    _catalogRequestInProgress = true;
    // If this request ends within the call and its callback starts another, the inner one has
    // stored its id first. With ids 7 and then 8, the outer call keeps 8.
    const std::uint64_t id = _setup.Network->Post(std::move(request));
    // It may have ended already, and then a later one may be on its way.
    if (_catalogRequestInProgress) _getAwardMetasRequestId = std::max(_getAwardMetasRequestId, id);
}

// The state is reset before the caller is told, so that its callback can start a new catalog
// request without having that one's state wiped here.
void AwardsBackendController::FinishCatalogRequest(std::int64_t status, const std::function<void()>& tellCaller) {
    _awardsRequests.NoteStatus(status);
    _catalogRequestInProgress = false;
    _getAwardMetasRequestId = 0;
    tellCaller();
    if (_catalogRequestInQueue) CheckLanguage();
}

// An id of 0 means that no catalog request is known to be waiting, and nothing is done.
void AwardsBackendController::ForceLastAttemptGetAwardMetas() {
    if (_getAwardMetasRequestId != 0) _setup.Network->ForceRunLastAttempt(_getAwardMetasRequestId);
}

void AwardsBackendController::CheckLanguage() {
    if (_catalogRequestInProgress && !std::exchange(_catalogRequestInQueue, true)) return;
    if (_actualLocalizationCode != _setup.LocalizationController->GetActualFileCode()) OnNeedUpdateCatalog.raise();
}

// An unreadable body counts as a failure, just like a failed request or a service that is off. The
// status is noted in both callbacks.
void AwardsBackendController::Migrate(std::vector<std::string> legacyAwardIds,
                                      OnList<AwardsMigrationResponseAwardModel> onSuccess,
                                      std::function<void()> onFailed) {
    if (!_awardsRequests.IsAllowed()) return Call(onFailed);
    const auto onAnswer = [=, this](const Answer& answer) {
        _awardsRequests.NoteStatus(answer.ResponseCode);
        const auto body = BodyOf<AwardsMigrationResponseModel>(answer);
        body ? Call(onSuccess, body->Awards) : Call(onFailed);
    };
    const auto onFailure = [=, this](const Failure& failure) {
        _awardsRequests.NoteStatus(failure.ResponseCode);
        Call(onFailed);
    };
    auto request = RequestTo(_awardsRequests.ServerUrl + Constants::MigrateCall, onAnswer, onFailure);
    request.Data = Serialize(AwardsMigrationRequestModel{std::move(legacyAwardIds)});
    _setup.Network->Post(std::move(request));
}

}  // namespace quillora::awards
