/*
 * Keeps one shared request for each package version and takes it through the hosts until a file
 * passes the check. `Download` files the request and starts it if the hosts are known; otherwise
 * the events of `_cdn` start or fail whatever waits. Each answer ends up in
 * `OnPackageRequestResult`, which hands the file over, turns to the next host or fails the
 * request. A failed request stays in `_inProcess`, unstarted, so a later session can pick it up
 * again. `Initialize` has to come first, because `Start` needs `_utils`.
 */
#include "modules/events_core/packages/PackagesDownloader.h"

#include "core/time/VTime.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "modules/events_core/packages/PackagesUtils.h"
#include "platform/utils/NimboUtils.h"
#include "storage/files/CrcCalculator.h"

namespace quillora::events {

using enum PackageCallbackReason;

namespace {

std::string SubjectOf(const MasterConfigEventPackage& package) {
    return fmt::format("package_{}_{}", package.PackageType, package.PackageId);
}

/// Empty for a good file.
std::string FaultOf(const std::filesystem::path& file, const MasterConfigEventPackage& package) try {
    // Comes before the size, since `file_size` throws for a missing file.
    if (!std::filesystem::is_regular_file(file)) return "File not exists after download";
    if (const auto size = std::filesystem::file_size(file); size != package.SizeBytes)
        return fmt::format("File has wrong size after download. has: {}. need {}. remove", size, package.SizeBytes);
    // A checksum of 0 means that none is given: the right size is enough then.
    if (package.Crc == 0) return {};
    if (const auto crc = data_management::CrcCalculator::GetCrc(file); crc != package.Crc)
        return fmt::format("File has wrong crc after download. has: {}. need {}. remove", crc, package.Crc);
    return {};
} catch (const std::runtime_error& unreadable) {
    // Filesystem errors derive from `runtime_error`, so a file that can't be read counts as a bad
    // one.
    return unreadable.what();
}

/// Deletes a bad file.
bool CheckDownload(const MasterConfigEventPackage& package, std::string& error) {
    const auto file = PackagesUtils::GetPackagePathUpdateFull(PackagesUtils::MetaOf(package));
    error = FaultOf(file, package);
    // With an error code the deletion can't throw, and `error` keeps telling what was wrong with
    // the file.
    if (std::error_code ignored; !error.empty()) std::filesystem::remove(file, ignored);
    return error.empty();
}

}  // namespace

void PackagesDownloader::Initialize(engine::Ref<platform::INimboUtils> utils, PackageCallback addToRegistry,
                                    PackageCallback addToUpdate) {
    _utils = std::move(utils);
    _addToRegistry = std::move(addToRegistry);
    _addToUpdate = std::move(addToUpdate);
    // Subscribed before the request goes out, and after the callbacks are set, so that even an
    // immediate answer finds everything in place.
    _cdn.CdnReceived.subscribe(this, &PackagesDownloader::StartWaiting);
    _cdn.CdnFailed.subscribe(this, &PackagesDownloader::FailWaiting);
    _cdn.RequestCdn();
}

void PackagesDownloader::Download(const MasterConfigEventPackage& package, PackageOrder order) {
    Request request = Find(package);
    const bool isNew = !request;
    // The first order's config and meta stay for the whole download. Later orders add only their
    // callbacks and the wish for a cold update.
    if (isNew) request = _inProcess.emplace_back(new PackageRequest{.Config = package, .AnalyticsMeta = order.Meta});
    if (order.OnDone) request->Callbacks.push_back(std::move(order.OnDone));
    if (order.OnAttemptFailed) request->CallbacksAttempt.push_back(std::move(order.OnAttemptFailed));
    // One order that wants the cold update is enough to make the shared file wait for the next
    // start.
    request->UseColdUpdate |= order.UseColdUpdate;
    // An order for a known request never starts it, even if it has failed before. A new one for
    // the next session just stays in the list until `StartWaiting` comes by.
    if (!isNew || order.IsOnNewSession) return;
    if (_cdn.IsCdnCorrect())
        Start(request, 0);
    else
        _cdn.RequestCdn();
}

void PackagesDownloader::ForceRunLastAttempt(const MasterConfigEventPackage& package) {
    const Request request = Find(package);
    if (!request) return;
    // Set before the calls below. While the hosts are still awaited there is nothing in the queue
    // to hurry, so `Start` reads the flag later.
    request->IsLastAttempt = IsDownloading(package);
    if (request->IsStarted)
        _network.ForceRunLastAttempt(request->RequestId);
    else
        _cdn.ForceRunLastAttempt();
}

bool PackagesDownloader::IsDownloading(const MasterConfigEventPackage& package) const {
    const Request request = Find(package);
    return request && (request->IsStarted || _cdn.IsCdnAwaited());
}

void PackagesDownloader::AbortDownload(const MasterConfigEventPackage& package) {
    const Request request = Find(package);
    if (!request) return;
    // Marked first: answers still under way and a running `Invoke` look at this flag. The local
    // pointer keeps the request alive for the event after it has left the list.
    request->IsAborted = true;
    std::erase(_inProcess, request);
    _network.Abort(request->RequestId);
    RequestAborted.raise(*request);
}

void PackagesDownloader::OnSessionChanged() {
    if (_cdn.IsCdnCorrect())
        StartWaiting();
    else
        _cdn.OnSessionChanged();
}

PackagesDownloader::Request PackagesDownloader::Find(const MasterConfigEventPackage& package) const {
    // A package that differs only in url, size or checksum finds the request that is already
    // there.
    for (const Request& request : _inProcess)
        if (PackagesUtils::MetaOf(request->Config) == PackagesUtils::MetaOf(package)) return request;
    return nullptr;
}

std::vector<PackagesDownloader::Request> PackagesDownloader::Waiting() const {
    // A copy, because the callbacks run by the loops over it may change `_inProcess`.
    std::vector<Request> waiting = _inProcess;
    std::erase_if(waiting, [](const Request& request) { return request->IsStarted; });
    return waiting;
}

void PackagesDownloader::StartWaiting() {
    for (const Request& request : Waiting())
        if (!request->IsStarted && !request->IsAborted) Start(request, 0);
}

void PackagesDownloader::FailWaiting() {
    for (const Request& request : Waiting()) Fail(request, Error);
}

void PackagesDownloader::Start(const Request& request, std::size_t cdnIndex) {
    const MasterConfigEventPackage& package = request->Config;
    const std::int64_t space = _utils->GetAvailableDiskMemoryBytes();
    // Another host wouldn't help against a full disk, so this ends the round even if hosts are
    // left.
    if (space < package.SizeBytes) {
        Fail(request, NoSpace);
        return EventsCoreAnalytics::DownloadError(
            *request->AnalyticsMeta, SubjectOf(package), NoSpace,
            fmt::format("Available space: '{}'. Required: '{}'", space, package.SizeBytes), package.Url);
    }

    request->IsStarted = true;
    request->CdnIndex = cdnIndex;
    // Set anew for each host, so the time reported in the end covers only the host that delivered.
    request->StartTime = core::VTime::UtcNow();
    const auto ended = [self = engine::Ref(this), request](PackageCallbackReason reason, const RequestResult& result) {
        if (self) self->OnPackageRequestResult(request, reason, result);
    };
    const auto attemptFailed = [request](PackageCallbackReason reason, const RequestResult&) {
        Invoke(*request, request->CallbacksAttempt, reason);
    };
    // Say this call gets id 7 and is answered before it returns: the nested `Start` stores 8, and
    // max(8, 7) keeps 8.
    const std::uint64_t id = _network.RequestPackage(
        package.Url, _cdn.GetApi().at(cdnIndex),
        PackagesUtils::GetPackagePathUpdateFull(PackagesUtils::MetaOf(package)), ended, attemptFailed);
    // The queue may have answered already: then the next host has been asked, under a higher id, or a callback has
    // aborted a request whose id nobody knew yet.
    request->RequestId = std::max(request->RequestId, id);
    if (request->IsAborted) return _network.Abort(id);
    if (request->IsLastAttempt) _network.ForceRunLastAttempt(id);
}

/// It waits for the next session.
void PackagesDownloader::Fail(const Request& request, PackageCallbackReason reason) {
    // The request and its callbacks stay in `_inProcess`. The next round begins at the first host
    // again, and the same callbacks may hear of a success after this failure.
    request->IsStarted = request->IsLastAttempt = false;
    Invoke(*request, request->Callbacks, reason);
}

void PackagesDownloader::OnPackageRequestResult(const Request& request, PackageCallbackReason reason,
                                                RequestResult result) {
    if (request->IsAborted) return;
    if (reason == Success) {
        // Success only says that the transfer has ended. A file that fails the check leaves its
        // fault in `result.Error` and is treated like a failed host from here on.
        if (CheckDownload(request->Config, result.Error)) return HandOver(request, result.Url);
        reason = BadFile;
        result.Reason = "Bad File";
    }
    EventsCoreAnalytics::DownloadError(*request->AnalyticsMeta, SubjectOf(request->Config), result.Reason, result.Error,
                                       result.Url);
    // With three hosts the index goes 0, 1, 2; then 2 + 1 < 3 is false and the request fails. The
    // callbacks learn only the last host's reason.
    if (request->CdnIndex + 1 < _cdn.GetApi().size()) return Start(request, request->CdnIndex + 1);
    Fail(request, reason);
}

void PackagesDownloader::HandOver(const Request& request, const std::string& url) {
    const double seconds = (core::VTime::UtcNow() - request->StartTime).TotalSeconds();
    // A clock that was set back gives a negative span, which mustn't be cast to an unsigned
    // number: it counts as 0. 12.9 seconds become 12.
    request->AnalyticsMeta->Time = static_cast<std::uint32_t>(std::max(seconds, 0.));
    request->AnalyticsMeta->Url = url;
    // Out of the list before anyone is called, so a callback that orders the same version again
    // gets a new request.
    std::erase(_inProcess, request);
    const PackageCallback& add = request->UseColdUpdate ? _addToUpdate : _addToRegistry;
    // If the file can't be taken over, the callers get an error and no other host is tried, as the
    // request has already left the list.
    const bool isTaken = add(request->Config, *request->AnalyticsMeta);
    Invoke(*request, request->Callbacks, isTaken ? Success : Error);
}

// The callbacks come by value: one of them may call `Download` and so add to the request's own
// list. Those added meanwhile wait for the next result. The flag is read before each call, since
// any callback may abort.
void PackagesDownloader::Invoke(const PackageRequest& request, std::vector<EventPackageDownloadCallback> callbacks,
                                PackageCallbackReason reason) {
    for (const auto& callback : callbacks)
        if (!request.IsAborted) callback(reason);
}

}  // namespace quillora::events
