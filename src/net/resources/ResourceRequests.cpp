/*
 * Takes requests for resources, asks the service which of them have changed, downloads those and
 * hands the rest out of the cache. RequestResource starts a request at once or puts it in a wait
 * list until hosts are known and a slot is free; Run then carries it through to its downloads.
 * Failures worth another try begin a series of silent attempts, which pass through RequestResource
 * again. The wait list, the slot count and the series, kept by their list of ids, are shared by
 * all requests without a lock, so one thread must do all this.
 */
#include "net/resources/ResourceRequests.h"

#include "core/app/ApplicationUtils.h"
#include "core/extensions/Delays.h"
#include "engine/app/Application.h"
#include "net/Call.h"
#include "net/resources/Analytics.h"

namespace quillora::qgas {

namespace {

// Of a request's progress.
constexpr int RequestStarted = 1, CoordAvailable = 3, SublinkAvailable = 6, Finished = 100;

/// Statuses that will not change by asking again.
bool NeedRetryByCode(const net::WebRequestResponse& response) {
    // So 503 is worth another try, while 404 ends the series.
    return response.Code != 200 && response.Code != 304 && response.Code != 404;
}

/// Not every success brings one.
bool HasFile(const net::WebRequestResponse& response) {
    return response.Success && response.Code == 200;
}

// OnSuccess gets all that has arrived so far: for a and b first {a}, then {a, b}. Storing comes
// before the call, so that IsWaitedFor is already false for this id and it is neither delivered
// twice nor reported as failed.
void Deliver(RequestResourceModel& request, const std::string& resourceId, Bytes content) {
    request.Resources.insert_or_assign(resourceId, std::move(content));
    net::Call(request.OnSuccess, request.Resources);
}

/// Tells of those of the resources that the caller still waits for.
void Fail(const RequestResourceModel& request, std::vector<std::string> resourcesId) {
    std::erase_if(resourcesId, [&](const std::string& id) { return !request.IsWaitedFor(id); });
    if (!resourcesId.empty()) net::Call(request.OnFailed, resourcesId);
}

/// The service never hears of ids that no resource can have. False when they were all that was asked for.
bool RefuseInvalidIds(RequestResourceModel& request) {
    std::vector<std::string> valid, invalid;
    for (const std::string& id : request.ResourcesId)
        (CacheController::ValidateResourceId(id) ? valid : invalid).push_back(id);
    // Before ResourcesId is replaced: IsWaitedFor looks the ids up there, and the invalid ones
    // would no longer be found and reported.
    Fail(request, invalid);
    request.ResourcesId = std::move(valid);
    return !request.ResourcesId.empty();
}

std::vector<std::string> IdsOf(const std::vector<ResourceResponseModel>& records) {
    std::vector<std::string> ids;
    for (const auto& record : records) ids.push_back(record.resource_id);
    return ids;
}

}  // namespace

// Without OnSuccess nothing is waited for, so Fail stays quiet too and a download only fills the
// cache.
bool RequestResourceModel::IsWaitedFor(const std::string& resourceId) const {
    return OnSuccess && !Resources.contains(resourceId) &&
           std::find(ResourcesId.begin(), ResourcesId.end(), resourceId) != ResourcesId.end();
}

ResourceRequests::ResourceRequests(engine::Ref<engine::Component> requestHelper,
                                   net::IWebRequestProvider& webRequestProvider, engine::Ref<QGASServerLink> serverLink,
                                   CacheController& cacheController, CoordController& coordController,
                                   engine::Ref<json::IJsonProvider> jsonProvider,
                                   engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider, int requestsQueueSize)
    : _requestHelper(std::move(requestHelper)),
      _webRequestProvider(webRequestProvider),
      _serverLink(std::move(serverLink)),
      _cacheController(cacheController),
      _coordController(coordController),
      _jsonProvider(std::move(jsonProvider)),
      _requestsHeadersProvider(std::move(requestsHeadersProvider)),
      _requestsQueueSize(requestsQueueSize) {
    _coordController.OnCDNsUpdated.subscribe(this, [this] {
        // Each round takes one request off the list, and the loop ends when the list is empty or
        // no slot is free.
        while (DoNextRequestInWaitList()) {
        }
    });
}

// The result is weak on purpose: the wait list, the routine and pending cache reads own the
// request, so it expires when nothing works on it any more. RetrySilently relies on this. Offline,
// or with no valid id, it has expired by the time the caller gets it.
std::weak_ptr<RequestResourceModel> ResourceRequests::RequestResource(RequestResourceModel model) {
    const Request request = std::make_shared<RequestResourceModel>(std::move(model));
    if (!RefuseInvalidIds(*request)) return {};
    request->RaiseProgress(RequestStarted);
    // A new request takes the place of an older series for the same ids. A silent one must not do
    // so, as it would stop the very routine that sent it.
    if (!request->IsSilent) StopRetries(request->ResourcesId);
    if (!utils::ApplicationUtils::IsInternetConnection()) {
        if (!request->IsSilent) StartRequestSilentRetries(*request);
        Fail(*request, request->ResourcesId);
    } else if (!_coordController.HasCDNs()) {
        AddRequestToWaitList(request);
        // Otherwise the hosts might only be asked for after the rest of a long delay.
        _coordController.ResetRequestCoordCooldown();
    } else {
        request->RaiseProgress(CoordAvailable);
        if (HasFreeSlot())
            _requestHelper->start(Run(request));
        else
            AddRequestToWaitList(request);
    }
    return request;
}

void ResourceRequests::AddRequestToWaitList(const Request& request) {
    _waitList.push_back(request);
    // With a timeout of 0 or less the request waits without limit. The timer holds it weakly, so
    // as not to keep a finished request alive.
    if (const int timeOut = _serverLink->GetTimeout(); timeOut > 0)
        extensions::InvokeAction(
            *_requestHelper, [this, waiting = std::weak_ptr(request)] { OnWaitedTooLong(waiting.lock()); },
            static_cast<float>(timeOut));
}

void ResourceRequests::OnWaitedTooLong(const Request& request) {
    // The timer also fires for requests that have left the list. They are not found here, nor is
    // the null pointer of one that has expired, so what follows concerns only those still waiting.
    if (std::erase(_waitList, request) == 0) return;
    if (!request->IsSilent) StartRequestSilentRetries(*request);
    Fail(*request, request->ResourcesId);
}

bool ResourceRequests::DoNextRequestInWaitList() {
    if (_waitList.empty() || !HasFreeSlot()) return false;
    // max_element returns the first of equals, so of the priorities 1, 5, 5 the earlier 5 goes
    // first, and equal requests keep their order of arrival.
    const auto next = std::max_element(_waitList.begin(), _waitList.end(),
                                       [](const auto& a, const auto& b) { return a->Priority < b->Priority; });
    // Copied before the erase, which makes `next` invalid and drops the list's own reference.
    const Request request = *next;
    _waitList.erase(next);
    request->IsSilent = false;  // who has waited begins anew
    _requestHelper->start(Run(request));
    return true;
}

// The request is passed by value, so that the routine owns it across its waits.
engine::Routine ResourceRequests::Run(Request request) {
    // Taken back only at the end of the routine, so an early co_return in between would keep the
    // slot occupied for good.
    ++_requestsInProcess;
    // It can't outlive this routine, as both run on the same component.
    std::optional<net::WebRequestResponse> response;
    _webRequestProvider.Post({.Url = _serverLink->GetLink() + "content",
                              .TimeOut = _serverLink->GetTimeout(),
                              .Headers = RequestHeaders::Content(*_requestsHeadersProvider),
                              .Data = ContentRequestBody(request->ResourcesId)},
                             [&response](const net::WebRequestResponse& answer) { response = answer; });
    co_await engine::until([&response] { return response.has_value(); });

    std::vector<ResourceResponseModel> records;
    if (response->Success && TryReadRecords(*request, *response, records)) {
        request->RaiseProgress(SublinkAvailable);
        // Before the downloads, so that what the cache holds doesn't wait for them.
        FinishCurrentResources(request, records);
        co_await DownloadResources(request, records);
    } else {
        Fail(*request, request->ResourcesId);
        // A failure such as 404 ends the series, one such as 503 begins one, unless this is itself
        // an attempt, whose series simply goes on. An answer that succeeded but can't be read does
        // neither.
        if (!response->Success && !NeedRetryByCode(*response))
            StopRetries(request->ResourcesId);
        else if (!response->Success && !request->IsSilent)
            StartRequestSilentRetries(*request);
    }
    --_requestsInProcess;
    DoNextRequestInWaitList();
}

// Gives an object such as {"a": "tag1", "b": ""}, where an empty tag stands for a resource of
// which no version is known.
std::vector<std::byte> ResourceRequests::ContentRequestBody(const std::vector<std::string>& resourcesId) const {
    auto tags = engine::Value::object();
    for (const std::string& id : resourcesId) {
        const auto meta = _cacheController.GetCachedResourceMeta(id);
        tags.set(id, meta ? meta->ETag.value_or("") : "");
    }
    const std::string json = _jsonProvider->ToJson(tags);
    const auto bytes = std::as_bytes(std::span(json));
    return {bytes.begin(), bytes.end()};
}

bool ResourceRequests::TryReadRecords(const RequestResourceModel& request, const net::WebRequestResponse& response,
                                      std::vector<ResourceResponseModel>& records) const {
    const std::string ids = fmt::format("{}", fmt::join(request.ResourcesId, ", "));
    if (response.Bytes.empty()) {
        Analytics::ReportError(GameHandledException::no_data, ids, "Response data is empty");
        return false;
    }
    engine::Value answer;
    const bool isRead = Analytics::Guard(GameHandledException::parse_error, ids, [&] {
        answer = _jsonProvider->Read(response.GetText());
        json::FromValue(answer, records);
    });
    // An empty list is a good answer: nothing has changed. A bare null is told apart from it here,
    // and counts as a failure.
    return isRead && !answer.isNull();
}

/// The service names only what has changed: the others are as they should be, or nowhere.
void ResourceRequests::FinishCurrentResources(const Request& request,
                                              const std::vector<ResourceResponseModel>& records) {
    const std::vector<std::string> named = IdsOf(records);
    bool isAnyCurrent = false;
    for (const std::string& id : request->ResourcesId) {
        if (std::find(named.begin(), named.end(), id) != named.end()) continue;
        isAnyCurrent = true;
        // Both callbacks hold the request itself, as the cache may answer after Run has ended.
        const auto fail = [request, id] { Fail(*request, {id}); };
        if (!_cacheController.IsResourceCached(id)) {
            Analytics::ReportError(GameHandledException::no_data, id, "missing resource");
            fail();
            continue;
        }
        _cacheController.UpdateResourceExpirationSeconds(id, 0);
        // It came into the cache after the caller had looked there.
        if (request->IsWaitedFor(id))
            _cacheController.ProvideResourceAsBytesArray(
                id, _serverLink->GetTimeout(),
                [request, id](Bytes content) { Deliver(*request, id, std::move(content)); }, fail);
    }
    if (isAnyCurrent) StopRetries(request->ResourcesId);
}

engine::Routine ResourceRequests::DownloadResources(Request request, std::vector<ResourceResponseModel> records) {
    std::vector<std::string> failed, toRetry;
    std::size_t downloaded = 0;
    for (const ResourceResponseModel& record : records) {
        const std::string& id = record.resource_id;
        std::optional<net::WebRequestResponse> response;
        std::string address = "/" + record.url;
        // A copy, because RefreshCDNs or a new answer may change the list while this routine
        // waits.
        const std::vector<std::string> hosts = _coordController.CDNs();
        // The next host is asked only if the one before was silent. Any other answer, even 404,
        // ends the search, as does a file.
        for (std::size_t i = 0; i < hosts.size() && (!response || response->ServerTimedOut); ++i) {
            address = hosts[i] + "/" + record.url;
            // Without this the wait below would end at once with the answer of the previous host.
            response.reset();
            const auto download = _webRequestProvider.Get(
                {.Url = address,
                 .TimeOut = _serverLink->GetTimeout(),
                 .FirstByteDownloadedTimeOutSeconds = _serverLink->GetRequestStartedTimeOutSeconds(),
                 .DownloadedBytesChangedTimeoutSeconds = _serverLink->GetRequestDoesntProgressTimeOutSeconds()},
                [&response](const net::WebRequestResponse& answer) { response = answer; });
            co_await engine::until([&] {
                // What has arrived whole may still be an error page, or one file of several.
                if (download) request->RaiseProgress(static_cast<int>(download->DownloadProgress() * (Finished - 1)));
                return response.has_value();
            });
        }

        if (response && HasFile(*response)) {
            ++downloaded;
            // Cached first, as the delivery moves the bytes out of the response.
            CacheResource(*request, record, response->Bytes);
            if (request->IsWaitedFor(id)) Deliver(*request, id, std::move(response->Bytes));
            continue;
        }
        // No response at all means that there was no host to ask; that too is worth another try.
        const bool isHostSilent = !response || response->ServerTimedOut;
        Analytics::SendGameHandledException(
            GameHandledException::download_error, address,
            isHostSilent ? "Server timedOut error on download file " : "Error on download file ");
        failed.push_back(id);
        if (!isHostSilent && !NeedRetryByCode(*response))
            StopRetries({id});
        else if (!request->IsSilent)
            toRetry.push_back(id);
    }

    // Also true when no record was named, so a request whose resources are all current ends at
    // 100.
    if (downloaded == records.size()) {
        // The two lists can belong to different series. If only b of a, b and c failed earlier,
        // its series is kept under {b}; a later request for all three that downloads b has to end
        // that one as well.
        StopRetries(IdsOf(records));
        StopRetries(request->ResourcesId);
        request->RaiseProgress(Finished);
    }
    Fail(*request, failed);
    if (toRetry.empty()) co_return;
    // The copy asks only for what failed but keeps Resources, so OnRetrySuccess also gets what was
    // delivered before.
    RequestResourceModel again = *request;
    again.ResourcesId = toRetry;
    StartRequestSilentRetries(std::move(again));
}

void ResourceRequests::CacheResource(const RequestResourceModel& request, const ResourceResponseModel& record,
                                     const Bytes& content) {
    // A negative lifetime becomes 0, which is never, and an empty tag is stored as none. The
    // callback holds its own copy of the handle, which is null for silent attempts.
    CachedResourceMeta meta{{}, std::max(record.expiration_time, 0), CachedResourceMeta::Now()};
    if (!record.etag.empty()) meta.ETag = record.etag;
    _cacheController.CacheResource(record.resource_id, content, std::move(meta),
                                   [handle = request.QGASRequest](bool isCached) {
                                       if (handle) handle->CachedStateChanged.raise(isCached);
                                   });
}

void ResourceRequests::StartRequestSilentRetries(RequestResourceModel request) {
    StopRetries(request.ResourcesId);
    // Copied before the move below, which leaves the request without its ids while the key is
    // still needed.
    const auto ids = request.ResourcesId;
    _retries[ids] = _requestHelper->start(RetrySilently(std::move(request)));
}

// Makes one attempt for each delay and then gives up. With 30, 60 and 120 the first starts after
// 30 seconds and the second 60 seconds after the first has ended.
engine::Routine ResourceRequests::RetrySilently(RequestResourceModel request) {
    const std::vector<int> delays = _serverLink->GetRequestDelays();
    for (const int delay : delays) {
        co_await engine::seconds(static_cast<float>(delay));
        RequestResourceModel attempt = request;
        // Being silent, the attempt neither stops this series nor begins another. Its success goes
        // to OnRetrySuccess, and its failure is not told to the caller a second time.
        attempt.IsSilent = true;
        attempt.QGASRequest = nullptr;
        attempt.OnSuccess = request.OnRetrySuccess;
        attempt.OnFailed = nullptr;
        const std::weak_ptr<RequestResourceModel> running = RequestResource(std::move(attempt));
        // An attempt that succeeds stops this routine through StopRetries while it waits here;
        // after any other the loop goes on to the next delay.
        co_await engine::until([&running] { return running.expired(); });
    }
    _retries.erase(request.ResourcesId);
}

// Finds only a series begun for exactly this list: {a} does not stop the one for {a, b}.
void ResourceRequests::StopRetries(const std::vector<std::string>& resourcesId) {
    const auto retries = _retries.find(resourcesId);
    if (retries == _retries.end()) return;
    engine::RoutineHandle routine = retries->second;
    // The entry goes before stop(), so that nothing set off by stopping finds the series still
    // listed.
    _retries.erase(retries);
    routine.stop();
}

}  // namespace quillora::qgas
