#pragma once

#include <filesystem>

#include "Catalogs.h"

namespace quillora::tools {

/// From one version of a level to the next; the languages' versions lie in between.
inline constexpr std::uint32_t nextVersion = 10;

/// Writes the catalogs and their level files below the project's folder, as the game and its content hosts keep them,
/// in place of those that are there. A level whose file is another now gets its next version, as players may have the
/// old one, with a game begun on it. The pictures come from the assets of the running application.
///
///     assets/catalogs/catalog_prod_en_us.bytes
///     assets/levels/1/<level id>/<version>/level.bundle
///     services/pools/catalogs/catalog_daily_en_us.bytes, catalog_events_en_us.bytes
///     services/pools/levels/1/<level id>/<version>/level.bundle
void Write(const std::vector<Catalog>& catalogs, const std::filesystem::path& project);
/// What has been written of these editions.
std::vector<Catalog> Read(const std::vector<Edition>& editions, const std::filesystem::path& project);

}  // namespace quillora::tools
