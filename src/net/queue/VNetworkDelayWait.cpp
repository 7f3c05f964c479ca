#include "net/queue/VNetworkDelayWait.h"

#include "engine/app/Application.h"

namespace quillora::net {

void VNetworkDelayWait::ProcessRequest(const VNetworkRequestPtr& request) {
    request->AttemptDelaySeconds = static_cast<float>(request->Model.RetryDelays.at(request->AttemptNumber - 1));
    _delayWaitList.Add(request);
}

void VNetworkDelayWait::Update() {
    for (const auto& request : _delayWaitList.Snapshot()) {
        if (!request->AttemptDelaySeconds) continue;  // it left while others were handled
        *request->AttemptDelaySeconds -= engine::app().clock().deltaTime();
        if (request->IsReadyToNewAttempt()) _executeRequest(TakeRequest(request->Id));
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
