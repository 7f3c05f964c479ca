#pragma once

#include <filesystem>

#include "Catalogs.h"

namespace quillora::tools {

/// Writes the catalogs and their level files as the game and its content hosts keep them:
///
///     catalogs/catalog_prod_en_us.bytes
///     levels/1/<level id>/<version>/level.bundle
void Write(const std::vector<Catalog>& catalogs, const std::filesystem::path& folder);

}  // namespace quillora::tools
