#pragma once

#include "game_data/catalogs/VexaCatalogDataProvider.h"

namespace kelda::vexa {

/// Knows the content hosts of the language that is played.
class VexaCdnProvider : public quillora::core::VInitializeBase {
public:
    explicit VexaCdnProvider(engine::Ref<VexaCatalogDataProvider> catalogs);

    /// None without a catalog of that language.
    const vexa::CdnData* CdnData() const;
    std::string Locale() const;

protected:
    void OnInitialize() override { SetInitialized(); }

private:
    const engine::Ref<VexaCatalogDataProvider> _catalogs;

    REFLECT(VexaCdnProvider, (quillora::core::VInitializeBase))
};

}  // namespace kelda::vexa
