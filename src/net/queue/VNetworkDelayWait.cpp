#include "net/queue/VNetworkDelayWait.h"

#include "engine/app/Application.h"

namespace quillora::net {

void VNetworkDelayWait::ProcessRequest(const VNetworkRequestPtr& request) {
    request->AttemptDelaySeconds = static_cast<float>(request->Model.RetryDelays.at(request->AttemptNumber - 1));
    _delayWaitList.Add(request);
}

void VNetworkDelayWait::Update() {
    for (const auto& request : _delayWaitList.All()) *request->AttemptDelaySeconds -= engine::app().clock().deltaTime();
    // Each start may change the list.
    while (true) {
        const auto waiting = _delayWaitList.All();
        const auto ready = std::ranges::find_if(waiting, &VNetworkRequest::IsReadyToNewAttempt);
        if (ready == waiting.end()) return;
        _executeRequest(TakeRequest((*ready)->Id));
    }
}

bool VNetworkDelayWait::TryForceRunLastAttempt(std::uint64_t requestId) {
    const VNetworkRequestPtr request = TakeRequest(requestId);
    if (!request) return false;
    request->IsForceLastAttempt = true;
    _executeRequest(request);
    return true;
}

VNetworkRequestPtr VNetworkDelayWait::TakeRequest(std::uint64_t requestId) {
    VNetworkRequestPtr request = _delayWaitList.Take(requestId);
    if (request) request->AttemptDelaySeconds.reset();
    return request;
}

}  // namespace quillora::net
