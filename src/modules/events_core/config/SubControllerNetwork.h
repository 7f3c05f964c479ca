#pragma once

#include "engine/base/Ref.h"
#include "net/queue/VNetworkRequestModel.h"

namespace quillora::net {
class VNetwork;
}

namespace quillora::events {

class EventsController;

enum class PackageCallbackReason { Success, NoInternet, NoSpace, BadFile, Error };
ENUM_NAMES(PackageCallbackReason, Success, NoInternet, NoSpace, BadFile, Error)

/// How a request has ended.
struct RequestResult {
    bool Success = false;
    std::span<const std::byte> Data;  ///< of a configuration or a list of hosts; lasts as long as the call
    std::int64_t ResponseCode = 0;
    std::string Reason, Error;  ///< of a failure: the name of the queue's reason, and its message
    std::string Url;
};

/// Talks to the live-ops service and to the hosts of the packages. Nobody is called back after its end.
class SubControllerNetwork : public engine::Tracked {
public:
    using RequestCallback = std::function<void(const RequestResult&)>;
    using PackageRequestCallback = std::function<void(PackageCallbackReason, const RequestResult&)>;

    explicit SubControllerNetwork(EventsController& controller) : _controller(controller) {}

    /// In place of one that is under way. While no event type is enabled nothing is sent, and nobody is called.
    void RequestMasterConfig(RequestCallback onConfigReceived);
    /// Answers the request's id, as the next one does.
    std::uint64_t RequestCdn(RequestCallback onCdnReceived);
    /// Straight into the file.
    std::uint64_t RequestPackage(const std::string& packageUrl, const std::string& cdn,
                                 const std::filesystem::path& savePath, PackageRequestCallback onPackageReceived,
                                 PackageRequestCallback onAttemptFailed);
    void ForceRunLastAttempt(std::uint64_t requestId);
    void Abort(std::uint64_t requestId);

private:
    net::VNetworkRequestModel DocumentRequest(std::string url, RequestCallback callback);
    net::Headers MasterConfigHeaders() const;
    net::VNetwork& Queue() const;

    EventsController& _controller;
    std::uint64_t _configRequestId = 0;  // of the last one; aborting one that has ended does nothing
};

}  // namespace quillora::events
