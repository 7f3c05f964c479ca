#pragma once

#include "game_data/levels/BuiltInLevelsConfig.h"
#include "game_data/levels/CachedLevelsMetaDataManager.h"
#include "game_data/levels/VexaCdnProvider.h"
#include "net/content/QLCSContentProvider.h"

namespace kelda::vexa {

enum class ContentCacheResult {
    Exists,  ///< was on the device already
    Cached,  ///< has been downloaded
    Failed
};

/// Downloads level files, most of them before they are played. Levels that ship with the game are never downloaded.
class VexaLevelsDataLoader : public quillora::core::VInitializeBase {
public:
    /// Seconds for each host while a player waits: a level has a few kilobytes, and there are two hosts.
    static constexpr float LevelLoadingTimeout = 7;

    VexaLevelsDataLoader(std::shared_ptr<quillora::qlcs::QLCSCachedContentProvider> contentProvider,
                         engine::Ref<BuiltInLevelsConfig> builtInLevels, engine::Ref<VexaCdnProvider> cdnProvider);

    quillora::qlcs::QLCSCachedContentProvider& ContentProvider() const { return *_contentProvider; }
    /// The first so many levels that the player should get, the nearest first.
    void LoadLevelsFromCatalog(const VexaRegularCatalogServerData* catalog, std::size_t capacity);
    /// One that the player waits for. Ask only for a level that can't be read from the device.
    void LoadLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog, std::function<void()> onSuccess,
                   std::function<void()> onFailed);
    void DeleteLevel(const VexaLevel& level, std::uint8_t quality);
    /// Forgets a file that turned out to be of no use, so that it can be downloaded again.
    void DiscardLevel(const VexaLevel& level, std::uint8_t quality);

    /// Of every level that is downloaded ahead.
    std::function<void(const VexaLevel&, ContentCacheResult)> OnLevelCached;

protected:
    void OnInitialize() override;

private:
    void CacheLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog, int priority);
    void OnResult(const VexaLevel& level, ContentCacheResult result);
    void OnRequestEnded(const VexaLevel& level, ContentCacheResult result);
    std::vector<std::string> HostsOf(const VexaRegularCatalogServerData& catalog) const;

    const std::shared_ptr<quillora::qlcs::QLCSCachedContentProvider> _contentProvider;
    const engine::Ref<BuiltInLevelsConfig> _builtInLevels;
    const engine::Ref<VexaCdnProvider> _cdnProvider;
    engine::Ref<CachedLevelsMetaDataManager> _cachedLevels;
    int _requestsInProgress = 0;

    REFLECT(VexaLevelsDataLoader, (quillora::core::VInitializeBase))
};

}  // namespace kelda::vexa
