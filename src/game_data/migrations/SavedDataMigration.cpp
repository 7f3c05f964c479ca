/*
 * Runs the migration steps in a fixed order and stops at the first that fails. A step does its
 * work in MigrateInternal and reports failure by throwing, which Migrate turns into false. For an
 * unreadable old record it counts the starts in the preferences, then renames the files and runs
 * the step again without them. Helpers for the steps look up the profile's locale, a level in a
 * catalog, and turn failed writes into exceptions.
 */
#include "game_data/migrations/SavedDataMigration.h"

#include "engine/app/Application.h"
#include "engine/platform/Preferences.h"
#include "game_data/migrations/MigrationSteps.h"
#include "game_data/profile/UserProfileManager.h"

namespace quillora::game {

namespace {

/// False when it should be tried again at the next start. The count lies in the preferences.
bool IsGivenUp(const UselessRecord& record) {
    // With MayHeal set, the first failure stores 1 and the second stores 2, both giving false; the
    // third reaches 3, removes the key and gives true. Without MayHeal the first failure is
    // enough.
    constexpr int MostStarts = 3;
    engine::Preferences& preferences = engine::app().preferences();
    const std::string key = "unreadable_" + record.Name;
    const std::string* tries = preferences.find(key);
    const int starts = 1 + (tries ? std::atoi(tries->c_str()) : 0);
    if (!record.MayHeal || starts >= MostStarts) {
        preferences.remove(key);
        return true;
    }
    preferences.set(key, std::to_string(starts));
    return false;
}

bool PutAside(const UselessRecord& record) {
    std::error_code error;
    // After the first error the remaining files keep their names, and the result is false, so the
    // step isn't run again in this start.
    for (const auto& file : record.Files)
        if (!error) std::filesystem::rename(file, file + ".damaged", error);
    return !error;
}

}  // namespace

SavedDataMigration::SavedDataMigration(const storage::LocalStorage& localStorage,
                                       MigrationFlagsManager& migrationFlagsManager) {
    // The order matters: Migrate goes through the list from the front, and a step that fails holds
    // back those behind it.
    _migrationSteps.push_back(std::make_unique<MigrateGameProfileStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateGamesInProgressStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateCurrentLevelVersionStep>(localStorage));
    _migrationSteps.push_back(std::make_unique<MigrateLevelPlayCount>(localStorage));
    _migrationSteps.push_back(
        std::make_unique<MigrateUserProgressOptimisationStep>(localStorage, migrationFlagsManager));
    _migrationSteps.push_back(std::make_unique<MigrateEnCatalogTo7x9>(localStorage, migrationFlagsManager));
}

// Defined here because the header only declares AbstractMigrationStep, and the unique_ptr needs
// the complete type to delete a step.
SavedDataMigration::~SavedDataMigration() = default;

void SavedDataMigration::Migrate() {
    for (const auto& step : _migrationSteps)
        if (!step->Migrate()) return;
}

bool AbstractMigrationStep::Migrate() {
    try {
        MigrateInternal();
        return true;
    } catch (const UselessRecord& record) {
        OnException(record);
        // Evaluated from left to right: files are renamed only once the record is given up, and
        // the step runs again only if every rename worked. Another unreadable record in that run
        // comes back here in the same way.
        return IsGivenUp(record) && PutAside(record) && Migrate();
    } catch (const std::exception& error) {
        OnException(error);
        return false;
    }
}

std::string AbstractMigrationStep::GetProfileLocale() const {
    const auto profile = UserProfileManager::CreateDataWrapper(LocalStorage);
    // Without a file the answer is an empty string, and no new profile is made just to ask for its
    // locale.
    return profile->IsExistsOnDisk() ? profile->Data().Locale : "";
}

// Throws a plain runtime_error, so Migrate returns false at once, without counting starts or
// putting old files aside.
void AbstractMigrationStep::FailWrite(const storage::WriteResult& result) {
    throw std::runtime_error(fmt::format("{} {}", engine::enumName(result.FailureReason), result.Exception));
}

// Null when the locale has no catalog or the catalog has no such level. Otherwise the pointer
// leads into `catalogs` and is good only while that lives unchanged.
const kelda::vexa::VexaLevel* FindInCatalog(const kelda::vexa::VexaCatalogsStorageData& catalogs,
                                            const std::string& locale, std::uint32_t levelId) {
    const auto* stored = catalogs.Catalogs.find(locale);
    if (!stored) return nullptr;
    const auto& levels = stored->Catalog.VexaContentLevels.Sequence;
    const auto found = std::ranges::find(levels, levelId, &kelda::vexa::VexaLevel::LevelId);
    return found == levels.end() ? nullptr : &*found;
}

}  // namespace quillora::game
