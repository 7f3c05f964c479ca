#pragma once

#include "net/queue/VNetworkRequestModel.h"

namespace quillora::net {

enum class VNetworkRequestType { Get, Post, Delete };

enum class VNetworkConfigSettings : std::uint32_t {
    UseRetryOnDataProcessingError = 1,
    UseAnalyticsOnDataProcessingError = 2,
    DefaultValue = 3
};

/// A request on its way through the queue. One of the stages holds it until it has ended.
struct VNetworkRequest {
    const std::uint64_t Id;
    const VNetworkRequestType Type;
    const VNetworkRequestModel Model;
    std::size_t AttemptNumber = 0;  ///< also counts those that found no network
    bool IsForceLastAttempt = false;
    std::unique_ptr<engine::WebRequest> GameboxWebRequest;  ///< of the running attempt
    std::optional<float> TimeOutSecondsLast;
    float LastAttemptSeconds = 0;
    std::optional<float> AttemptDelaySeconds;  ///< left until the next attempt

    std::size_t AttemptsLimit() const { return Model.RetryDelays.size() + 1; }
    bool HasTries() const { return AttemptNumber < AttemptsLimit(); }
    bool TimedOut() const { return TimeOutSecondsLast && *TimeOutSecondsLast < 0; }
    bool IsReadyToNewAttempt() const { return AttemptDelaySeconds && *AttemptDelaySeconds < 0; }

    /// With the response of the running attempt, if the reason is one that has it.
    VNetworkRequestFailedResult Failure(VNetworkRequestFailedReason reason, bool shouldSaveHandler = false) const;
};

using VNetworkRequestPtr = std::shared_ptr<VNetworkRequest>;
using VNetworkRequestCallback = std::function<void(const VNetworkRequestPtr&)>;
using VNetworkRequestFailCallback =
    std::function<void(const VNetworkRequestPtr&, const VNetworkRequestFailedResult&, bool canTryRetry)>;
using VNetworkRequestSuccessCallback =
    std::function<void(const VNetworkRequestPtr&, const VNetworkRequestSucceedResult&)>;

/// The requests of one stage, in their order.
class VNetworkRequestList {
public:
    /// None when it isn't here.
    VNetworkRequestPtr Find(std::uint64_t id) const;
    /// The same and removes it.
    VNetworkRequestPtr Take(std::uint64_t id);
    VNetworkRequestPtr TakeFirst() { return Take(_requests.front()->Id); }
    void Add(VNetworkRequestPtr request) { _requests.push_back(std::move(request)); }
    /// Before the first that satisfies the condition.
    template <class Condition>
    void AddBefore(VNetworkRequestPtr request, Condition condition) {
        _requests.insert(std::find_if(_requests.begin(), _requests.end(), condition), std::move(request));
    }
    bool IsEmpty() const { return _requests.empty(); }
    std::size_t Count() const { return _requests.size(); }
    /// The list must not change meanwhile.
    std::span<const VNetworkRequestPtr> All() const { return _requests; }
    /// As it is now; the list may change while the caller goes through it.
    std::vector<VNetworkRequestPtr> Snapshot() const { return _requests; }

private:
    std::vector<VNetworkRequestPtr> _requests;
};

}  // namespace quillora::net
