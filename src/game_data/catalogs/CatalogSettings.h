#pragma once

#include <span>

#include "core/data/PlatformDependantScriptableObject.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "game_data/catalogs/VexaPathHelper.h"

namespace kelda::vexa {

/// Where the level catalogs are downloaded from.
class IVexaNetworkConfig {
public:
    virtual ~IVexaNetworkConfig() = default;
    virtual VexaTarget Target() const = 0;
    virtual std::string ApiUrl() const = 0;  ///< without a slash at its end

    REFLECT(IVexaNetworkConfig, ())
};

class VexaNetworkConfig : public engine::Settings, public IVexaNetworkConfig {
public:
    VexaTarget Target() const override { return VexaTarget::Prod; }
    std::string ApiUrl() const override { return _prodUrl; }

private:
    std::string _prodUrl;

    REFLECT(VexaNetworkConfig, (engine::Settings, IVexaNetworkConfig), _prodUrl)
};

/// A catalog that ships with the game.
struct BuiltInCatalog {
    std::string Locale;
    std::string Catalog;                ///< an asset file
    std::vector<std::string> AbGroups;  ///< for whom it is meant; none: for everyone

    REFLECT(BuiltInCatalog, (), Locale, Catalog, AbGroups)
};

class DefaultCatalogsCollection : public engine::Settings {
public:
    /// The catalog for the first of the player's groups that has one, or else the one for everyone; none when there is
    /// neither. Letter case doesn't count.
    const BuiltInCatalog* Get(CatalogType type, const std::string& locale, std::span<const std::string> abGroups) const;

private:
    std::vector<BuiltInCatalog> _catalogsProd;
    std::vector<BuiltInCatalog> _catalogsProdDefault;  // for locales that the others lack

    REFLECT(DefaultCatalogsCollection, (engine::Settings), _catalogsProd, _catalogsProdDefault)
};

class BuiltInCatalogsProvider
    : public quillora::core::PlatformDependantScriptableObject<engine::Ref<DefaultCatalogsCollection>> {
    REFLECT(BuiltInCatalogsProvider, (engine::Settings), _assetAndroid)
};

}  // namespace kelda::vexa
