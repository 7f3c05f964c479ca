/*
 * Makes the receivers of response bodies, turns a failed attempt into a result for the caller, and
 * looks requests up by id in a stage's list.
 */
#include "net/queue/VNetworkRequest.h"

namespace quillora::net {

DownloadHandlerProvider VNetworkDownloadHandlerProviders::BufferHandlerProvider() {
    return [] { return std::make_shared<engine::DownloadBuffer>(); };
}
DownloadHandlerProvider VNetworkDownloadHandlerProviders::FileHandlerProvider(std::filesystem::path path) {
    // Repeated calls give separate receivers for one and the same path.
    return [path = std::move(path)] { return std::make_shared<engine::DownloadFile>(path); };
}

VNetworkRequestFailedResult VNetworkRequest::Failure(VNetworkRequestFailedReason reason, bool shouldSaveHandler) const {
    using enum VNetworkRequestFailedReason;
    VNetworkRequestFailedResult result{.Url = Model.Url, .Reason = reason, .Attempt = static_cast<int>(AttemptNumber)};
    // The four named reasons leave ResponseCode at -1 and don't touch GameboxWebRequest, which may
    // therefore be null. Any other reason reads the response from it and needs it to be set.
    switch (reason) {
        case NoInternet:
            result.Message = "no internet";
            break;
        case TimeOut:
            result.Message = "timeout";
            break;
        case DownloadHandlerDisposed:
            result.Message = "download handler was disposed";
            break;
        case InvalidHeaders:
            result.Message = "Invalid headers";
            break;
        default:
            result.ResponseCode = GameboxWebRequest->responseCode();
            result.Message = GameboxWebRequest->error();
            if (shouldSaveHandler) result.DownloadHandler = GameboxWebRequest->downloadHandler();
    }
    return result;
}

namespace {
auto HasId(std::uint64_t id) {
    return [id](const VNetworkRequestPtr& request) { return request->Id == id; };
}
}  // namespace

VNetworkRequestPtr VNetworkRequestList::Find(std::uint64_t id) const {
    const auto found = std::find_if(_requests.begin(), _requests.end(), HasId(id));
    return found == _requests.end() ? nullptr : *found;
}

// Moving the pointer out before the erase keeps the request alive for the caller. The others keep
// their order, and an unknown id leaves the list as it was.
VNetworkRequestPtr VNetworkRequestList::Take(std::uint64_t id) {
    const auto found = std::find_if(_requests.begin(), _requests.end(), HasId(id));
    if (found == _requests.end()) return nullptr;
    VNetworkRequestPtr taken = std::move(*found);
    _requests.erase(found);
    return taken;
}

}  // namespace quillora::net
