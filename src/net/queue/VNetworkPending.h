#pragma once

#include "net/queue/VNetworkPing.h"
#include "net/queue/VNetworkRequest.h"

namespace quillora::net {

/// Holds requests until a ping has told whether the network can be reached.
class VNetworkPending {
public:
    VNetworkPending(VNetworkPing& ping, VNetworkRequestCallback failRequest, VNetworkRequestCallback executeRequest);

    std::size_t Count() const { return _pendingList.Count(); }
    void ProcessRequest(const VNetworkRequestPtr& request);
    VNetworkRequestPtr Find(std::uint64_t requestId) const { return _pendingList.Find(requestId); }
    /// False when the request isn't here.
    bool TryAbortRequest(std::uint64_t requestId);
    // All that wait now, whatever the ping will say.
    void FailPendingRequests() { HandOut(false); }
    void ExecutePendingRequests() { HandOut(true); }

private:
    void HandOut(bool isReachable);
    void OnPingReceived(bool isReachable);

    VNetworkPing& _ping;
    VNetworkRequestList _pendingList;
    VNetworkRequestCallback _failRequest, _executeRequest;
    bool _isCallbackProcessing = false;
};

}  // namespace quillora::net
