#pragma once

#include "game_data/games/GameInstanceData.h"
#include "game_data/migrations/MigrationStep.h"
#include "game_data/migrations/ObsoleteRecords.h"
#include "game_data/profile/MigrationFlagsManager.h"
#include "game_data/saves/SaveDataManager.h"

// The steps in the order in which they run: each may need what those before it have written.
namespace quillora::game {

/// The progress of the first version becomes that of the second.
class MigrateGameProfileStep : public AbstractMigrationStep {
public:
    using AbstractMigrationStep::AbstractMigrationStep;

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;
};

/// The one saved game becomes the first of many, and the opponents in English are chosen anew.
class MigrateGamesInProgressStep : public AbstractMigrationStep {
public:
    using AbstractMigrationStep::AbstractMigrationStep;

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;

private:
    static void MigrateOldBotType(UserProgressData& progress);
    BotType GetBotTypeForCurrentLocale(const UserProgressData& progress) const;
};

/// The saved game learns the version of its level.
class MigrateCurrentLevelVersionStep : public AbstractMigrationStep {
public:
    using AbstractMigrationStep::AbstractMigrationStep;

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;
};

/// Plain counts of plays become records of each level.
class MigrateLevelPlayCount : public AbstractMigrationStep {
public:
    using AbstractMigrationStep::AbstractMigrationStep;

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;
};

/// The one progress file becomes four, which are made here also on a new installation.
class MigrateUserProgressOptimisationStep : public AbstractMigrationStep {
public:
    MigrateUserProgressOptimisationStep(const storage::LocalStorage& localStorage, MigrationFlagsManager& flags)
        : AbstractMigrationStep(localStorage), _migrationFlagsManager(flags) {}

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;

private:
    /// Writes the record, with all that the old progress has more of.
    template <class T>
    std::shared_ptr<DudurazarLazyDataWrapper<T>> Split(const char* fileName, const UserProgressData* old);

    MigrationFlagsManager& _migrationFlagsManager;
};

/// The English catalogs got new levels on larger grids. As many of them as the player has finished of the old ones
/// count as skipped, and a first game that was left unfinished begins anew.
class MigrateEnCatalogTo7x9 : public AbstractMigrationStep {
public:
    MigrateEnCatalogTo7x9(const storage::LocalStorage& localStorage, MigrationFlagsManager& flags)
        : AbstractMigrationStep(localStorage), _migrationFlagsManager(flags) {}

protected:
    void MigrateInternal() override;
    void OnException(const std::exception& error) override;

private:
    void SkipLevels(ContentProgressData& progress, bool hasSavedGame) const;

    MigrationFlagsManager& _migrationFlagsManager;
};

}  // namespace quillora::game
