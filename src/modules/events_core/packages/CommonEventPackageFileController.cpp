#include "modules/events_core/packages/CommonEventPackageFileController.h"

#include "modules/events_core/packages/PackagesUtils.h"
#include "modules/events_core/packages/SubControllerPackages.h"

namespace quillora::events {

CommonEventPackageFileController::CommonEventPackageFileController(
    Package package, const Package* update, SubControllerPackages& packages,
    std::shared_ptr<AnalyticsEventMeta> analyticsEventMeta)
    : _package(std::move(package)), _controllerPackages(packages), _analyticsEventMeta(std::move(analyticsEventMeta)) {
    _packageUpdate = AsUpdate(update);
}

std::optional<PackageCallbackReason> CommonEventPackageFileController::Problem() const {
    const bool isOpen = _isDownloaded || _controllerPackages.IsPackageDownloading(_package);
    return isOpen ? std::nullopt : _lastProblem;
}

void CommonEventPackageFileController::StartDownload() {
    const engine::Ref self(this);  // whoever hears of the package may end the event
    if (!_isDownloaded) {
        PackageOrder order = Order();
        order.OnAttemptFailed = [self](PackageCallbackReason reason) {
            if (self) self->ProblemAttemptReceived.raise(reason);
        };
        _controllerPackages.RequestDownloadPackage(&_package, std::move(order));
    }
    if (self) RequestUpdate();
}

void CommonEventPackageFileController::StartDownloadUpdates(const Package* update) {
    if (AsUpdate(update) == _packageUpdate) return;
    _controllerPackages.AbortDownloadPackage(Update());
    _controllerPackages.RemovePackageUpdate(Update());
    _packageUpdate = AsUpdate(update);
    RequestUpdate();
}

void CommonEventPackageFileController::ForceRunLastAttempt() {
    if (!_isDownloaded) _controllerPackages.RequestForceLastAttempt(&_package);
}

void CommonEventPackageFileController::StopDownload() {
    _controllerPackages.AbortDownloadPackage(&_package);
    _controllerPackages.AbortDownloadPackage(Update());
}

void CommonEventPackageFileController::RestartDownload() {
    if (!_isDownloaded) _isDownloadRequestFinished = false;
    StopDownload();
    StartDownload();
}

void CommonEventPackageFileController::RemovePackage() {
    _controllerPackages.RemovePackage(&_package);
    _controllerPackages.RemovePackage(Update());
}

void CommonEventPackageFileController::ReDownloadBrokenPackage(bool isOnNewSession) {
    _controllerPackages.AbortDownloadPackage(&_package);
    _isDownloadRequestFinished = isOnNewSession;
    _isDownloaded = false;
    _controllerPackages.RemovePackage(&_package);
    PackageOrder order = Order();
    order.IsOnNewSession = isOnNewSession;
    _controllerPackages.RequestDownloadPackage(&_package, std::move(order));
}

std::optional<MasterConfigEventPackage> CommonEventPackageFileController::AsUpdate(const Package* update) const {
    // The same version under another address is the file in use, which must not go with the update.
    if (!update || PackagesUtils::MetaOf(*update) == PackagesUtils::MetaOf(_package)) return std::nullopt;
    return *update;
}

PackageOrder CommonEventPackageFileController::Order() {
    return {.Meta = _analyticsEventMeta, .OnDone = [self = engine::Ref(this)](PackageCallbackReason reason) {
                if (self) self->OnRequestEnded(reason);
            }};
}

void CommonEventPackageFileController::RequestUpdate() {
    if (Update() && !_controllerPackages.IsPackageUpdateDownloaded(Update()))
        _controllerPackages.RequestDownloadPackage(Update(), {.Meta = _analyticsEventMeta, .UseColdUpdate = true});
}

void CommonEventPackageFileController::OnRequestEnded(PackageCallbackReason reason) {
    _isDownloadRequestFinished = true;
    RequestFinished.raise();
    if (reason != PackageCallbackReason::Success) {
        _lastProblem = reason;
        return ProblemReceived.raise(reason);
    }
    _isDownloaded = true;
    DownloadFinished.raise();
}

}  // namespace quillora::events
