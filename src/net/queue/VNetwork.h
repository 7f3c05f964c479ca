#pragma once

#include "net/queue/VNetworkDelayWait.h"
#include "net/queue/VNetworkExecute.h"
#include "net/queue/VNetworkPending.h"
#include "platform/config/IConfigController.h"

namespace quillora::net {

/// The queue through which the game asks its servers. It keeps a few requests on the wire, lets the others wait by
/// priority, and repeats those that failed for a passing reason after growing delays:
///
///     const auto id = network.Get({.Url = address, .DisposeDownloadHandlerAfterSuccess = false,
///                                  .OnSuccess = [](const auto& result) { use(result.DownloadHandler->text()); }});
///
/// Each request ends with one call of `OnSuccess` or `OnFailed`, which may come before `Get` returns.
class VNetwork : public engine::Tracked {
public:
    static constexpr std::uint8_t DefaultConcurrentRequestsLimit = 7;

    /// Both services are ready. With `usePingForRequests`, requests that check for a network first wait for the answer
    /// to a ping.
    VNetwork(engine::Ref<platform::INimboAppController> appController,
             engine::Ref<platform::IConfigController> configController,
             std::uint8_t concurrentRequestsLimit = DefaultConcurrentRequestsLimit,
             std::optional<VNetworkPingSettings> pingSettings = {}, bool usePingForRequests = false);
    ~VNetwork() override;

    // The request's id; ids count up from 1.
    std::uint64_t Get(VNetworkRequestModel model) { return Request(std::move(model), VNetworkRequestType::Get); }
    std::uint64_t Post(VNetworkRequestModel model) { return Request(std::move(model), VNetworkRequestType::Post); }
    std::uint64_t Delete(VNetworkRequestModel model) { return Request(std::move(model), VNetworkRequestType::Delete); }
    /// Wherever it is; none of its callbacks is called any more.
    void Abort(std::uint64_t requestId);
    /// Makes the current or the next attempt the last one. A request between two attempts goes on at once.
    void ForceRunLastAttempt(std::uint64_t requestId);

    std::size_t RequestsInProcessNow() const { return _requestsInProcess.Count(); }
    std::size_t RequestsInPendingNow() const { return _pending.Count(); }
    bool IsCanAddNewRequest() const {
        return RequestsInProcessNow() + RequestsInPendingNow() < _concurrentRequestsLimit;
    }
    static bool HasInternet();
    /// As the remote configuration has said last.
    VNetworkConfigSettings Settings() const { return _execute.Settings(); }
    VNetworkPing& Ping() { return _ping; }

private:
    std::uint64_t Request(VNetworkRequestModel model, VNetworkRequestType type);
    void TryExecuteRequest(const VNetworkRequestPtr& request);
    void AddRequestToWaitingList(const VNetworkRequestPtr& request);
    void OnRequestsSlotsChanged();

    void OnRequestFail(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool canUseRetry);
    void OnRequestDone(const VNetworkRequestPtr& request, const VNetworkRequestSucceedResult& result);
    void OnPendingFail(const VNetworkRequestPtr& request);
    void RetryOrFail(const VNetworkRequestPtr& request, const VNetworkRequestFailedResult& result, bool isRepeated);

    void OnConfigUpdated();
    void OnUpdate();

    const std::uint8_t _concurrentRequestsLimit;
    const bool _usePingForRequests;
    engine::Ref<platform::IConfigController> _configController;
    engine::Ref<VNetworkRequestHelper> _helper;
    std::uint64_t _requestsCreated = 0;

    // A request is in one of these until it has ended.
    VNetworkRequestList _waitList, _requestsInProcess;
    VNetworkPing _ping;
    VNetworkPending _pending;
    VNetworkDelayWait _delayWait;
    VNetworkExecute _execute;

    REFLECT(VNetwork, (engine::Tracked))
};

}  // namespace quillora::net
