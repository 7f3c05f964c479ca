#pragma once

// What the module keeps between runs, besides the service's last answer.

#include "modules/tournaments/data/ServiceRecords.h"
#include "storage/record/Dictionary.h"

namespace quillora::tournaments {

// clang-format off

struct CommonPersistentData {
    std::string ModuleVersion;        ///< that started last
    bool ShouldUpgradeEvent = false;  ///< the service is still to be told of an upgrade

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "CommonPersistentData",
        field<1>(&CommonPersistentData::ModuleVersion), field<2>(&CommonPersistentData::ShouldUpgradeEvent));
};

/// The remote resources that the module has had downloaded, and for which version of the application.
struct CachedResourcesData {
    std::string CachedAppVersion;
    std::vector<std::string> CachedResources;

    static constexpr auto record = describe(ContainerId{2}, ClassId{2}, "CachedResourcesData",
        field<1>(&CachedResourcesData::CachedAppVersion), field<2>(&CachedResourcesData::CachedResources));
};

/// What the service knows, so that it isn't told again.
struct LastRequestData {
    std::int32_t TimeZone = 0, ScoreGroup = -1;
    std::string ServerState;  ///< from its last answer; the next request repeats it

    /// With a state that no header can hold, no request would ever leave.
    void DropDamage();

    static constexpr auto record = describe(ContainerId{3}, ClassId{3}, "LastRequestData",
        field<1>(&LastRequestData::TimeZone), field<2>(&LastRequestData::ScoreGroup),
        field<3>(&LastRequestData::ServerState));
};

/// Empty while nobody is logged in.
struct UserTokenData {
    std::string Value;

    static constexpr auto record = describe(ContainerId{4}, ClassId{4}, "UserTokenData",
        field<1>(&UserTokenData::Value));
};

struct TournamentsUiData {
    bool IsBannerShown = false, IsTutorialShown = false;  ///< ever

    static constexpr auto record = describe(ContainerId{8}, ClassId{8}, "TournamentsUiData",
        field<1>(&TournamentsUiData::IsBannerShown), field<2>(&TournamentsUiData::IsTutorialShown));
};

/// The tournament that was on when an older version's data was taken over.
struct TournamentInfoData {
    std::string Id;

    static constexpr auto record = describe(ContainerId{16}, ClassId{16}, "TournamentInfoData",
        field<1>(&TournamentInfoData::Id));
};

/// How much of the settings store has been taken over.
struct TournamentsMigrationData {
    bool AreGamesMigrated = false, IsDataMigratedToLocalStorage = false;

    static constexpr auto record = describe(ContainerId{17}, ClassId{17}, "TournamentsMigrationData",
        field<1>(&TournamentsMigrationData::AreGamesMigrated),
        field<2>(&TournamentsMigrationData::IsDataMigratedToLocalStorage));
};

/// What the player has seen and done in one tournament. The two lists have a place for each of its leaderboards.
struct TournamentsEventProgressData {
    static constexpr std::int32_t Unseen = -1;

    std::vector<std::int32_t> SeenPlayerRanks, SeenPlayerScores;
    bool VisitedTournamentScreen = false, VisitedLeaderboards = false;
    std::int32_t InitialGamesToCalibrate = 0;
    std::int32_t PendingScore = 0;  ///< of levels that the leaderboards don't know yet
    bool CalibrationEventSend = false, NewTournamentEventSend = false, FinishEventSend = false;  ///< to analytics
    Dictionary<std::string, std::string> CustomValues;
    std::string TournamentId;

    void CreateSeenData(std::size_t count);
    /// Negative values and a place that isn't there leave everything as it is.
    void ModifySeenData(std::size_t index, std::int32_t rank, std::int32_t score);
    /// Older records have no scores.
    void TryPopulateSeen();
    std::int32_t GetSeenPlayerRanks(LeaderboardType type) const;

    // The names of custom values are never empty.
    /// Whether it was another value before.
    bool TrySetCustomValue(const std::string& key, const std::string& value);
    bool IsCustomValue(const std::string& key) const { return TryGetCustomValue(key).has_value(); }
    std::optional<std::string> TryGetCustomValue(const std::string& key) const;

