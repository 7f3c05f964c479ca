#pragma once

#include "net/resources/CoordController.h"
#include "net/resources/QGASRequest.h"

namespace quillora::qgas {

using ResourceTable = std::map<std::string, Bytes>;  ///< by id

struct RequestResourceModel {
    using Delivered = std::function<void(const ResourceTable&)>;
    using Failed = std::function<void(const std::vector<std::string>&)>;

    std::vector<std::string> ResourcesId;
    /// For each resource that arrives, with all that the caller has got so far. Without this nobody waits for them:
    /// they are only brought up to date.
    Delivered OnSuccess;
    Failed OnFailed;
    Delivered OnRetrySuccess;  ///< takes the place of `OnSuccess` once a failure has been told
    int Priority = 0;
    std::shared_ptr<qgas::QGASRequest> QGASRequest;
    ResourceTable Resources;  ///< that the caller has got so far; these aren't delivered again
    bool IsSilent = false;    ///< a repetition, which is not repeated itself

    bool IsWaitedFor(const std::string& resourceId) const;
    void RaiseProgress(int progress) const {
        if (QGASRequest) QGASRequest->SetProgress(progress);
    }
};

/// What the service says of a resource that the device lacks or has in an older version.
struct ResourceResponseModel {
    std::string resource_id, etag;
    std::string url;          ///< below each of the hosts
    int expiration_time = 0;  ///< see CachedResourceMeta

    REFLECT(ResourceResponseModel, (), resource_id, etag, url, expiration_time)
};

/// Gets resources over the network: asks the service which are new and downloads those from the hosts into the cache.
/// Only a few requests run at a time, the others wait by priority. What fails is tried again later, silently.
class ResourceRequests : public engine::Tracked {
public:
    /// `requestsQueueSize` requests run at a time; 0 is without limit.
    ResourceRequests(engine::Ref<engine::Component> requestHelper, net::IWebRequestProvider& webRequestProvider,
                     engine::Ref<QGASServerLink> serverLink, CacheController& cacheController,
                     CoordController& coordController, engine::Ref<json::IJsonProvider> jsonProvider,
                     engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider, int requestsQueueSize);

    /// The request lives until it has ended.
    std::weak_ptr<RequestResourceModel> RequestResource(RequestResourceModel model);
    int RequestsInProcess() const { return _requestsInProcess; }

private:
    using Request = std::shared_ptr<RequestResourceModel>;

    // Taking turns.
    bool HasFreeSlot() const { return _requestsQueueSize < 1 || _requestsInProcess < _requestsQueueSize; }
    void AddRequestToWaitList(const Request& request);
    void OnWaitedTooLong(const Request& request);
    bool DoNextRequestInWaitList();

    // A request's turn: the exchange with the service, then the downloads.
    engine::Routine Run(Request request);
    std::vector<std::byte> ContentRequestBody(const std::vector<std::string>& resourcesId) const;
    bool TryReadRecords(const RequestResourceModel& request, const net::WebRequestResponse& response,
                        std::vector<ResourceResponseModel>& records) const;
    void FinishCurrentResources(const Request& request, const std::vector<ResourceResponseModel>& records);
    engine::Routine DownloadResources(Request request, std::vector<ResourceResponseModel> records);
    void CacheResource(const RequestResourceModel& request, const ResourceResponseModel& record, const Bytes& content);

    // Silent repetitions, by the ids that they are for.
    void StartRequestSilentRetries(RequestResourceModel request);
    engine::Routine RetrySilently(RequestResourceModel request);
    void StopRetries(const std::vector<std::string>& resourcesId);

    engine::Ref<engine::Component> _requestHelper;
    net::IWebRequestProvider& _webRequestProvider;
    engine::Ref<QGASServerLink> _serverLink;
    CacheController& _cacheController;
    CoordController& _coordController;
    engine::Ref<json::IJsonProvider> _jsonProvider;
    engine::Ref<IRequestsHeadersProvider> _requestsHeadersProvider;
    const int _requestsQueueSize;

    int _requestsInProcess = 0;
    std::vector<Request> _waitList;
    std::map<std::vector<std::string>, engine::RoutineHandle> _retries;
};

}  // namespace quillora::qgas
