#pragma once

#include <functional>

#include "modules/tournaments/data/FileRecords.h"
#include "storage/LocalStorage.h"

namespace quillora::tournaments {

struct TournamentsPaths {
    static constexpr char Folder[] = "com.quillora.tournaments";
    static std::string Directory();
};

/// One of the module's saved records. A missing or damaged one reads as a new one.
template <class T>
class File : public storage::LazyDataWrapper<T> {
protected:
    void ValidateDataAfterRead(T& data) override {
        if constexpr (requires { data.DropDamage(); }) data.DropDamage();
    }
};
template <class T>
using FilePtr = std::shared_ptr<File<T>>;

/// What older versions know of a tournament; none when there is nothing.
using GetEventProgressData = std::function<std::optional<TournamentsEventProgressData>(const std::string& uuid)>;

class TournamentsEventProgressDataWrapper : public File<TournamentsEventProgressData> {
public:
    /// For the progress in that tournament, which may come from an older version.
    static std::shared_ptr<TournamentsEventProgressDataWrapper> Create(const storage::LocalStorage& storage,
                                                                       std::string waitedUuid = {},
                                                                       GetEventProgressData legacyProgress = {});

protected:
    TournamentsEventProgressData Create() override;

private:
    std::string _waitedUuid;
    GetEventProgressData _legacyProgress;
};

/// Opens the module's files. Two of the same file each have their own copy; the last one written stays.
struct TournamentsFiles {
    explicit TournamentsFiles(const storage::LocalStorage& storage) : Storage(storage) {}

    FilePtr<TournamentsSavedGameResultsData> SavedGameResults() const {
        return Open<TournamentsSavedGameResultsData>("saved_game_results");
    }
    FilePtr<TournamentsResponseData> Response() const { return Open<TournamentsResponseData>("tournaments_response"); }
    FilePtr<LastRequestData> LastRequest() const { return Open<LastRequestData>("last_request"); }
    FilePtr<UserTokenData> UserToken() const { return Open<UserTokenData>("user_token"); }
    FilePtr<TournamentsUiData> UiData() const { return Open<TournamentsUiData>("ui_data"); }
    FilePtr<CommonPersistentData> PersistentData() const { return Open<CommonPersistentData>("persistent_data"); }
    FilePtr<CachedResourcesData> CachedResources() const { return Open<CachedResourcesData>("cached_resources"); }
    FilePtr<TournamentInfoData> TournamentInfo() const { return Open<TournamentInfoData>("tournament_info"); }
    FilePtr<TournamentsMigrationData> MigrationData() const { return Open<TournamentsMigrationData>("migration_data"); }

    const storage::LocalStorage& Storage;

private:
    template <class T>
    FilePtr<T> Open(const std::string& name) const {
        return Storage.CreateDataWrapper<File<T>>(TournamentsPaths::Directory(), name);
    }
};

}  // namespace quillora::tournaments