    static constexpr auto record = describe(ContainerId{18}, ClassId{18}, "TournamentsEventProgressData",
        field<1>(&TournamentsEventProgressData::SeenPlayerRanks),
        field<2>(&TournamentsEventProgressData::SeenPlayerScores),
        field<3>(&TournamentsEventProgressData::VisitedTournamentScreen),
        field<4>(&TournamentsEventProgressData::VisitedLeaderboards),
        field<5>(&TournamentsEventProgressData::InitialGamesToCalibrate),
        field<6>(&TournamentsEventProgressData::PendingScore),
        field<7>(&TournamentsEventProgressData::CalibrationEventSend),
        field<8>(&TournamentsEventProgressData::NewTournamentEventSend),
        field<9>(&TournamentsEventProgressData::FinishEventSend),
        field<10>(&TournamentsEventProgressData::CustomValues),
        field<11>(&TournamentsEventProgressData::TournamentId));
};

/// The score of a finished level, and its time.
struct SavedGameInfoData {
    TournamentsRequestGameData GameInfo;
    bool HasServerTimeStamp = false;  ///< else the time is the device's, and waits to be corrected

    static constexpr auto record = describe(ContainerId{6}, ClassId{6}, "SavedGameInfoData",
        field<1>(&SavedGameInfoData::GameInfo), field<2>(&SavedGameInfoData::HasServerTimeStamp));
};

/// In the queue of scores that the service hasn't got.
struct TournamentsSavedGameResultData {
    std::int64_t ResultId = 0;  ///< ticks of universal time
    std::string Token;          ///< of the user who played it; empty when nobody was logged in
    SavedGameInfoData Result;

    /// May be sent, once its time is the service's.
    bool IsValid() const {
        return !Token.empty() && ResultId > 0 && Result.GameInfo.Time > 0 && Result.GameInfo.Score >= 0;
    }

    static constexpr auto record = describe(ClassId{13}, "TournamentsSavedGameResultData",
        field<1>(&TournamentsSavedGameResultData::ResultId), field<2>(&TournamentsSavedGameResultData::Token),
        field<3>(&TournamentsSavedGameResultData::Result));
};

struct TournamentsSavedGameResultsData {
    std::vector<TournamentsSavedGameResultData> GameResults;  ///< the oldest first

    /// A score whose user can't be named belongs to the next one who logs in.
    void DropDamage();

    static constexpr auto record = describe(ContainerId{7}, ClassId{7}, "TournamentsSavedGameResultsData",
        field<1>(&TournamentsSavedGameResultsData::GameResults));
};

/// Settings for trying out another look of the module. No file holds them yet.
struct TournamentsQdmData {
    bool OverrideLeaderboardsSettings = false, HasTotalLeaderboard = false, HasMaxLeaderboard = false;
    bool OverrideQdmSettingsValues = false, UseStarIconForPlayerOnLeaderboard = false, UseStarIconOnWidget = false;
    std::string WidgetSecondRowTotalCustomKey, WidgetSecondRowMaxCustomKey, DefaultResourcesBundleName;

    static constexpr auto record = describe(ContainerId{26}, ClassId{26}, "TournamentsQdmData",
        field<1>(&TournamentsQdmData::OverrideLeaderboardsSettings), field<2>(&TournamentsQdmData::HasTotalLeaderboard),
        field<3>(&TournamentsQdmData::HasMaxLeaderboard), field<4>(&TournamentsQdmData::OverrideQdmSettingsValues),
        field<5>(&TournamentsQdmData::UseStarIconForPlayerOnLeaderboard),
        field<6>(&TournamentsQdmData::UseStarIconOnWidget),
        field<7>(&TournamentsQdmData::WidgetSecondRowTotalCustomKey),
        field<8>(&TournamentsQdmData::WidgetSecondRowMaxCustomKey),
        field<9>(&TournamentsQdmData::DefaultResourcesBundleName));
};

}  // namespace quillora::tournaments
