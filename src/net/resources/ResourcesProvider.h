#pragma once

#include "net/resources/ResourceRequests.h"
#include "net/web/GameboxWebRequestProvider.h"
#include "platform/config/IConfigController.h"

namespace quillora::qgas {

/// Fonts, balance data and other content that a service delivers by id. What the device has is there at once, and is
/// brought up to date behind the player's back; the rest is downloaded. A missing id ends in `onSuccess` or `onFailed`;
/// after a failure the download is tried again later, and `onRetrySuccess` tells when it has worked.
///
/// `priority` orders what has to wait, higher first. The answer lets the caller follow the request.
class ResourcesProvider : public engine::Tracked {
public:
    using Handle = std::shared_ptr<QGASRequest>;
    using PathTable = std::map<std::string, std::string>;  ///< by id
    using Failed = RequestResourceModel::Failed;
    static constexpr int DefaultRequestsQueueSize = 4;

    ResourcesProvider(engine::Ref<platform::IConfigController> configController, engine::Ref<QGASServerLink> serverLink,
                      engine::Ref<json::IJsonProvider> jsonProvider,
                      engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider,
                      int requestsQueueSize = DefaultRequestsQueueSize);
    ~ResourcesProvider() override;

    /// Whether the device has it; no network.
    bool IsResourceCached(const std::string& resourceId) const { return _cacheController.IsResourceCached(resourceId); }

    /// `onSuccess` comes again whenever more has arrived, with all that there is.
    Handle GetResourcesAsBytesArrays(std::vector<std::string> resourcesId,
                                     std::function<void(const ResourceTable&)> onSuccess, Failed onFailed,
                                     std::function<void(const ResourceTable&)> onRetrySuccess = {}, int priority = 0);
    Handle GetResourceAsBytesArray(const std::string& resourceId, std::function<void(const Bytes&)> onSuccess,
                                   std::function<void()> onFailed,
                                   std::function<void(const Bytes&)> onRetrySuccess = {}, int priority = 0);

    // The same with the resources' files on the device.
    Handle GetResourcesPathsAsync(std::vector<std::string> resourcesId, std::function<void(const PathTable&)> onSuccess,
                                  Failed onFailed, std::function<void(const PathTable&)> onRetrySuccess = {},
                                  int priority = 0);
    Handle GetResourcePathAsync(const std::string& resourceId, std::function<void(const std::string&)> onSuccess,
                                std::function<void()> onFailed,
                                std::function<void(const std::string&)> onRetrySuccess = {}, int priority = 0);
    /// Now or not at all; what is missing is downloaded for the next time.
    bool GetResourcePath(const std::string& resourceId, std::string& resourcePath);

    /// Downloads it, or brings it up to date.
    void RequestResource(const std::string& resourceId, int priority) {
        _requests.RequestResource({.ResourcesId = {resourceId}, .Priority = priority});
    }
    /// Deletes it from the device.
    void InvalidateResource(const std::string& resourceId) { _cacheController.ClearCachedResource(resourceId); }

    int RequestsInProcess() const { return _requests.RequestsInProcess(); }

private:
    using FilesReady = std::function<void(const PathTable& paths, const std::vector<std::string>& missing)>;

    Handle MakeHandle() { return std::make_shared<QGASRequest>(++_lastResourceRequestId); }
    void OnCacheRead(RequestResourceModel& request);
    std::function<void(const ResourceTable&)> WhenFilesAreReady(FilesReady ready);
    engine::Routine WaitForFiles(std::vector<std::string> resourcesId, FilesReady ready);
    void ScheduleUpdate(const std::vector<std::string>& resourcesId);

    engine::Ref<QGASServerLink> _serverLink;
    engine::Ref<engine::Component> _requestHelper;
    net::GameboxWebRequestProvider _webRequestProvider;
    CacheController _cacheController;
    CoordController _coordController;
    ResourceRequests _requests;
    std::uint64_t _lastResourceRequestId = 0;
    std::set<std::string> _resourcesToUpdate;

    REFLECT(ResourcesProvider, (engine::Tracked))
};

}  // namespace quillora::qgas
