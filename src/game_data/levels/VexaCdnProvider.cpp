/*
 * Looks up the player's locale and its general catalog anew at each call, so a change of language
 * shows in the next one.
 */
#include "game_data/levels/VexaCdnProvider.h"

#include "core/di/ProjectContext.h"
#include "game_data/profile/UserProfileManager.h"

namespace kelda::vexa {

using quillora::game::UserProfileManager;

VexaCdnProvider::VexaCdnProvider(engine::Ref<VexaCatalogDataProvider> catalogs) : _catalogs(std::move(catalogs)) {
    DependOn<UserProfileManager>();
}

std::string VexaCdnProvider::Locale() const {
    return quillora::core::ProjectContext::GetInstance<UserProfileManager>()->Locale();
}

const CdnData* VexaCdnProvider::CdnData() const {
    const auto* catalog = _catalogs->GetCatalog(CatalogType::General, Locale());
    // Points into the catalog itself, so it is good only for as long as that catalog stays in
    // place.
    return catalog ? &catalog->CdnData : nullptr;
}

}  // namespace kelda::vexa
