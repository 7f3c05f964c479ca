/*
 * Declares a context that makes its level services out of three reflected settings objects.
 */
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
    // All three must be set before `InitContainer` runs, which uses them without a check. Nothing
    // in this class assigns them.
    engine::Ref<VexaNetworkConfig> _networkConfig;
    engine::Ref<BuiltInLevelsConfigProvider> _builtInLevelsConfigProvider;
    engine::Ref<BuiltInCatalogsProvider> _defaultCatalogsProvider;

    REFLECT(VexaContext, (quillora::core::ScriptableContext), _networkConfig, _builtInLevelsConfigProvider,
            _defaultCatalogsProvider)
};

}  // namespace kelda::vexa
