#pragma once

#include "game/model/level/LevelConfig.h"
#include "game_data/levels/VexaLevelsDataLoader.h"

namespace kelda::vexa {

/// What a level file holds.
struct LevelBundleDataLoadResult {
    engine::Vec2i Size;  ///< in cells
    quillora::game::LevelBundleDataRecord LevelData;
    std::unique_ptr<engine::Bundle> File;  ///< has the pictures of the clues
};

/// Reads levels that are on the device.
class VexaLevelsDataProvider : public quillora::core::VInitializeBase {
public:
    explicit VexaLevelsDataProvider(engine::Ref<BuiltInLevelsConfig> builtInLevels);

    bool IsBuiltInLevel(const VexaLevel& level) const {
        return _builtInLevels->IsBuiltInLevel(level.LevelId, level.Version);
    }
    /// The level that ships with the game, or else the downloaded one; none when there is neither.
    std::optional<LevelBundleDataLoadResult> GetLevelBundleData(const VexaLevel& level, std::uint8_t quality) const;
    /// Downloads the next so many levels of the language that is played.
    void UpdateLevelsForDefaultGameMode(std::size_t capacity);

protected:
    void OnInitialize() override;

private:
    std::unique_ptr<engine::Bundle> OpenBuiltIn(const VexaLevel& level) const;
    std::unique_ptr<engine::Bundle> OpenCached(const VexaLevel& level, std::uint8_t quality) const;

    const engine::Ref<BuiltInLevelsConfig> _builtInLevels;
    engine::Ref<VexaCatalogDataProvider> _catalogs;
    engine::Ref<VexaLevelsDataLoader> _loader;

    REFLECT(VexaLevelsDataProvider, (quillora::core::VInitializeBase))
};

}  // namespace kelda::vexa
