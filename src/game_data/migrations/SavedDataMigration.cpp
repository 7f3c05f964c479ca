#include "game_data/migrations/SavedDataMigration.h"

#include "game_data/migrations/MigrationSteps.h"
#include "game_data/profile/UserProfileManager.h"

namespace quillora::game {

SavedDataMigration::SavedDataMigration(const storage::LocalStorage& localStorage,
                                       MigrationFlagsManager& migrationFlagsManager) {
    _migrationSteps.push_back(std::make_unique<MigrateGameProfileStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateGamesInProgressStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateCurrentLevelVersionStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateLevelPlayCount>(localStorage));
    _migrationSteps.push_back(
        std::make_unique<MigrateUserProgressOptimisationStep>(localStorage, migrationFlagsManager));
    _migrationSteps.push_back(std::make_unique<MigrateEnCatalogTo7x9>(localStorage, migrationFlagsManager));
}

SavedDataMigration::~SavedDataMigration() = default;

void SavedDataMigration::Migrate() {
    for (const auto& step : _migrationSteps)
        if (!step->Migrate()) return;
}

bool AbstractMigrationStep::Migrate() {
    try {
        MigrateInternal();
        return true;
    } catch (const std::exception& error) {
        OnException(error);
        return false;
    }
}

std::string AbstractMigrationStep::GetProfileLocale() const {
    const auto profile = UserProfileManager::CreateDataWrapper(LocalStorage);
    return profile->IsExistsOnDisk() ? profile->Data().Locale : "";
}

void AbstractMigrationStep::FailWrite(const storage::WriteResult& result) {
    throw std::runtime_error(fmt::format("{} {}", engine::enumName(result.FailureReason), result.Exception));
}

const kelda::vexa::VexaLevel* FindInCatalog(const kelda::vexa::VexaCatalogsStorageData& catalogs,
                                            const std::string& locale, std::uint32_t levelId) {
    const auto* stored = catalogs.Catalogs.find(locale);
    if (!stored) return nullptr;
    const auto& levels = stored->Catalog.VexaContentLevels.Sequence;
    const auto found = std::ranges::find(levels, levelId, &kelda::vexa::VexaLevel::LevelId);
    return found == levels.end() ? nullptr : &*found;
}

}  // namespace quillora::game
