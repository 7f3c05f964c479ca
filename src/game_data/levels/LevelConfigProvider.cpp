/*
 * Turns the stored file of a level into a playable config: it fetches the bundle, builds the
 * config, applies the modifications and hands the file to the assets. Callers get null both for a
 * missing level and for one that can't be built, but only the second is reported to analytics.
 */
#include "game_data/levels/LevelConfigProvider.h"

#include "core/di/ProjectContext.h"

namespace quillora::game {

void LevelConfigProvider::OnInitialize() {
    _levels = core::ProjectContext::GetInstance<kelda::vexa::VexaLevelsDataProvider>();
    SetInitialized();
}

std::shared_ptr<LevelConfig> LevelConfigProvider::GetLevelConfig(const kelda::vexa::VexaLevel& level,
                                                                 std::uint8_t quality,
                                                                 const std::string& analyticsId) const {
    auto loaded = _levels->GetLevelBundleData(level, quality);
    if (!loaded) return nullptr;
    try {
        // The config gets a bare pointer to the file, which `loaded` still owns at this point.
        auto config = std::make_shared<LevelConfig>(level, quality, loaded->Size, loaded->LevelData, analyticsId,
                                                    loaded->File.get());
        _levelModifier.ApplyModifications(*config);
        // Comes after everything that may reject the level: if building or modifying throws, the
        // file hasn't been handed over and goes away with `loaded`.
        engine::app().assets().adopt(std::move(loaded->File));  // the clues show its pictures
        return config;
    } catch (const std::exception& error) {
        platform::QuilloraAnalytics::GameHandledException("LevelConfigProvider",
                                                          platform::HandledExceptionReason::invalid_value,
                                                          std::to_string(level.LevelId), error.what());
        return nullptr;
    }
}

}  // namespace quillora::game
