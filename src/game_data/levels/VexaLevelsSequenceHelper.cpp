#include "game_data/levels/VexaLevelsSequenceHelper.h"

#include "core/di/ProjectContext.h"
#include "game_data/saves/SaveDataManager.h"

namespace kelda::vexa {

std::vector<VexaLevel> VexaLevelsSequenceHelper::GetSequenceBasedOnProgress(
    const VexaRegularCatalogServerData* catalog) {
    if (!catalog) return {};
    auto levels = catalog->VexaContentLevels.Sequence;
    if (const auto saves = quillora::core::ProjectContext::GetInstance<quillora::game::SaveDataManager>()) {
        const auto& progress = saves->ContentProgress.LevelsProgressData();
        std::ranges::stable_sort(levels, {}, [&](const auto& level) { return progress.GetLevelRating(level.LevelId); });
    }
    return levels;
}

}  // namespace kelda::vexa
