#pragma once

#include <set>

#include "core/di/Initialize.h"
#include "game_data/catalogs/StoredCatalogs.h"

namespace kelda::vexa {

/// Remembers which levels have been downloaded.
class CachedLevelsMetaDataManager : public quillora::core::VInitializeBase {
public:
    CachedLevelsMetaDataManager();

    // False, or nothing, before this service is ready.
    bool IsLevelCached(const VexaLevel& level) const { return _cachedLevels.contains(level); }
    void AddCachedLevel(const VexaLevel& level);
    /// Its file was of no use.
    void RemoveCachedLevel(const VexaLevel& level);
    /// If something has changed since the last successful write. It also happens when the session ends.
    void Save();

protected:
    void OnInitialize() override;

private:
    std::set<VexaLevel> _cachedLevels;
    std::shared_ptr<CachedLevelsMetaDataWrapper> _wrapper;
    bool _isDirty = false;

    REFLECT(CachedLevelsMetaDataManager, (quillora::core::VInitializeBase))
};

}  // namespace kelda::vexa
