#pragma once

#include <map>
#include <set>

#include "engine/base/Ref.h"
#include "net/resources/ResourceFiles.h"

namespace quillora::qgas {

/// Keeps remote resources on the device, each under its id, and the last list of hosts. Reading and writing goes on in
/// the background; callbacks come on the main thread.
class CacheController : public engine::Tracked {
public:
    CacheController();
    /// Deletes what has expired.
    void ClearUnusedFiles();

    /// An id that can't be one is reported, and counts as missing below.
    static bool ValidateResourceId(const std::string& resourceId);
    bool IsResourceCached(const std::string& resourceId) const;
    /// It is being written.
    bool IsCachingResource(const std::string& resourceId) const { return _cachingResources.contains(resourceId); }
    /// The resource is there, and whole.
    bool IsReady(const std::string& resourceId) const {
        return _files->Exists(resourceId) && !IsCachingResource(resourceId);
    }
    bool ProvideResourcePath(const std::string& resourceId, std::string& path) const;
    std::string GetPathToCachedFile(const std::string& resourceId) const { return _files->PathOf(resourceId); }
    /// Calls one of the two, `onFailed` also when it takes longer than the time in seconds; 0 is without limit.
    void ProvideResourceAsBytesArray(const std::string& resourceId, int timeOutSeconds,
                                     std::function<void(Bytes)> onSuccess, std::function<void()> onFailed);
    std::optional<CachedResourceMeta> GetCachedResourceMeta(const std::string& resourceId) const;

    /// Tells whether it has been written.
    void CacheResource(const std::string& resourceId, Bytes resourceContent, CachedResourceMeta meta,
                       std::function<void(bool)> onCachedStateUpdated);
    void UpdateResourceExpirationSeconds(const std::string& resourceId, int expirationSeconds);
    /// Also calls off the writes of it that are still to come.
    void ClearCachedResource(const std::string& resourceId);

    // The list of hosts, as text. Empty when there is none.
    void CacheCoord(const std::string& coordContent);
    std::string GetCoordsContent() const;
    void ClearCoordsContent();

private:
    const std::shared_ptr<ResourceFiles> _files;
    std::multiset<std::string> _cachingResources;
    std::map<std::string, std::stop_source> _writes;  ///< of the resources that are being written
};

}  // namespace quillora::qgas
