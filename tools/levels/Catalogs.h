#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "LevelMaker.h"

namespace quillora::tools {

struct CatalogLevel {
    std::uint32_t id, version;
    Level level;
};

struct Catalog {
    std::string locale;
    std::vector<CatalogLevel> levels;  ///< in the order in which they are offered; the tutorial first
};

/// Makes the catalogs of all languages. `share` below 1 makes only that part of each, which tests use.
std::vector<Catalog> MakeCatalogs(const std::filesystem::path& wordLists, std::uint64_t seed, double share = 1);

}  // namespace quillora::tools
