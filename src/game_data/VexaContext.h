#pragma once

#include "core/di/ProjectContext.h"
#include "game_data/levels/VexaLevelsDataProvider.h"

namespace kelda::vexa {

/// The services that have the levels of the game.
class VexaContext : public quillora::core::ScriptableContext {
public:
    VexaContext();

protected:
    void InitContainer() override;

private:
    engine::Ref<VexaNetworkConfig> _networkConfig;
    engine::Ref<BuiltInLevelsConfig> _builtInLevels;
    engine::Ref<DefaultCatalogsCollection> _defaultCatalogs;

    REFLECT(VexaContext, (quillora::core::ScriptableContext), _networkConfig, _builtInLevels, _defaultCatalogs)
};

}  // namespace kelda::vexa
