#pragma once

#include "game_data/catalogs/CatalogRecords.h"

namespace kelda::vexa {

struct VexaLevelsSequenceHelper {
    /// The catalog's levels as the player should get them: those that were played or skipped least come first, in the
    /// catalog's order.
    static std::vector<VexaLevel> GetSequenceBasedOnProgress(const VexaRegularCatalogServerData* catalog);
};

}  // namespace kelda::vexa
