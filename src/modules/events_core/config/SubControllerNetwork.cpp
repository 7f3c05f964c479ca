/*
 * Turns what the module wants to fetch into requests for the queue, and the queue's answers into
 * RequestResult. The configuration and the list of hosts come back as bytes in memory through
 * DocumentRequest, while a package goes into a file. The handlers hold an engine::Ref to this
 * object and test it before they call back, so an answer that comes after its end is dropped. Only
 * the id of the configuration request is kept here; for the others the caller keeps the id for
 * Abort or ForceRunLastAttempt.
 */
#include "modules/events_core/config/SubControllerNetwork.h"

#include "engine/app/Application.h"
#include "modules/events_core/Constants.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/SubControllerEventsProcessor.h"
#include "modules/events_core/settings/EventCoreSettings.h"
#include "net/queue/VNetwork.h"
#include "platform/config/NimboAbController.h"

namespace quillora::events {

namespace {

RequestResult ResultOf(const net::VNetworkRequestFailedResult& failure) {
    // Success stays false and Data empty by their defaults.
    return {.ResponseCode = failure.ResponseCode,
            .Reason = std::string(engine::enumName(failure.Reason)),
            .Error = failure.Message,
            .Url = failure.Url};
}

std::string JoinAddress(std::string_view host, std::string_view path) {
    // One slash at most is taken from each side, so "host/" with "/a/b" and "host" with "a/b" both
    // give "host/a/b".
    if (host.ends_with('/')) host.remove_suffix(1);
    if (path.starts_with('/')) path.remove_prefix(1);
    return fmt::format("{}/{}", host, path);
}

}  // namespace

void SubControllerNetwork::RequestMasterConfig(RequestCallback onConfigReceived) {
    if (_controller.EventsProcessor().LiveSubs().empty()) return;
    auto request = DocumentRequest(_controller.Managers().Settings->Network().ConfigUrl(), std::move(onConfigReceived));
    request.Headers = MasterConfigHeaders();
    // 0 means that none has been sent yet. The old request is aborted before its id is
    // overwritten, since the id is the only hold on it.
    if (_configRequestId != 0) Abort(_configRequestId);
    _configRequestId = Queue().Get(std::move(request));
}

net::Headers SubControllerNetwork::MasterConfigHeaders() const {
    const EventsControllerInitializationManagers& game = _controller.Managers();
    std::vector<std::uint32_t> cached;
    std::vector<std::string> versions;
    // Two types "a" at version 3 and "b" at version 5, with the cached events 12 and 14, give
    // "12,14" in X-Nimbo-Cached and "a=3;b=5" in X-Nimbo-Submodule-Version.
    for (IEventTypeController* sub : _controller.EventsProcessor().LiveSubs()) {
        std::ranges::copy(sub->GetCachedEvents(), std::back_inserter(cached));
        versions.push_back(sub->EventTypeName() + "=" + sub->Version());
    }
    // Only qaid is a string of its own here; version is a reference, because of its "&".
    const std::string qaid = game.AppController->Qaid(), &version = engine::app().settings().version;
    net::Headers headers = {{"user-agent", qaid + "/" + version},
                            {"X-Nimbo-QAID", qaid},
                            {"X-Nimbo-Version", version},
                            {"X-Nimbo-Module-Version", std::string(Constants::Module.Version)},
                            {"X-Nimbo-AB", fmt::to_string(fmt::join(game.AbController->ActualGroups(), ","))}};
    // Without cached events the header is left out rather than sent empty; the banner type below
    // is treated the same way.
    if (!cached.empty()) headers.emplace_back("X-Nimbo-Cached", fmt::to_string(fmt::join(cached, ",")));
    if (const std::string type = game.AdapterBanner->GetBannerType(); !type.empty())
        headers.emplace_back("X-Nimbo-Banner-Type", type);
    headers.emplace_back("X-Nimbo-Submodule-Version", fmt::to_string(fmt::join(versions, ";")));
    return headers;
}

std::uint64_t SubControllerNetwork::RequestCdn(RequestCallback onCdnReceived) {
    return Queue().Get(DocumentRequest(_controller.Managers().Settings->Network().CdnUrl(), std::move(onCdnReceived)));
}

net::VNetworkRequestModel SubControllerNetwork::DocumentRequest(std::string url, RequestCallback callback) {
    const engine::Ref self(this);
    // Both handlers copy the callback, as either of them may be the one that runs.
    const auto answered = [self, callback](const net::VNetworkRequestSucceedResult& answer) {
        if (self)
            callback({.Success = true,
                      .Data = answer.DownloadHandler->bytes(),
                      .ResponseCode = answer.ResponseCode,
                      .Url = answer.Url});
        // Since DisposeDownloadHandlerAfterSuccess is false, the release is up to this handler,
        // also when the controller is gone. It comes after the callback because Data is only a
        // view, which the callback still reads.
        answer.DownloadHandler->dispose();
    };
    const auto failed = [self, callback](const net::VNetworkRequestFailedResult& failure) {
        if (self) callback(ResultOf(failure));
    };
    return {.Url = std::move(url),
            .TimeOutSeconds = static_cast<float>(_controller.Managers().Settings->Network().TimeoutConfig()),
            .OnSuccess = answered,
            .OnFailed = failed,
            .DisposeDownloadHandlerAfterSuccess = false};
}

std::uint64_t SubControllerNetwork::RequestPackage(const std::string& packageUrl, const std::string& cdn,
                                                   const std::filesystem::path& savePath,
                                                   PackageRequestCallback onPackageReceived,
                                                   PackageRequestCallback onAttemptFailed) {
    using enum PackageCallbackReason;
    const engine::Ref self(this);
    const auto arrived = [self, onPackageReceived](const net::VNetworkRequestSucceedResult& answer) {
        // No Data is passed, as the body is in the file at savePath. This callback isn't tested
        // for being empty, so onPackageReceived must be set.
        if (self) onPackageReceived(Success, {.Success = true, .ResponseCode = answer.ResponseCode, .Url = answer.Url});
    };
    // Makes a failure handler out of a callback. It serves both the final failure and each failed
    // attempt, and an empty callback is skipped, so onAttemptFailed may be left out.
    const auto tell = [self](PackageRequestCallback callback) {
        return [self, callback](const net::VNetworkRequestFailedResult& failure) {
            // Lack of internet is the one cause told apart here; the other failures become Error,
            // with the queue's own reason in the result.
            const bool isOffline = failure.Reason == net::VNetworkRequestFailedReason::NoInternet;
            if (self && callback) callback(isOffline ? NoInternet : Error, ResultOf(failure));
        };
    };
    return Queue().Get(
        {.Url = JoinAddress(cdn, packageUrl),
         .DownloadHandlerProvider = net::VNetworkDownloadHandlerProviders::FileHandlerProvider(savePath),
         .TimeOutSeconds = static_cast<float>(_controller.Managers().Settings->Network().TimeoutPackage()),
         .OnSuccess = arrived,
         .OnFailed = tell(onPackageReceived),
         .OnFailedAttempt = tell(std::move(onAttemptFailed))});
}

void SubControllerNetwork::ForceRunLastAttempt(std::uint64_t requestId) {
    Queue().ForceRunLastAttempt(requestId);
}

void SubControllerNetwork::Abort(std::uint64_t requestId) {
    Queue().Abort(requestId);
}

net::VNetwork& SubControllerNetwork::Queue() const {
    return *_controller.Managers().VNetwork;
}

}  // namespace quillora::events
