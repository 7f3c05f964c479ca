#pragma once

#include "net/queue/VNetworkRequest.h"

namespace quillora::net {

/// Holds requests between an attempt that failed and the next one.
class VNetworkDelayWait {
public:
    explicit VNetworkDelayWait(VNetworkRequestCallback executeRequest) : _executeRequest(std::move(executeRequest)) {}

    void ProcessRequest(const VNetworkRequestPtr& request);
    void Update();
    // False when the request isn't here.
    bool TryForceRunLastAttempt(std::uint64_t requestId);
    bool TryAbortRequest(std::uint64_t requestId) { return TakeRequest(requestId) != nullptr; }

private:
    VNetworkRequestPtr TakeRequest(std::uint64_t requestId);

    VNetworkRequestList _delayWaitList;
    VNetworkRequestCallback _executeRequest;
};

}  // namespace quillora::net
