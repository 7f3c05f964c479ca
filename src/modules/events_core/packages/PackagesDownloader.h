#pragma once

#include "core/time/DateTime.h"
#include "modules/events_core/config/CdnController.h"
#include "modules/events_core/packages/PackageOrder.h"

namespace quillora::platform {
class INimboUtils;
}

namespace quillora::events {

/// Fetches packages from one host after the other until size and checksum are right. All who ask for one version share
/// its download. Their callbacks may start and abort downloads.
class PackagesDownloader : public engine::Tracked {
public:
    /// Takes over the good file in the update folder; false when it can't.
    using PackageCallback = std::function<bool(const MasterConfigEventPackage&, const AnalyticsEventMeta&)>;

    explicit PackagesDownloader(SubControllerNetwork& network) : _network(network), _cdn(network) {}
    /// Asks for the hosts.
    void Initialize(engine::Ref<platform::INimboUtils> utils, PackageCallback addToRegistry,
                    PackageCallback addToUpdate);

    void Download(const MasterConfigEventPackage& package, PackageOrder order);
    /// Somebody waits for it: every host is asked once more and no oftener, and the service for the hosts if need be.
    void ForceRunLastAttempt(const MasterConfigEventPackage& package);
    /// Not while it waits for the next session.
    bool IsDownloading(const MasterConfigEventPackage& package) const;
    /// Nobody who has asked for it is called any more.
    void AbortDownload(const MasterConfigEventPackage& package);
    /// What waits or has failed gets another chance.
    void OnSessionChanged();

    struct PackageRequest {
        MasterConfigEventPackage Config;
        std::shared_ptr<AnalyticsEventMeta> AnalyticsMeta;
        std::vector<EventPackageDownloadCallback> Callbacks, CallbacksAttempt;
        bool UseColdUpdate = false, IsStarted = false, IsAborted = false;
        bool IsLastAttempt = false;  // on each host; until it has failed
        std::size_t CdnIndex = 0;
        core::DateTime StartTime;
        std::uint64_t RequestId = 0;  // in the queue
    };
    /// It isn't in process any more.
    engine::Event<const PackageRequest&> RequestAborted;

private:
    using Request = std::shared_ptr<PackageRequest>;

    Request Find(const MasterConfigEventPackage& package) const;
    std::vector<Request> Waiting() const;
    void StartWaiting();
    void FailWaiting();
    void Start(const Request& request, std::size_t cdnIndex);
    static void Fail(const Request& request, PackageCallbackReason reason);
    void OnPackageRequestResult(const Request& request, PackageCallbackReason reason, RequestResult result);
    void HandOver(const Request& request, const std::string& url);
    static void Invoke(const PackageRequest& request, std::vector<EventPackageDownloadCallback> callbacks,
                       PackageCallbackReason reason);

    SubControllerNetwork& _network;
    CdnController _cdn;
    engine::Ref<platform::INimboUtils> _utils;
    PackageCallback _addToRegistry, _addToUpdate;
    std::vector<Request> _inProcess;
};

}  // namespace quillora::events
