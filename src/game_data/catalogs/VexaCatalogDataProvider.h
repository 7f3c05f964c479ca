#pragma once

#include "game_data/catalogs/StoredCatalogs.h"
#include "game_data/catalogs/VexaRemoteCatalogLoader.h"

namespace kelda::vexa {

/// Has the list of levels of each locale. A downloaded catalog takes effect only when `UpdateLocalCatalogs` is called,
/// so that nothing changes under a running game.
class VexaCatalogDataProvider : public quillora::core::VInitializeBase, public ISavedCatalogEtagProvider {
public:
    VexaCatalogDataProvider(engine::Ref<IVexaNetworkConfig> networkConfig,
                            engine::Ref<DefaultCatalogsCollection> builtInCatalogs);

    /// For those who read the catalogs before this service runs.
    static std::shared_ptr<CatalogsStorageDataWrapper> CreateDataWrapper(
        const quillora::storage::LocalStorage& storage);

    /// None for a type that isn't kept.
    const StoredCatalogs* GetCatalogs(CatalogType type) const;
    /// None when the locale has no such catalog. It stays in place until the next update.
    const VexaRegularCatalogServerData* GetCatalog(CatalogType type, const std::string& locale) const;
    /// The one that ships with the game, whatever has been downloaded since; none when there is none.
    std::optional<VexaRegularCatalogServerData> ReadBuiltInCatalog(CatalogType type, const std::string& locale) const;
    std::string GetEtagOfSavedCatalog(CatalogType type, const std::string& locale) const override;
    /// The catalogs have been written.
    engine::Event<> OnDataUpdate;

    bool HasPendingCatalogs() const { return !_loader->PendingCatalogs().empty(); }
    void FetchRemoteCatalogs(CatalogType type) { _loader->FetchRemoteCatalogs(type); }
    void FetchRemoteCatalog(CatalogType type, const std::string& locale,
                            VexaRemoteCatalogLoader::Callback callback = nullptr) {
        _loader->FetchRemoteCatalog(type, locale, std::move(callback));
    }
    /// Applies everything that was downloaded, and chooses anew among the type's built-in catalogs.
    void UpdateLocalCatalogs(CatalogType type);
    /// Applies this one if it was downloaded.
    void UpdateLocalCatalog(CatalogType type, const std::string& locale);

protected:
    void OnInitialize() override;

private:
    StoredCatalogs* Catalogs(CatalogType type) const;
    void ApplyDefaultCatalog(CatalogType type, const std::string& locale);
    void ApplyPendingCatalogs(const std::function<bool(const VexaPendingCatalog&)>& isWanted);
    void ApplyDownloadedCatalog(const VexaPendingCatalog& pending);
    bool WriteCatalogsData();

    const engine::Ref<IVexaNetworkConfig> _networkConfig;
    const engine::Ref<DefaultCatalogsCollection> _builtInCatalogs;
    std::shared_ptr<CatalogsStorageDataWrapper> _wrapper;
    engine::Ref<quillora::platform::INimboAbController> _abController;
    std::unique_ptr<VexaRemoteCatalogLoader> _loader;

    REFLECT(VexaCatalogDataProvider, (quillora::core::VInitializeBase, ISavedCatalogEtagProvider))
};

}  // namespace kelda::vexa
