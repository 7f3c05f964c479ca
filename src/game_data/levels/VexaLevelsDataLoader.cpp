/*
 * Downloads level files in two ways: many from a catalog, ordered by priority, or one for a player
 * who waits. Both build the path from level and quality and take their hosts from `HostsOf`. The
 * results of the first way pass through `OnResult`, which records the level and raises
 * `OnLevelCached`, and a counter tells when the last request has ended and the list can be
 * written. The second way answers only the caller's callbacks.
 */
#include "game_data/levels/VexaLevelsDataLoader.h"

#include "core/di/ProjectContext.h"
#include "engine/platform/Files.h"
#include "game_data/levels/VexaLevelsSequenceHelper.h"
#include "net/Call.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::net::Call;

namespace {

/// Of a downloaded catalog that has no effect yet, as long as a saved game waits to be gone on with.
std::vector<std::string> HostsToCome(const std::string& locale) {
    const auto config = ProjectContext::GetInstance<IVexaNetworkConfig>();
    // No config, no file or a file that gives no catalog all end in an empty list.
    if (!config) return {};
    const auto file = engine::readFile(VexaPathHelper::GetCatalogPath(config->Target(), CatalogType::General, locale));
    std::optional<VexaRegularCatalogServerData> catalog;
    if (file) VexaSerializer::TryDeserialize(*file, catalog);
    return catalog ? catalog->CdnData.CdnCollection : std::vector<std::string>();
}

}  // namespace

VexaLevelsDataLoader::VexaLevelsDataLoader(std::shared_ptr<quillora::qlcs::QLCSCachedContentProvider> contentProvider,
                                           engine::Ref<BuiltInLevelsConfig> builtInLevels,
                                           engine::Ref<VexaCdnProvider> cdnProvider)
    : _contentProvider(std::move(contentProvider)),
      _builtInLevels(std::move(builtInLevels)),
      _cdnProvider(std::move(cdnProvider)) {
    DependOn<CachedLevelsMetaDataManager>();
}

void VexaLevelsDataLoader::OnInitialize() {
    _cachedLevels = ProjectContext::GetInstance<CachedLevelsMetaDataManager>();
    SetInitialized();
}

/// Those of the main catalog, which is the newest, serve the other catalogs too.
std::vector<std::string> VexaLevelsDataLoader::HostsOf(const VexaRegularCatalogServerData& catalog) const {
    // Three sources are tried in turn: the main catalog, the given one, and the main catalog that
    // is downloaded but not yet in use. If none names a host the list is empty.
    const auto* main = _cdnProvider->CdnData();
    if (main && !main->CdnCollection.empty()) return main->CdnCollection;
    // The shipped catalog names no hosts, nor do those of the events.
    return catalog.CdnData.CdnCollection.empty() ? HostsToCome(_cdnProvider->Locale()) : catalog.CdnData.CdnCollection;
}

void VexaLevelsDataLoader::LoadLevelsFromCatalog(const VexaRegularCatalogServerData* catalog, std::size_t capacity) {
    auto levels = VexaLevelsSequenceHelper::GetSequenceBasedOnProgress(catalog);
    // The minimum keeps `resize` from growing the list: with 5 levels and a capacity of 20, empty
    // levels would be added and requested.
    levels.resize(std::min(levels.size(), capacity));
    // The first level of the sequence is the most urgent: three levels get 3, 2 and 1. Built-in
    // ones use up a number too.
    int priority = static_cast<int>(levels.size());
    for (const auto& level : levels) {
        if (_builtInLevels->IsBuiltInLevel(level.LevelId, level.Version))
            Call(OnLevelCached, level, ContentCacheResult::Exists);
        else
            CacheLevel(level, *catalog, priority);
        --priority;
    }
    // Files that were already there are recorded without a request, so no later answer would cause
    // their write. Downloads still under way are written by `OnRequestEnded`.
    _cachedLevels->Save();
}

void VexaLevelsDataLoader::CacheLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog,
                                      int priority) {
    const auto path = VexaPathHelper::GetLevelPath(level, catalog.Meta.Quality);
    // Answers at once and leaves the counter alone, since no request was begun.
    if (_contentProvider->ContentCached(path)) return OnResult(level, ContentCacheResult::Exists);
    // Makes one callback for each outcome. They hold a reference that is tested when they run, as
    // the loader may be gone before the download ends.
    const auto tell = [self = engine::Ref(this), level](ContentCacheResult result) {
        return [=] {
            if (self) self->OnRequestEnded(level, result);
        };
    };
    // Counted before the request is handed over, so that an answer during the call finds it
    // counted.
    ++_requestsInProgress;
    _contentProvider->CacheContent({.ContentRelativePath = path,
                                    .CdnCollection = HostsOf(catalog),
                                    .Crc = level.Crc,
                                    .OnCached = tell(ContentCacheResult::Cached),
                                    .OnFailed = tell(ContentCacheResult::Failed),
                                    .Priority = priority});
}

void VexaLevelsDataLoader::OnRequestEnded(const VexaLevel& level, ContentCacheResult result) {
    OnResult(level, result);
    // Failures count as well: of three requests with one failure, the third answer brings the
    // count to 0 and causes the single write. The result is recorded first so that this write
    // includes it.
    if (--_requestsInProgress == 0) _cachedLevels->Save();
}

void VexaLevelsDataLoader::OnResult(const VexaLevel& level, ContentCacheResult result) {
    // A file that already existed is added too, which restores an entry that the list had lost.
    if (result != ContentCacheResult::Failed) _cachedLevels->AddCachedLevel(level);
    Call(OnLevelCached, level, result);
}

void VexaLevelsDataLoader::LoadLevel(const VexaLevel& level, const VexaRegularCatalogServerData& catalog,
                                     std::function<void()> onSuccess, std::function<void()> onFailed) {
    const auto path = VexaPathHelper::GetLevelPath(level, catalog.Meta.Quality);
    // A whole file that gives no level: another download would bring the same.
    if (_contentProvider->ContentCached(path)) return Call(onFailed);
    // The player waits, and would join a download that sleeps for up to a minute between two attempts.
    _contentProvider->ForceUseLastAttemptRequestContent(path);
    // The callbacks go straight to the caller: this way neither touches the counter nor records
    // the level. A later `CacheLevel` for it finds the file and adds it to the list.
    _contentProvider->RequestContent({.ContentRelativePath = path,
                                      .CdnCollection = HostsOf(catalog),
                                      .Crc = level.Crc,
                                      .OnCached = std::move(onSuccess),
                                      .OnFailed = std::move(onFailed),
                                      .TimeOutSeconds = LevelLoadingTimeout,
                                      .RetryDelays = {}});
}

void VexaLevelsDataLoader::DeleteLevel(const VexaLevel& level, std::uint8_t quality) {
    // Built-in levels are left alone, as their files belong to the game's assets. The list of
    // cached levels isn't changed here, unlike in `DiscardLevel`.
    if (!_builtInLevels->IsBuiltInLevel(level.LevelId, level.Version))
        _contentProvider->InvalidateContent(VexaPathHelper::GetLevelPath(level, quality));
}

void VexaLevelsDataLoader::DiscardLevel(const VexaLevel& level, std::uint8_t quality) {
    _contentProvider->InvalidateContent(VexaPathHelper::GetLevelPath(level, quality));
    // Only marks the list as changed; the removal reaches the disk with its next `Save`. Once the
    // file and the entry are gone, the level can be downloaded afresh.
    _cachedLevels->RemoveCachedLevel(level);
}

}  // namespace kelda::vexa
