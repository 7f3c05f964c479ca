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
    std::string tutorial;              ///< its script, a TutorialSettings asset
};

/// How many levels a catalog has and how they are known. The first has the id 1, the others one after the other.
struct Numbers {
    std::size_t count;
    std::uint32_t firstId, version;
};

/// The catalog of a language that has no regions.
Catalog MakeCatalog(const std::filesystem::path& wordList, const char* locale, const Numbers& numbers,
                    std::uint64_t seed);

/// All catalogs that ship.
std::vector<Catalog> MakeCatalogs(const std::filesystem::path& wordLists, std::uint64_t seed);

}  // namespace quillora::tools
