#pragma once

#include "core/data/DataProvider.h"
#include "modules/tournaments/data/Files.h"

namespace quillora::tournaments {

/// Takes over what older versions kept in the settings store. A key goes only when its value is safe in a file; one
/// that couldn't be written is tried again at the next start.
class TournamentsMigrateToLocalStorageCommand {
public:
    TournamentsMigrateToLocalStorageCommand(data_management::IDataProvider& dataProvider, const TournamentsFiles& files)
        : _dataProvider(dataProvider), _files(files) {}

    void Execute();

private:
    void MoveGames(TournamentsMigrationData& migration);
    /// `store` answers whether the value is in its file.
    template <class T, class Store>
    void Move(const char* key, Store store);

    data_management::IDataProvider& _dataProvider;
    const TournamentsFiles& _files;
    bool _isComplete = true;
};

/// Adapts the files of versions up to 2.1.7, which also knew no total leaderboard by name, and sees to it that the
/// service hears of the upgrade.
class TournamentsMigrateTo21Command {
public:
    TournamentsMigrateTo21Command(const TournamentsFiles& files, File<CommonPersistentData>& persistentData)
        : _files(files), _persistentData(persistentData) {}

    void Execute();

private:
    bool IsNeeded() const;

    const TournamentsFiles& _files;
    File<CommonPersistentData>& _persistentData;
};

/// What a game hands over that has run tournaments of its own.
struct HostMigrationData {
    bool IsTutorialPopUpShown = false;
    std::optional<TournamentsSavedGameResultsData> SavedGames;
    std::string SavedUserToken, SavedTournament;
    std::optional<TournamentsEventProgressData> SavedTournamentProgress;
};

struct MigrateToTournamentModuleCommand {
    static void Execute(const HostMigrationData& migrationData, const storage::LocalStorage& storage);
};

}  // namespace quillora::tournaments
