#pragma once

#include "engine/base/Event.h"
#include "modules/events_core/packages/PackageOrder.h"

namespace quillora::events {

class SubControllerPackages;

/// One package of an event and, beside it, the update that is fetched for the next start. What it tells is all about
/// the package itself.
class CommonEventPackageFileController : public engine::Tracked {
public:
    using Package = MasterConfigEventPackage;

    /// `update` may be none.
    CommonEventPackageFileController(Package package, const Package* update, SubControllerPackages& packages,
                                     std::shared_ptr<AnalyticsEventMeta> analyticsEventMeta);

    const Package& MainPackage() const { return _package; }
    /// However it went; also while a broken package waits for the next session.
    bool IsDownloadRequestFinished() const { return _isDownloadRequestFinished; }
    bool IsDownloaded() const { return _isDownloaded; }
    /// Why it isn't there; none while a later request may still bring it.
    std::optional<PackageCallbackReason> Problem() const;

    /// A package that is on the device is downloaded before this returns.
    void StartDownload();
    /// In place of the last update, whose file goes. May be none.
    void StartDownloadUpdates(const Package* update);
    void ForceRunLastAttempt();
    void StopDownload();
    void RestartDownload();
    /// With its update.
    void RemovePackage();
    void ReDownloadBrokenPackage(bool isOnNewSession);

    engine::Event<> RequestFinished, DownloadFinished;
    engine::Event<PackageCallbackReason> ProblemReceived;
    /// Another attempt follows.
    engine::Event<PackageCallbackReason> ProblemAttemptReceived;

private:
    const Package* Update() const { return _packageUpdate ? &*_packageUpdate : nullptr; }
    std::optional<Package> AsUpdate(const Package* update) const;
    PackageOrder Order();
    void RequestUpdate();
    void OnRequestEnded(PackageCallbackReason reason);

    const Package _package;
    std::optional<Package> _packageUpdate;
    SubControllerPackages& _controllerPackages;
    const std::shared_ptr<AnalyticsEventMeta> _analyticsEventMeta;
    bool _isDownloadRequestFinished = false, _isDownloaded = false;
    std::optional<PackageCallbackReason> _lastProblem;
};

}  // namespace quillora::events
