/*
 * Answers requests for resources from the cache first and leaves what the device lacks to
 * `_requests`. Bytes are read asynchronously, and `OnCacheRead` decides once every read has ended;
 * paths are looked up at once, and files that arrive later are waited for in a routine on the
 * helper component. When all is cached, the ids go to `ScheduleUpdate`, which gathers them for a
 * short while and asks for them in one request without callbacks. The asynchronous variants for
 * one resource wrap their callbacks with `ForOne` and go the same way.
 */
#include "net/resources/ResourcesProvider.h"

#include "core/extensions/Delays.h"
#include "engine/app/Application.h"
#include "engine/object/Object.h"
#include "net/resources/Analytics.h"

namespace quillora::qgas {

namespace {

constexpr float FileExistsTimeoutSeconds = 5, AccumulatingUpdateRequestsInterval = 0.1f;

/// Every routine of the client runs on it.
class RequestHelper : public engine::Component {};

engine::Component& MakeHelper() {
    engine::Object& object = engine::Object::create("[QGAS]RequestHelper");
    object.keepAcrossScenes();
    return object.add<RequestHelper>();
}

// A callback for one resource as one for many.

std::function<void(const ResourceTable&)> ForOne(const std::string& resourceId,
                                                 std::function<void(const Bytes&)> callback) {
    // An empty callback stays empty instead of being wrapped, so that a later test such as `if
    // (onRetrySuccess)` still works.
    if (!callback) return nullptr;
    return [resourceId, callback = std::move(callback)](const ResourceTable& resources) {
        callback(resources.at(resourceId));
    };
}
std::function<void(const ResourcesProvider::PathTable&)> ForOne(const std::string& resourceId,
                                                                std::function<void(const std::string&)> callback,
                                                                std::function<void()> onFailed) {
    if (!callback) return nullptr;
    return [resourceId, callback = std::move(callback), onFailed = std::move(onFailed)](const auto& paths) {
        // The table can lack the path, for instance when the file of a repeated download did not
        // appear in time; that is reported and ends in `onFailed`.
        if (const auto found = paths.find(resourceId); found != paths.end()) return callback(found->second);
        Analytics::SendGameHandledException(GameHandledException::invalid_value, resourceId, "Not path for resource");
        if (onFailed) onFailed();
    };
}
RequestResourceModel::Failed ForOne(std::function<void()> onFailed) {
    // Wraps even an empty `onFailed`, as `GetResourcesPathsAsync` calls the one it gets without a
    // test.
    return [onFailed = std::move(onFailed)](const auto&) {
        if (onFailed) onFailed();
    };
}

}  // namespace

// Members are built in the order of their declaration, which matters here: the helper comes before
// what runs on it, and the cache before `_coordController` and `_requests`, which are given it.
ResourcesProvider::ResourcesProvider(engine::Ref<platform::IConfigController> configController,
                                     engine::Ref<QGASServerLink> serverLink,
                                     engine::Ref<json::IJsonProvider> jsonProvider,
                                     engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider,
                                     int requestsQueueSize)
    : _serverLink(serverLink),
      _requestHelper(&MakeHelper()),
      _webRequestProvider(_requestHelper),
      _coordController(_requestHelper, _webRequestProvider, serverLink, _cacheController, jsonProvider,
                       requestsHeadersProvider),
      _requests(_requestHelper, _webRequestProvider, serverLink, _cacheController, _coordController, jsonProvider,
                requestsHeadersProvider, requestsQueueSize) {
    Analytics::Init(std::move(configController));
    _cacheController.ClearUnusedFiles();
}

ResourcesProvider::~ResourcesProvider() {
    if (_requestHelper) _requestHelper->object().destroy();
}

ResourcesProvider::Handle ResourcesProvider::GetResourcesAsBytesArrays(
    std::vector<std::string> resourcesId, std::function<void(const ResourceTable&)> onSuccess, Failed onFailed,
    std::function<void(const ResourceTable&)> onRetrySuccess, int priority) {
    const std::set<std::string> ids(resourcesId.begin(), resourcesId.end());
    const auto request = std::make_shared<RequestResourceModel>(
        RequestResourceModel{std::move(resourcesId), std::move(onSuccess), std::move(onFailed),
                             std::move(onRetrySuccess), priority, MakeHandle()});
    // One more than there are reads, and the last `finish()` below takes that one. So
    // `OnCacheRead` can't run before all reads are started, even if the cache answers immediately,
    // and it runs for an empty list as well. With two ids the count goes 3, 2, 1, 0.
    const auto left = std::make_shared<std::size_t>(ids.size() + 1);
    const auto finish = [self = engine::Ref(this), request, left] {
        if (--*left == 0 && self) self->OnCacheRead(*request);
    };
    for (const std::string& id : ids)
        _cacheController.ProvideResourceAsBytesArray(
            id, _serverLink->GetTimeout(),
            [request, id, finish](Bytes content) {
                request->Resources[id] = std::move(content);
                finish();
            },
            finish);
    finish();
    return request->QGASRequest;
}

// A partial set is delivered at once and then requested, with the cached contents in `Resources`
// to mark what the caller already has. Of two ids with one cached, `OnSuccess` gets a table of
// one, and the request names both ids but carries that one entry.
void ResourcesProvider::OnCacheRead(RequestResourceModel& request) {
    const auto isThere = [&](const std::string& id) { return request.Resources.contains(id); };
    const bool isComplete = std::all_of(request.ResourcesId.begin(), request.ResourcesId.end(), isThere);
    if (isComplete) request.RaiseProgress(100);
    // An empty list counts as complete, so its caller gets an empty table; if ids were named but
    // none is cached, nothing is told yet.
    if (isComplete || !request.Resources.empty()) request.OnSuccess(request.Resources);
    if (isComplete)
        ScheduleUpdate(request.ResourcesId);
    else
        _requests.RequestResource(request);
}

ResourcesProvider::Handle ResourcesProvider::GetResourceAsBytesArray(const std::string& resourceId,
                                                                     std::function<void(const Bytes&)> onSuccess,
                                                                     std::function<void()> onFailed,
                                                                     std::function<void(const Bytes&)> onRetrySuccess,
                                                                     int priority) {
    return GetResourcesAsBytesArrays({resourceId}, ForOne(resourceId, std::move(onSuccess)),
                                     ForOne(std::move(onFailed)), ForOne(resourceId, std::move(onRetrySuccess)),
                                     priority);
}

ResourcesProvider::Handle ResourcesProvider::GetResourcesPathsAsync(
    std::vector<std::string> resourcesId, std::function<void(const PathTable&)> onSuccess, Failed onFailed,
    std::function<void(const PathTable&)> onRetrySuccess, int priority) {
    const Handle handle = MakeHandle();
    PathTable paths;
    ResourceTable known;  // only the ids matter
    for (const std::string& id : resourcesId)
        if (std::string path; _cacheController.ProvideResourcePath(id, path)) {
            paths.emplace(id, path);
            known.emplace(id, Bytes());
        }
    const bool isComplete =
        std::all_of(resourcesId.begin(), resourcesId.end(), [&](const std::string& id) { return paths.contains(id); });
    if (isComplete) handle->SetProgress(100);
    if (isComplete || !paths.empty()) onSuccess(paths);
    if (isComplete) {
        ScheduleUpdate(resourcesId);
        return handle;
    }
    _requests.RequestResource({std::move(resourcesId),
                               WhenFilesAreReady([onSuccess, onFailed](const auto& ready, const auto& missing) {
                                   // Both callbacks can run for one delivery, when only some of
                                   // the files are there before the wait is over.
                                   if (!ready.empty()) onSuccess(ready);
                                   if (!missing.empty()) onFailed(missing);
                               }),
                               onFailed, WhenFilesAreReady([onRetrySuccess](const auto& ready, const auto&) {
                                   // Files that are still missing are not told of here: the table
                                   // just lacks them, and it can be empty.
                                   if (onRetrySuccess) onRetrySuccess(ready);
                               }),
                               priority, handle, std::move(known)});
    return handle;
}

std::function<void(const ResourceTable&)> ResourcesProvider::WhenFilesAreReady(FilesReady ready) {
    return [self = engine::Ref(this), ready = std::move(ready)](const ResourceTable& resources) {
        if (!self) return;
        std::vector<std::string> ids;
        for (const auto& [id, content] : resources) ids.push_back(id);
        self->_requestHelper->start(self->WaitForFiles(std::move(ids), ready));
    };
}

// The parameters are taken by value because the routine goes on after its caller has returned.
engine::Routine ResourcesProvider::WaitForFiles(std::vector<std::string> resourcesId, FilesReady ready) {
    const auto isReady = [this](const std::string& id) { return _cacheController.IsReady(id); };
    // Looks before it waits, so files that are already there cost no frame. Each frame takes its
    // length off the limit: at 0.02 seconds a frame, the wait is given up after about 250 frames.
    for (float left = FileExistsTimeoutSeconds;
         left > 0 && !std::all_of(resourcesId.begin(), resourcesId.end(), isReady);
         left -= engine::app().clock().deltaTime())
        co_await engine::nextFrame();
    PathTable paths;
    std::vector<std::string> missing;
    for (const std::string& id : resourcesId) {
        if (isReady(id))
            paths.emplace(id, _cacheController.GetPathToCachedFile(id));
        else
            missing.push_back(id);
    }
    ready(paths, missing);
}

ResourcesProvider::Handle ResourcesProvider::GetResourcePathAsync(
    const std::string& resourceId, std::function<void(const std::string&)> onSuccess, std::function<void()> onFailed,
    std::function<void(const std::string&)> onRetrySuccess, int priority) {
    return GetResourcesPathsAsync({resourceId}, ForOne(resourceId, std::move(onSuccess), onFailed), ForOne(onFailed),
                                  ForOne(resourceId, std::move(onRetrySuccess), onFailed), priority);
}

bool ResourcesProvider::GetResourcePath(const std::string& resourceId, std::string& resourcePath) {
    const bool isCached = _cacheController.ProvideResourcePath(resourceId, resourcePath);
    if (isCached)
        ScheduleUpdate({resourceId});
    else
        RequestResource(resourceId, 0);
    return isCached;
}

void ResourcesProvider::ScheduleUpdate(const std::vector<std::string>& resourcesId) {
    if (resourcesId.empty()) return;
    // Has to be read before the insertion: a non-empty set means that a delayed action is pending
    // and will take the new ids along. Scheduling a and b and then, within 0.1 seconds, b and c
    // gives one request for a, b and c.
    const bool isScheduled = !_resourcesToUpdate.empty();
    _resourcesToUpdate.insert(resourcesId.begin(), resourcesId.end());
    if (isScheduled) return;
    extensions::InvokeAction(
        *_requestHelper,
        [this] {
            // Emptied before the request is made, so that ids scheduled from then on start a new
            // delay.
            const auto ids = std::exchange(_resourcesToUpdate, {});
            _requests.RequestResource({.ResourcesId = {ids.begin(), ids.end()}});
        },
        AccumulatingUpdateRequestsInterval);
}

}  // namespace quillora::qgas
