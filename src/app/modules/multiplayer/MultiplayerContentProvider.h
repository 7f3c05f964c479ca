#pragma once

#include "game_data/catalogs/VexaCatalogDataProvider.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "modules/multiplayer/GameContracts.h"
#include "shell/locales/LocaleProvider.h"

namespace quillora::app {

/// The levels that friends play. Each language that has such games has a catalog of its own for them; a locale that
/// isn't named is the player's.
class MultiplayerContentProvider : public engine::Tracked {
public:
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    using VexaLevel = kelda::vexa::VexaLevel;
    struct FoundLevel {
        VexaLevel Level;
        std::string Locale;
        const MultiplayerContentProvider::Catalog* Catalog;  ///< until a newer one takes effect
    };

    MultiplayerContentProvider(engine::Ref<kelda::vexa::VexaCatalogDataProvider> catalogs,
                               engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader,
                               engine::Ref<multiplayer::IMultiplayerLocaleAdapter> localeAdapter,
                               engine::Ref<shell::LocaleProvider> localeProvider);

    /// Once.
    void Initialize() {
        Subscribe();
        FetchRemoteCatalogs();
    }
    /// From now on another language has the catalogs fetched.
    void Subscribe();
    void FetchRemoteCatalogs();
    /// `callback` hears whether there is a newer one, which `autoUpdate` lets take effect before.
    void FetchRemoteCatalog(bool autoUpdate, const std::string& locale, std::function<void(bool)> callback);
    // What has been fetched takes effect.
    void UpdateCatalog(const std::string& locale = {});
    void UpdateCatalogs();
    /// Downloads all levels of the player's language.
    void LoadLevelsInExistingCatalogs();

    /// In the player's language if that has it, else in the first that does. The version may be another one.
    std::optional<FoundLevel> FindLevelById(std::uint32_t levelId) const;
    std::optional<FoundLevel> FindLevelById(const std::string& locale, std::uint32_t levelId) const;
    /// None unless it lists the level in just that version.
    const Catalog* FindLevelCatalog(const std::string& locale, const VexaLevel& level) const;
    /// Its place in the catalog, from 1; -1 when it isn't there.
    int GetLevelNumber(const std::string& locale, std::uint32_t levelId) const;

private:
    std::vector<std::string> Locales() const;
    const Catalog* GetCatalog(const std::string& locale) const;

    const engine::Ref<kelda::vexa::VexaCatalogDataProvider> _vexaCatalogDataProvider;
    const engine::Ref<kelda::vexa::VexaLevelsDataLoader> _vexaLevelsDataLoader;
    const engine::Ref<multiplayer::IMultiplayerLocaleAdapter> _multiplayerLocaleAdapter;
    const engine::Ref<shell::LocaleProvider> _localeProvider;
};

}  // namespace quillora::app
