#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/platform/Web.h"
#include "net/Headers.h"

namespace quillora::net {

enum class VNetworkRequestFailedReason {
    Undefined,
    DownloadHandlerDisposed,  ///< the receiver of the body was disposed of too early
    TimeOut,
    NoInternet,
    ResponseCode,  ///< the server answered with an error status
    MaxRetryAttemptsAchieved,
    ConnectionError,
    DataProcessingError,  ///< the body could not be taken
    InvalidHeaders
};
ENUM_NAMES(VNetworkRequestFailedReason, Undefined, DownloadHandlerDisposed, TimeOut, NoInternet, ResponseCode,
           MaxRetryAttemptsAchieved, ConnectionError, DataProcessingError, InvalidHeaders)

struct VNetworkRequestFailedResult {
    std::string Url = "not_set";
    VNetworkRequestFailedReason Reason = VNetworkRequestFailedReason::Undefined;
    std::int64_t ResponseCode = -1;
    int Attempt = -1;
    std::string Message;
    /// The body of an error status, if the model wants it kept. It belongs to whoever gets the result.
    std::shared_ptr<engine::DownloadHandler> DownloadHandler;
};

struct VNetworkRequestSucceedResult {
    std::string Url;
    engine::WebHeaders ResponseHeaders;
    std::int64_t ResponseCode = 0;
    int RetriesDone = 0;
    float LastAttemptSeconds = 0;  ///< that the successful attempt took
    std::shared_ptr<engine::DownloadHandler> DownloadHandler;
};

/// Says what becomes of a request with a header that can't be sent.
class IVNetworkHeaderStrategy {
public:
    virtual ~IVNetworkHeaderStrategy() = default;
    virtual bool IsNeedAbortRequest(const std::string& headerKey) const = 0;
};
class VNetworkHeaderStrategyAbort : public IVNetworkHeaderStrategy {
public:
    bool IsNeedAbortRequest(const std::string&) const override { return true; }
};

using DownloadHandlerProvider = std::function<std::shared_ptr<engine::DownloadHandler>()>;

struct VNetworkDownloadHandlerProviders {
    static DownloadHandlerProvider BufferHandlerProvider();
    /// The file, and the folder it stands in, are there when the whole body has arrived.
    static DownloadHandlerProvider FileHandlerProvider(std::filesystem::path path);
};

/// What a caller asks of `VNetwork`: `network.Get({.Url = address, .OnSuccess = [](const auto& result) { ... }})`.
struct VNetworkRequestModel {
    /// In seconds, before each repetition.
    static inline const std::vector<int> DefaultDelays{60, 120, 240, 300};

    std::string Url;
    /// Makes the receiver of the body for each attempt. Without one the body stays in memory; that of a DELETE is
    /// dropped.
    net::DownloadHandlerProvider DownloadHandlerProvider;
    int Priority = 0;  ///< higher ones leave the waiting list first
    net::Headers Headers;
    std::vector<std::byte> Data;
    float TimeOutSeconds = 0;  ///< of one attempt; 0 is none
    std::function<void(const VNetworkRequestSucceedResult&)> OnSuccess;
    std::function<void(const VNetworkRequestFailedResult&)> OnFailed;
    /// Only requests that ask for the network first are repeated.
    bool InternetCheck = true;
    bool DisposeDownloadHandlerAfterSuccess = true;  ///< before `OnSuccess`, which then can't read the body
    std::vector<int> RetryDelays = DefaultDelays;    ///< at most 254
    /// After every attempt that failed, the last one included.
    std::function<void(const VNetworkRequestFailedResult&)> OnFailedAttempt;
    std::shared_ptr<IVNetworkHeaderStrategy> HeaderStrategy = std::make_shared<VNetworkHeaderStrategyAbort>();
    bool DisposeDownloadHandlerAfterFailByProtocol = true;
};

}  // namespace quillora::net
