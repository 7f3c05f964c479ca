/*
 * Requests gather while one ping runs, started by the first of them, and its answer sends those
 * still waiting to either the execute or the fail callback.
 */
#include "net/queue/VNetworkPending.h"

namespace quillora::net {

VNetworkPending::VNetworkPending(VNetworkPing& ping, VNetworkRequestCallback failRequest,
                                 VNetworkRequestCallback executeRequest)
    : _ping(ping), _failRequest(std::move(failRequest)), _executeRequest(std::move(executeRequest)) {}

void VNetworkPending::ProcessRequest(const VNetworkRequestPtr& request) {
    _pendingList.Add(request);
    if (_pendingList.Count() == 1 && !_isCallbackProcessing) _ping.Ping({this, &VNetworkPending::OnPingReceived});
}

void VNetworkPending::OnPingReceived(bool isReachable) {
    _isCallbackProcessing = true;
    // The callbacks may abort or add requests, so the loop walks a copy, and Take skips what has
    // gone since. Requests added meanwhile start no ping of their own; the one after the loop
    // serves them.
    for (const auto& request : _pendingList.Snapshot())
        if (_pendingList.Take(request->Id)) (isReachable ? _executeRequest : _failRequest)(request);
    _isCallbackProcessing = false;
    if (!_pendingList.IsEmpty()) _ping.Ping({this, &VNetworkPending::OnPingReceived});
}

void VNetworkPending::HandOut(bool isReachable) {
    _ping.RemovePingCallback({this, &VNetworkPending::OnPingReceived});
    OnPingReceived(isReachable);
}

bool VNetworkPending::TryAbortRequest(std::uint64_t requestId) {
    if (!_pendingList.Take(requestId)) return false;
    if (_pendingList.IsEmpty() && !_isCallbackProcessing)
        _ping.RemovePingCallback({this, &VNetworkPending::OnPingReceived});
    return true;
}

}  // namespace quillora::net
