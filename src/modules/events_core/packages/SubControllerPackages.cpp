/*
 * Stands between the event types and the package code: it sorts out null packages, then passes the
 * call to the caching controller, its downloader or `QlrReader`. Orders and questions about a null
 * package are reported, while hurrying, aborting and removing one silently do nothing.
 * `Initialize` has to run before the first order, because it hands over the utilities that the
 * downloads need.
 */
#include "modules/events_core/packages/SubControllerPackages.h"

#include "localization/packages/HashValue.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/packages/QlrReader.h"
#include "platform/utils/NimboUtils.h"

namespace quillora::events {

using packages::HashValue;

namespace {

// Reports a null package under the name of the asking method. The callers put it left of `&&`, so
// that null answers false and is never dereferenced.
bool IsGiven(const MasterConfigEventPackage* package, const char* source) {
    if (!package)
        EventsCoreAnalytics::GameHandledExceptionInternal(source, ExceptionReason::invalid_value,
                                                          "Try check null package");
    return package != nullptr;
}

}  // namespace

// `Network()` is needed right here, but the managers only in `Initialize`.
SubControllerPackages::SubControllerPackages(EventsController& controller)
    : _controller(controller), _caching(controller.Network()) {}

void SubControllerPackages::Initialize() {
    // Before the subscription, so that a session that starts finds the downloader set up.
    _caching.InitializeAndApplyUpdates(_controller.Managers().NimboUtils);
    _controller.SessionStateChanged.subscribe(this, [this](platform::NimboSessionState state) {
        // Other session states don't wake the waiting downloads.
        if (state == platform::NimboSessionState::started) _caching.Downloader().OnSessionChanged();
    });
}

void SubControllerPackages::RequestDownloadPackage(Package package, PackageOrder order) {
    if (package) return _caching.Download(*package, std::move(order));
    // `order.Meta` has to be set even here, since the report takes the event's type and id from
    // it.
    EventsCoreAnalytics::GameHandledExceptionInternal(
        "RequestDownloadPackage", ExceptionReason::invalid_value,
        fmt::format("{}_{}", order.Meta->EventTypeName, order.Meta->EventId), "Try download null package");
    // The caller gets its answer during the call itself, so it isn't left waiting for a download
    // that never began.
    if (order.OnDone) order.OnDone(PackageCallbackReason::Error);
}

void SubControllerPackages::RequestForceLastAttempt(Package package) {
    if (package) _caching.Downloader().ForceRunLastAttempt(*package);
}

void SubControllerPackages::AbortDownloadPackage(Package package) {
    if (package) _caching.Downloader().AbortDownload(*package);
}

void SubControllerPackages::RemovePackage(Package package) {
    if (package) _caching.Remove(*package);
}

bool SubControllerPackages::IsPackageDownloaded(Package package, bool withVersionCheck) {
    return IsGiven(package, "IsPackageDownloaded") && _caching.IsPackageDownloaded(*package, withVersionCheck);
}

bool SubControllerPackages::IsPackageUpdateDownloaded(Package package) const {
    return IsGiven(package, "IsPackageUpdateDownloaded") && _caching.IsPackageDownloadedUpdatable(*package);
}

Bytes SubControllerPackages::GetQlrResourceBytes(std::uint32_t packageType, std::uint32_t packageId,
                                                 std::string_view name) const {
    return QlrReader::GetBytes(packageType, packageId, HashValue::Hash(name));
}

// Reads whatever version is in use. An update that waits for the next start isn't seen.
Bytes SubControllerPackages::GetQlrResourceBytes(std::uint32_t packageType, std::uint32_t packageId,
                                                 std::uint32_t hash) const {
    return QlrReader::GetBytes(packageType, packageId, hash);
}

std::string SubControllerPackages::GetQlrResourceString(std::uint32_t packageType, std::uint32_t packageId,
                                                        std::string_view name) const {
    // Hashes the name and then takes the same way as the overload below, so both find the same
    // resource.
    return QlrReader::GetString(packageType, packageId, HashValue::Hash(name));
}

std::string SubControllerPackages::GetQlrResourceString(std::uint32_t packageType, std::uint32_t packageId,
                                                        std::uint32_t hash) const {
    return QlrReader::GetString(packageType, packageId, hash);
}

}  // namespace quillora::events
