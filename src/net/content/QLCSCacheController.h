#pragma once

#include "engine/assets/Bundle.h"
#include "engine/base/Ref.h"
#include "net/content/CachedContentProvider.h"

namespace quillora::qlcs {

/// The downloaded content files of one client and what is known of them. A file counts as cached when it is complete
/// and on the list. Everything is called on the main thread; no operation throws, what fails is reported.
class QLCSCacheController : public engine::Tracked {
public:
    explicit QLCSCacheController(CachedContentProvider cachedContentProvider)
        : _cachedContentProvider(std::move(cachedContentProvider)) {}

    bool ContentCached(const std::string& relativePath) const;
    /// Throws for a path that leads out of the client's folder.
    std::filesystem::path GetContentAbsolutePath(const std::string& relativePath) const;
    /// None when it isn't cached, or is damaged and therefore deleted.
    std::shared_ptr<engine::Bundle> GetContent(const std::string& relativePath);
    /// Puts a file that is there on the list.
    void MarkContentCached(const std::string& relativePath);
    /// Writes the file in the background and puts it on the list, unless it has another CRC-32 than expected; 0 expects
    /// none. Then tells whether it is cached.
    void CacheContent(const std::string& relativePath, Bytes content, std::uint32_t crc,
                      std::function<void(bool)> onDone);
    /// Deletes the file, at once so that no later download can be hit, and the folders that it leaves empty.
    void InvalidateCachedFile(const std::string& relativePath);

private:
    bool FileExists(const std::string& relativePath) const;

    CachedContentProvider _cachedContentProvider;
};

}  // namespace quillora::qlcs
