#pragma once

#include <filesystem>

#include "Catalogs.h"

namespace quillora::tools {

/// Writes the catalogs and their level files below the project's folder, as the game and its content hosts keep them,
/// in place of those that are there. The pictures come from the assets of the running application.
///
///     assets/catalogs/catalog_prod_en_us.bytes
///     assets/levels/1/<level id>/<version>/level.bundle
///     services/pools/catalogs/catalog_daily_en_us.bytes, catalog_events_en_us.bytes
///     services/pools/levels/1/<level id>/<version>/level.bundle
void Write(const std::vector<Catalog>& catalogs, const std::filesystem::path& project);
/// What has been written of these editions.
std::vector<Catalog> Read(const std::vector<Edition>& editions, const std::filesystem::path& project);

}  // namespace quillora::tools
