#pragma once

#include "game_data/catalogs/CatalogRecords.h"
#include "services/Content.h"

namespace services {

/// The levels that friends play in a language such as "en-US": some of those that come late in its own catalog, so that
/// few players know them. Empty for a language that has no levels.
kelda::vexa::VexaRegularCatalogServerData friendsCatalog(const Content& content, const std::string& locale);

}  // namespace services
