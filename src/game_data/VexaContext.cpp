/*
 * Creates the services that find and load levels, and binds them in the container of this context.
 * `InitContainer` builds them in the order of their needs: the catalogs, the CDN provider that
 * refers to them, and then the loader, which gets the cache, the built-in levels and the CDN
 * provider.
 */
#include "game_data/VexaContext.h"

#include "game_data/saves/SaveDataManager.h"

namespace kelda::vexa {

using namespace quillora;

VexaContext::VexaContext() {
    DependOn<platform::INimboAbController, game::SaveDataManager, platform::INimboAppController>();
}

void VexaContext::InitContainer() {
    const auto catalogs =
        std::make_shared<VexaCatalogDataProvider>(_networkConfig, _defaultCatalogsProvider->GetForCurrentPlatform());
    // Refers to the same catalogs object that is bound below, so both work on one state.
    const auto cdnProvider = std::make_shared<VexaCdnProvider>(engine::Ref(catalogs.get()));
    const auto levelCache = std::make_shared<qlcs::QLCSCachedContentProvider>(
        core::ProjectContext::GetInstance<net::VNetwork>(), data_management::FileDataType::GameContent, "levels");
    const auto& builtInLevels = _builtInLevelsConfigProvider->GetForCurrentPlatform();
    auto& container = Container();
    container.Bind(std::make_shared<CachedLevelsMetaDataManager>());
    container.Bind(std::make_shared<VexaLevelsDataLoader>(levelCache, builtInLevels, engine::Ref(cdnProvider.get())));
    container.Bind(catalogs);
    container.Bind(std::make_shared<VexaLevelsDataProvider>(builtInLevels));
    container.Bind(cdnProvider);
    // Bound under its interface, so it is asked for as `IVexaNetworkConfig`.
    container.Bind(&engine::typeOf<IVexaNetworkConfig>(), core::Instance::borrowed(*_networkConfig));
}

}  // namespace kelda::vexa
