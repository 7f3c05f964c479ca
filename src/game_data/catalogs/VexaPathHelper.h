#pragma once

#include <filesystem>
#include <string>

#include "core/log/Tag.h"
#include "engine/base/Reflect.h"
#include "game/model/level/VexaLevel.h"

namespace kelda::vexa {

enum class CatalogType { None = -1, General, DailyChallenges, Multiplayer };
ENUM_NAMES(CatalogType, None, General, DailyChallenges, Multiplayer)

enum class VexaTarget { Prod, Test };
ENUM_NAMES(VexaTarget, Prod, Test)

struct VexaLogs {
    static inline const quillora::log::Tag Tag{"[VEXA]"};
};

/// Where catalogs and levels lie. A locale is a code such as "en-US".
struct VexaPathHelper {
    static constexpr char CatalogsStorageFileName[] = "catalogs_storage";

    static std::filesystem::path GetCatalogDirectory(CatalogType type);
    /// "en_us"
    static std::string FormatLocale(std::string locale);
    static std::string GetCatalogFileName(const std::string& target, const std::string& locale);
    static std::string GetCatalogFileName(VexaTarget target, const std::string& locale) {
        return GetCatalogFileName(std::string(engine::enumName(target)), locale);
    }
    /// Where a downloaded catalog waits until it is applied.
    static std::filesystem::path GetCatalogPath(VexaTarget target, CatalogType type, const std::string& locale);
    /// Below a content host, and in the cache.
    static std::string GetLevelPath(const VexaLevel& level, std::uint8_t quality);
};

/// Reads the names that `GetCatalogFileName` gives. Both parts are empty for other names.
struct CatalogFilesHelper {
    static bool IsCatalogFileName(const std::string& name) { return !ExtractTarget(name).empty(); }
    static std::string ExtractTarget(const std::string& name);
    static std::string ExtractLocale(const std::string& name);
};

}  // namespace kelda::vexa
