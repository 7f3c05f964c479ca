#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "Level.h"

namespace quillora::tools {

struct CatalogLevel {
    std::uint32_t id, version;  ///< the version that it was read in, or its first one
    Level level;
};

struct Catalog {
    /// The main one ships with the game and begins with the tutorial; the others are pools for the services.
    enum class Kind { Main, Daily, Events };

    Kind kind;
    std::string locale;
    std::vector<CatalogLevel> levels;  ///< in the order in which they are offered
};

/// What is made for one locale.
struct Edition {
    struct List {
        Catalog::Kind kind;
        std::size_t count;
        std::uint32_t firstId;  ///< of the levels that have no id of their own; they follow one after the other
    };
    std::string locale, language, region;
    std::uint32_t version;  ///< the first of each level
    std::vector<List> lists;
};

std::vector<Edition> ShippedEditions();

struct Sources {
    std::filesystem::path words;  ///< the folder assets/words
    Measure measure;
    std::uint64_t seed = 1;
    std::vector<Catalog> former;  ///< whose levels stay as far as they can
};

/// The lists of all editions. Each edition takes one core; only the calling thread measures.
std::vector<Catalog> MakeCatalogs(const std::vector<Edition>& editions, const Sources& sources);

}  // namespace quillora::tools
