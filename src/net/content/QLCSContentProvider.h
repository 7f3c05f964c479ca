#pragma once

#include "net/content/QLCSCacheController.h"
#include "net/queue/VNetwork.h"

namespace quillora::qlcs {

/// A content file that a caller wants. Every callback may be absent.
struct QLCSContentRequest {
    std::string ContentRelativePath;
    std::vector<std::string> CdnCollection;         ///< hosts, the first to try first; the path follows directly
    std::uint32_t Crc = 0;                          ///< that the content must have; 0 is any
    std::function<void(std::uint64_t)> OnRegister;  ///< with the request's id, before anything else
    std::function<void()> OnCached;                 ///< the file has been downloaded and is on the device
    std::function<void(std::shared_ptr<engine::Bundle>)> OnSuccess;
    std::function<void()> OnFailed;
    // For the request queue.
    int Priority = 0;
    float TimeOutSeconds = 0;
    bool InternetCheck = true;
    std::vector<int> RetryDelays = net::VNetworkRequestModel::DefaultDelays;
    bool CacheAvailable = true;  ///< whether the file may come from the device and stay there
};

/// Gets content files from the first host that has them whole, and keeps them. Who asks for a file that is on its way
/// joins the one who asked first, whose hosts and settings hold.
class QLCSContentProvider : public engine::Tracked {
public:
    /// The files stand in a subfolder of their own.
    QLCSContentProvider(engine::Ref<net::VNetwork> network, data_management::FileDataType contentType,
                        const std::string& subfolder);

    bool ContentCached(const std::string& relativePath) const { return CacheController.ContentCached(relativePath); }
    /// Downloads the file for later, and calls nobody when it is there already.
    void CacheContent(QLCSContentRequest request);
    /// Without an `OnSuccess`, nobody is called either when the file is there already.
    void RequestContent(QLCSContentRequest request);
    /// If the file is on its way, the current or next attempt is the last with its host.
    void ForceUseLastAttemptRequestContent(const std::string& relativePath);
    void InvalidateContent(const std::string& relativePath) { CacheController.InvalidateCachedFile(relativePath); }

    QLCSCacheController CacheController;

private:
    struct Download {
        std::vector<QLCSContentRequest> Requests;  ///< in the order in which they joined
        std::uint64_t NetworkRequestId = 0;
        std::size_t CdnIndex = 0;

        const QLCSContentRequest& First() const { return Requests.front(); }
        const std::string& Path() const { return First().ContentRelativePath; }
        bool IsSilent() const;
        bool AnyRequestUsesCache() const;
    };
    using DownloadPtr = std::shared_ptr<Download>;

    void RequestContentFromServer(const DownloadPtr& download);
    void OnFileDownloaded(const DownloadPtr& download);
    void OnBytesDownloaded(const DownloadPtr& download, Bytes content);
    void OnBytesCached(const DownloadPtr& download, const Bytes& content, bool isCached);
    static void CallOnCached(const Download& download);
    void CompleteSilently(const DownloadPtr& download);
    void Complete(const DownloadPtr& download, const std::shared_ptr<engine::Bundle>& bundle);
    /// Goes on with the next host, if there is one and it may help.
    void HandleRequestFailed(const DownloadPtr& download, bool isRetryAllowed = true);

    engine::Ref<net::VNetwork> _network;
    std::map<std::string, DownloadPtr> _downloads;  ///< by relative path
    std::uint64_t _contentRequestsCreated = 0;

    REFLECT(QLCSContentProvider, (engine::Tracked))
};

/// For callers that read the files themselves.
class QLCSCachedContentProvider : public QLCSContentProvider {
public:
    using QLCSContentProvider::QLCSContentProvider;
    bool IsCached(const std::string& relativePath) const { return ContentCached(relativePath); }
    bool TryGetFullPath(const std::string& relativePath, std::string& fullPath) const;

private:
    REFLECT(QLCSCachedContentProvider, (QLCSContentProvider))
};

}  // namespace quillora::qlcs
