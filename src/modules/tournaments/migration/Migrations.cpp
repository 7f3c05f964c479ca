/*
 * Carries tournament data forward in three ways: from the settings store into files, from files of
 * an earlier module to the present form, and from what a host game hands over. The first goes key
 * by key through Move, and is closed by a flag in the migration file once no write has failed. The
 * handover shares that file: when it has stored games, it sets AreGamesMigrated, and a later run
 * of the first leaves the stored queue alone.
 */
#include "modules/tournaments/migration/Migrations.h"

#include "core/app/ApplicationUtils.h"
#include "modules/tournaments/Constants.h"
#include "modules/tournaments/migration/LegacyRecords.h"

namespace quillora::tournaments {

using modules::FailureReason;

namespace {

template <class T>
bool IsWritten(const FilePtr<T>& file) {
    return file->Write().IsSuccess();
}

void ReportUnreadable(const std::string& object, const std::string& message) {
    Module.ReportFailure("tournaments_migration", FailureReason::invalid_value, object, message);
}

}  // namespace

template <class T, class Store>
void TournamentsMigrateToLocalStorageCommand::Move(const char* key, Store store) {
    // A missing key doesn't count as a failure. That lets a run be repeated: keys moved earlier
    // are simply passed over.
    if (!_dataProvider.HasKey(key)) return;
    try {
        if (!store(_dataProvider.GetValue<T>(key))) {
            // One failed write keeps the whole migration open, but the other keys are still tried
            // in this run.
            _isComplete = false;
            return;
        }
    } catch (const std::exception& error) {  // no such value: there is nothing to keep
        // From here the key is deleted, or the same value would fail again at every start. This
        // also catches what `store` throws, so a `store` that wants another try has to return
        // false.
        ReportUnreadable(key, error.what());
    }
    _dataProvider.Delete(key);
}

void TournamentsMigrateToLocalStorageCommand::Execute() {
    const auto migration = _files.MigrationData();
    if (migration->Data().IsDataMigratedToLocalStorage) return;

    Move<std::string>("TournamentsUserToken", [&](const std::string& token) {
        const auto file = _files.UserToken();
        file->Data().Value = token;
        // An empty token needs no file, so it counts as done and its key goes.
        return token.empty() || IsWritten(file);
    });
    Move<TournamentInfo>("TournamentsTournament", [&](const TournamentInfo& tournament) {
        const auto file = _files.TournamentInfo();
        file->Data().Id = tournament.id;
        return tournament.id.empty() || IsWritten(file);
    });
    // One file object serves both flags, so the second write includes what the first move has set.
    const auto ui = _files.UiData();
    Move<bool>("TournamentsTutorialShown",
               [&](bool isShown) { return ui->Data().IsTutorialShown = isShown, IsWritten(ui); });
    Move<bool>("TournamentsBannerShown",
               [&](bool isShown) { return ui->Data().IsBannerShown = isShown, IsWritten(ui); });
    // Shared in the same way: the version and the list are two keys, but one file.
    const auto cached = _files.CachedResources();
    Move<std::string>("TournamentsAppVersion", [&](const std::string& version) {
        cached->Data().CachedAppVersion = version;
        return IsWritten(cached);
    });
    Move<CachedResources>("TournamentsCachedResources", [&](const CachedResources& old) {
        cached->Data().CachedResources = old.Resources;
        return IsWritten(cached);
    });
    Move<LastRequestDataOld>("TournamentsSingleRequestInfo", [&](const LastRequestDataOld& old) {
        const auto file = _files.LastRequest();
        file->Data() = {old.timezone, old.score_group, old.serverState};
        return IsWritten(file);
    });
    Move<BackendSingleResponse>("TournamentsSingleRequest", [&](const BackendSingleResponse& old) {
        const auto file = _files.Response();
        file->Data() = old.ToBackendSingleResponseData();
        return IsWritten(file);
    });
    // Moving the games twice would put them into the queue twice, hence a flag of their own, which
    // holds even while other keys are still to be retried.
    if (!migration->Data().AreGamesMigrated) MoveGames(migration->Data());
    _dataProvider.Delete("TournamentGamesMigratedKey");
    // Read last, as each Move above, the one for the games included, can still clear it. If the
    // write below fails, the next start goes through again and finds the moved keys gone.
    migration->Data().IsDataMigratedToLocalStorage = _isComplete;
    migration->Write();
}

void TournamentsMigrateToLocalStorageCommand::MoveGames(TournamentsMigrationData& migration) {
    constexpr char Key[] = "TournamentsSavedGameResults";
    // Taken as a raw value, because only its shape tells which of the two formats it has.
    Move<engine::Value>(Key, [&](const engine::Value& old) {
        std::vector<TournamentsSavedGameResultData> games;
        const auto add = [&](const auto& results) {
            for (const auto& result : results)
                if (auto game = result.ToSavedGame()) games.push_back(std::move(*game));
        };
        try {
            // An array holds the games directly; otherwise they are in the Results of an object.
            if (old.kind() == engine::Value::Kind::Array) {
                std::vector<TournamentsSavedGameResult> results;
                json::FromValue(old, results);
                add(results);
            } else {
                SavedGames results;
                json::FromValue(old, results);
                add(results.Results);
            }
        } catch (const std::exception& error) {
            // Reading fails before `add` is reached, so `games` is empty here and the key is
            // deleted as unusable.
            ReportUnreadable("TournamentsSavedGameResult",
                             std::string("Could not restore saved games from model v1. Exception ") + error.what());
        }
        if (games.empty()) return true;
        const auto file = _files.SavedGameResults();
        auto& queue = file->Data().GameResults;
        // The old games go ahead of those already waiting: old A and B with C in the queue give A,
        // B, C.
        queue.insert(queue.begin(), games.begin(), games.end());
        return IsWritten(file);
    });
    // The key is gone if it was missing, moved, empty or unreadable. It is still there only after
    // a failed write.
    migration.AreGamesMigrated = !_dataProvider.HasKey(Key);
}

bool TournamentsMigrateTo21Command::IsNeeded() const {
    using utils::ApplicationUtils;
    const std::string& saved = _persistentData.Data().ModuleVersion;
    // A missing version asks for the adaptation. The dot at the end of the prefix matters:
    // "2.10.0" is not taken for a 2.1 version.
    return saved.empty() || (saved.starts_with("2.1.") && ApplicationUtils::CompareVersions(saved, "2.1.8") > 0);
}

void TournamentsMigrateTo21Command::Execute() {
    if (!IsNeeded()) return;
    // A new installation has no saved version either, but no request on disk, so it isn't
    // announced as an upgrade.
    if (const auto lastRequest = _files.LastRequest(); lastRequest->IsExistsOnDisk()) {
        lastRequest->Data().ServerState.clear();
        lastRequest->Write();
        _persistentData.Data().ShouldUpgradeEvent = true;
        _persistentData.Write();
    }
    const auto response = _files.Response();
    if (!response->IsExistsOnDisk()) return;
    TournamentsResponseData& data = response->Data();
    // Goes by reference into the file's own data, so the write below takes the change along.
    // Either list may be empty.
    for (auto* tournaments : {&data.TournamentOptionalField, &data.TournamentResultOptionalField})
        for (TournamentsResponseTournamentData& tournament : *tournaments)
            for (TournamentsResponseTournamentInfoData& info : tournament.InfoOptionalField) info.HasTotalScore = true;
    response->Write();
}

void MigrateToTournamentModuleCommand::Execute(const HostMigrationData& migrationData,
                                               const storage::LocalStorage& storage) {
    const TournamentsFiles files(storage);
    std::vector<TournamentsSavedGameResultData> games;
    if (migrationData.SavedGames)
        std::ranges::copy_if(migrationData.SavedGames->GameResults, std::back_inserter(games),
                             &TournamentsSavedGameResultData::IsValid);
    // Without a valid game, neither the queue nor the flag is touched, so games in the settings
    // store can still be moved.
    if (!games.empty()) {
        const auto queue = files.SavedGameResults();
        // Replaces the queue in the file, where MoveGames adds to it.
        queue->Data().GameResults = std::move(games);
        queue->Write();
        const auto migration = files.MigrationData();
        migration->Data().AreGamesMigrated = true;
        migration->Write();
    }
    // From here each part depends on the one before: no token means no tutorial flag and no
    // tournament, and no tournament means no progress. The games come first, as they are kept even
    // without a token.
    if (migrationData.SavedUserToken.empty()) return;
    const auto token = files.UserToken();
    token->Data().Value = migrationData.SavedUserToken;
    token->Write();
    const auto ui = files.UiData();
    ui->Data().IsTutorialShown = migrationData.IsTutorialPopUpShown;
    ui->Write();
    if (migrationData.SavedTournament.empty()) return;
    const auto tournament = files.TournamentInfo();
    tournament->Data().Id = migrationData.SavedTournament;
    tournament->Write();
    if (!migrationData.SavedTournamentProgress) return;
    const auto progress = TournamentsEventProgressDataWrapper::Create(storage);
    progress->Data() = *migrationData.SavedTournamentProgress;
    // The progress is tied to the tournament handed over, whatever id it carried itself.
    progress->Data().TournamentId = migrationData.SavedTournament;
    progress->Write();
}

}  // namespace quillora::tournaments
