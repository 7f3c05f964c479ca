/*
 * Fetches content files from a list of hosts and joins requests for the same path into one
 * download. A new download tries the cache first, if its request allows, and then one host after
 * another until the content passes its CRC check and opens as a bundle. Content goes straight to a
 * file when a waiting request wants to keep it, otherwise into memory. Every ending takes the
 * download out of _downloads before the final callbacks run, so a callback may ask for the same
 * path again.
 */
#include "net/content/QLCSContentProvider.h"

#include "net/Call.h"
#include "net/content/QlcsAnalytics.h"
#include "storage/files/CrcCalculator.h"

namespace quillora::qlcs {

using data_management::CrcCalculator;

namespace {

constexpr int NotModified = 304;  // a success without a file

/// 0 where none is expected or it can't be calculated.
template <class Content>
std::uint32_t CrcOf(const Content& content, std::uint32_t expected) {
    // Stays 0 if the calculation fails. As the expected value isn't 0 then, the comparison that
    // follows counts this as a mismatch.
    std::uint32_t crc = 0;
    if (expected != 0) engine::guarded([&] { crc = CrcCalculator::GetCrc(content); });
    return crc;
}

void SendCrcFail(const QLCSContentRequest& request, std::size_t cdnIndex, std::uint32_t crc) {
    platform::QuilloraAnalytics::Create("qlcs_crcfail")
        .AddParam("module", QlcsAnalytics::Module)
        .AddParam("version", QlcsAnalytics::Version)
        .AddParam("path", request.ContentRelativePath)
        .AddParam("exp_crc", request.Crc)
        .AddParam("calc_crc", crc)
        .AddParam("cdn", request.CdnCollection[cdnIndex])
        .Send(false, "SendCrcFail");
}

}  // namespace

// Nobody waits for a bundle, so none has to be made. One joining request with OnSuccess changes
// this, which is why it is asked anew at each step.
bool QLCSContentProvider::Download::IsSilent() const {
    return std::none_of(Requests.begin(), Requests.end(), [](const auto& request) { return bool(request.OnSuccess); });
}
bool QLCSContentProvider::Download::AnyRequestUsesCache() const {
    return std::any_of(Requests.begin(), Requests.end(), [](const auto& request) { return request.CacheAvailable; });
}

QLCSContentProvider::QLCSContentProvider(engine::Ref<net::VNetwork> network, data_management::FileDataType contentType,
                                         const std::string& subfolder)
    : CacheController(CachedContentProvider(
          std::make_shared<data_management::FileBinaryDataProvider>(contentType, "com.quillora.qlcs/" + subfolder))),
      _network(std::move(network)) {}

void QLCSContentProvider::CacheContent(QLCSContentRequest request) {
    // A file that is already cached ends the call without any of the request's callbacks.
    if (ContentCached(request.ContentRelativePath)) return;
    // Without OnSuccess the request counts as silent: the file is stored but not opened.
    request.OnSuccess = nullptr;
    RequestContent(std::move(request));
}

void QLCSContentProvider::RequestContent(QLCSContentRequest request) {
    const std::uint64_t id = ++_contentRequestsCreated;
    // This and the flag below are copied out because the request is moved into the download before
    // they are used.
    const auto onRegister = request.OnRegister;
    const bool isCacheAvailable = request.CacheAvailable;
    // The path alone is the key. A request that joins takes over the running download, whose
    // hosts, CRC and priority come from First().
    const auto [place, isNew] = _downloads.try_emplace(request.ContentRelativePath);
    if (isNew) place->second = std::make_shared<Download>();
    const DownloadPtr download = place->second;
    download->Requests.push_back(std::move(request));
    // The caller has its id before a new download starts, and thus before it can succeed or fail.
    net::Call(onRegister, id);
    if (!isNew) return;

    // Only the request that opens the download decides whether the cache is read. Those that join
    // later just wait for its result.
    const auto bundle = isCacheAvailable ? CacheController.GetContent(download->Path()) : nullptr;
    if (bundle)
        Complete(download, bundle);
    else
        RequestContentFromServer(download);
}

void QLCSContentProvider::RequestContentFromServer(const DownloadPtr& download) {
    const QLCSContentRequest& first = download->First();
    // Reached with an empty host list. There is nothing to move on to, so it fails for good.
    if (download->CdnIndex >= first.CdnCollection.size()) return HandleRequestFailed(download, false);
    std::filesystem::path file;
    try {
        file = CacheController.GetContentAbsolutePath(download->Path());
    } catch (const std::exception& error) {
        QlcsAnalytics::SendGameHandledException(platform::HandledExceptionReason::invalid_value, download->Path(),
                                                error.what());
        // The path is as useless with any other host, so no further one is tried.
        return HandleRequestFailed(download, false);
    }

    using Providers = net::VNetworkDownloadHandlerProviders;
    // Fixed for this attempt only. Someone who wants the file may still join while it runs, which
    // OnBytesDownloaded deals with.
    const bool isToFile = download->AnyRequestUsesCache();
    const auto onSuccess = [self = engine::Ref(this), download,
                            isToFile](const net::VNetworkRequestSucceedResult& result) {
        if (!self) return;
        // This answer brings no content, so it is treated like a failure and the next host is
        // asked.
        if (result.ResponseCode == NotModified) return self->HandleRequestFailed(download);
        if (isToFile) return self->OnFileDownloaded(download);
        const auto bytes = result.DownloadHandler->bytes();
        // Copies the bytes before the handler is disposed of. That is done here because only
        // downloads to a file have it done for them.
        Bytes content(bytes.begin(), bytes.end());
        result.DownloadHandler->dispose();
        self->OnBytesDownloaded(download, std::move(content));
    };
    const auto onFailed = [self = engine::Ref(this), download](const auto&) {
        if (self) self->HandleRequestFailed(download);
    };
    // Host and path are joined without a separator, so each host must end with its own: "host/"
    // and "a/b" give "host/a/b".
    const std::uint64_t id = _network->Get({.Url = first.CdnCollection[download->CdnIndex] + download->Path(),
                                            .DownloadHandlerProvider = isToFile ? Providers::FileHandlerProvider(file)
                                                                                : Providers::BufferHandlerProvider(),
                                            .Priority = first.Priority,
                                            .TimeOutSeconds = first.TimeOutSeconds,
                                            .OnSuccess = onSuccess,
                                            .OnFailed = onFailed,
                                            .InternetCheck = first.InternetCheck,
                                            .DisposeDownloadHandlerAfterSuccess = isToFile,
                                            .RetryDelays = first.RetryDelays});
    // A request that failed at once has started the next host's, whose id is higher.
    download->NetworkRequestId = std::max(download->NetworkRequestId, id);
}

void QLCSContentProvider::OnFileDownloaded(const DownloadPtr& download) {
    const auto file = CacheController.GetContentAbsolutePath(download->Path());
    if (!std::filesystem::exists(file)) return HandleRequestFailed(download);
    const std::uint32_t crc = CrcOf(file, download->First().Crc);
    // Without an expected CRC both sides are 0, so the file passes.
    if (crc != download->First().Crc) {
        // Remembered because HandleRequestFailed moves on to the next host, and the report must
        // name the one that sent the wrong file.
        const std::size_t cdnIndex = download->CdnIndex;
        // The next host writes to the same path, so the bad file has to go before it is asked.
        CacheController.InvalidateCachedFile(download->Path());
        HandleRequestFailed(download);
        return SendCrcFail(download->First(), cdnIndex, crc);
    }
    CacheController.MarkContentCached(download->Path());
    if (download->IsSilent()) return CompleteSilently(download);
    CallOnCached(*download);
    // OnCached comes before OnSuccess. If the stored file can't be opened, GetContent gives
    // nothing and Complete tries the next host.
    Complete(download, CacheController.GetContent(download->Path()));
}

void QLCSContentProvider::OnBytesDownloaded(const DownloadPtr& download, Bytes content) {
    // An empty answer is a failure even when no CRC is expected.
    if (content.empty()) return HandleRequestFailed(download);
    const std::uint32_t crc = CrcOf(content, download->First().Crc);
    if (crc != download->First().Crc) {
        SendCrcFail(download->First(), download->CdnIndex, crc);
        return HandleRequestFailed(download);
    }
    // False because nothing has been stored; OnCached is then skipped and the bundle is made from
    // memory.
    if (!download->AnyRequestUsesCache()) return OnBytesCached(download, content, false);
    // Somebody has joined who wants to keep the file.
    CacheController.CacheContent(download->Path(), content, download->First().Crc,
                                 [self = engine::Ref(this), download, content](bool isCached) {
                                     if (self) self->OnBytesCached(download, content, isCached);
                                 });
}

void QLCSContentProvider::OnBytesCached(const DownloadPtr& download, const Bytes& content, bool isCached) {
    if (download->IsSilent()) {
        if (isCached) return CompleteSilently(download);
        // Silent requests that wanted the file got none, so the next host is tried. If nobody
        // wanted it kept, the download just ends without a callback.
        if (download->AnyRequestUsesCache()) return HandleRequestFailed(download);
        _downloads.erase(download->Path());
        return;
    }
    if (isCached) CallOnCached(*download);
    std::shared_ptr<engine::Bundle> bundle;
    try {
        // Opened from memory even when the file was stored, so a failed write doesn't keep the
        // bundle from those who wait.
        bundle = engine::Bundle::fromMemory(content);
    } catch (const std::exception& error) {
        QlcsAnalytics::SendGameHandledException(platform::HandledExceptionReason::read_exception, download->Path(),
                                                error.what());
    }
    Complete(download, bundle);
}

// Joining appends to Requests, which can move its elements and would break a loop over the
// original.
void QLCSContentProvider::CallOnCached(const Download& download) {
    // A copy: whoever joins from one of these calls finds the file there already.
    for (const auto requests = download.Requests; const auto& request : requests) net::Call(request.OnCached);
}

void QLCSContentProvider::CompleteSilently(const DownloadPtr& download) {
    _downloads.erase(download->Path());  // first, as a caller may find the file useless and ask for it again
    CallOnCached(*download);
}

void QLCSContentProvider::Complete(const DownloadPtr& download, const std::shared_ptr<engine::Bundle>& bundle) {
    if (!bundle) {
        // Content that doesn't open is no use in the cache either. Deleting it does nothing if no
        // file was written.
        CacheController.InvalidateCachedFile(download->Path());
        return HandleRequestFailed(download);
    }
    // Removed before the calls, so that a new request for this path starts its own download
    // instead of growing the list being walked. All callers share the one bundle.
    _downloads.erase(download->Path());
    for (const QLCSContentRequest& request : download->Requests) net::Call(request.OnSuccess, bundle);
}

void QLCSContentProvider::HandleRequestFailed(const DownloadPtr& download, bool isRetryAllowed) {
    // With three hosts the index goes from 0 to 1 to 2; the failure at 2 is final and reaches
    // every request that has joined.
    if (isRetryAllowed && download->CdnIndex + 1 < download->First().CdnCollection.size()) {
        ++download->CdnIndex;
        return RequestContentFromServer(download);
    }
    _downloads.erase(download->Path());
    for (const QLCSContentRequest& request : download->Requests) net::Call(request.OnFailed);
}

void QLCSContentProvider::ForceUseLastAttemptRequestContent(const std::string& relativePath) {
    const auto found = _downloads.find(relativePath);
    // Nothing is running for this path, perhaps because it has just finished, so there is nothing
    // to hurry.
    if (found == _downloads.end()) return;
    // Somebody waits: the hosts after this one get one attempt each, not minutes of retries.
    found->second->Requests.front().RetryDelays.clear();
    _network->ForceRunLastAttempt(found->second->NetworkRequestId);
}

bool QLCSCachedContentProvider::TryGetFullPath(const std::string& relativePath, std::string& fullPath) const {
    const bool isCached = IsCached(relativePath);
    // Emptied when the file isn't cached, so that the caller doesn't go on with an earlier path.
    fullPath = isCached ? CacheController.GetContentAbsolutePath(relativePath).string() : "";
    return isCached;
}

}  // namespace quillora::qlcs
