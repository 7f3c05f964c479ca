#pragma once

#include "game_data/levels/LevelModifier.h"
#include "game_data/levels/VexaLevelsDataProvider.h"
#include "game_data/profile/UserProfileManager.h"

namespace quillora::game {

/// Makes playable levels from their files.
class LevelConfigProvider : public core::VInitializeBase {
public:
    LevelConfigProvider() {
        DependOn<UserProfileManager, kelda::vexa::VexaCatalogDataProvider, kelda::vexa::VexaLevelsDataProvider>();
    }

    /// None when the level isn't on the device or its file is bad.
    std::shared_ptr<LevelConfig> GetLevelConfig(const kelda::vexa::VexaLevel& level, std::uint8_t quality,
                                                const std::string& analyticsId) const;

protected:
    void OnInitialize() override;

private:
    engine::Ref<kelda::vexa::VexaLevelsDataProvider> _levels;
    LevelModifier _levelModifier;

    REFLECT(LevelConfigProvider, (core::VInitializeBase))
};

}  // namespace quillora::game
