/*
 * Describes the layouts in which earlier versions saved the player's progress, and opens those
 * files for the migrations. A record with its own file has a ContainerId and a FileName; one that
 * lies inside another record has just a ClassId. OpenObsolete gives a lazy wrapper for such a
 * file, and when the read fails the wrapper throws UselessRecord instead of making a fresh record.
 * AbstractMigrationStep::Migrate catches that and decides whether to wait for another start or to
 * put the files aside. The layouts must stay as they are, since they describe files already
 * written.
 */
#pragma once

#include "game_data/progress/ContentProgress.h"
#include "game_data/saves/Converters.h"
#include "game_data/saves/LocalDataManagerBase.h"

// The saves of earlier versions. Only the migrations read them.
namespace quillora::game {

/// The game in progress of the first version.
struct CurrentGameData {
    // The level is known by its name here, whereas GameInProgressData holds a numeric LevelId.
    std::string BalanceConfigId, LevelName;
    std::uint16_t UserScore = 0, OpponentScore = 0;
    std::string UserHand;
    // The positions are encoded in one byte per element. GameInProgressData uses 16 bits for the
    // same two lists, so a list can't be taken over without converting its elements.
    std::vector<std::uint8_t> EncodedOpenedPositions;
    bool IsUserLastMove = false;
    std::vector<std::uint8_t> EncodedLastMove;

    // There is no ContainerId and no FileName, because this record is saved inside
    // GameProfileData, as its field 6.
    static constexpr auto record =
        describe(ClassId{3}, "CurrentGameData", field<1>(&CurrentGameData::BalanceConfigId),
                 field<2>(&CurrentGameData::LevelName), field<3>(&CurrentGameData::UserScore),
                 field<4>(&CurrentGameData::OpponentScore), field<5>(&CurrentGameData::UserHand),
                 array<6>(&CurrentGameData::EncodedOpenedPositions), field<7>(&CurrentGameData::IsUserLastMove),
                 array<8>(&CurrentGameData::EncodedLastMove));
};

/// The player's progress in the first version.
struct GameProfileData {
    // Kept in encoded form, as it is saved. Use MatchResults and SetMatchResults to work with the
    // results themselves.
    std::vector<std::uint8_t> EncodedMatchResults;
    std::vector<std::string> LevelCollection;
    bool IsTutorialCompleted = false, IsHintButtonTutorialCompleted = false;
    std::int32_t HintsLeft = 0;
    // The qualified type name is needed because the member bears the same name as its type.
    game::CurrentGameData CurrentGameData;
    std::int32_t TotalLevelAttempts = 0;
    std::string LastCompletedLevelName;
    std::uint8_t CurrentTutorialStep = 0;
    BotType CurrentBotType = BotType::Easy;

    // Decodes anew at every call and returns a separate list. Changes to that list reach the
    // record only through SetMatchResults.
    std::vector<MatchResult> MatchResults() const {
        return MatchResultsConverter::DecodeMatchResults(EncodedMatchResults);
    }
    // Replaces all the results. To add one, decode the list, append to it and pass the whole list
    // back.
    void SetMatchResults(std::span<const MatchResult> results) {
        EncodedMatchResults = MatchResultsConverter::EncodeMatchResults(results);
    }

    // OpenObsolete takes the file from this name, and OnReadFailed passes it to UselessRecord,
    // where it also becomes part of the preferences key that counts failed starts.
    static constexpr char FileName[] = "GameProfileData";
    static constexpr auto record =
        describe(ContainerId{2}, ClassId{2}, "GameProfileData", array<1>(&GameProfileData::EncodedMatchResults),
                 array<2>(&GameProfileData::LevelCollection), field<3>(&GameProfileData::IsTutorialCompleted),
                 field<4>(&GameProfileData::IsHintButtonTutorialCompleted), field<5>(&GameProfileData::HintsLeft),
                 field<6>(&GameProfileData::CurrentGameData), field<7>(&GameProfileData::TotalLevelAttempts),
                 field<8>(&GameProfileData::LastCompletedLevelName), field<9>(&GameProfileData::CurrentTutorialStep),
                 field<10>(&GameProfileData::CurrentBotType));
};

/// Counts over the game in progress and over all games.
struct AnalyticsProfileData {
    std::uint16_t Hints = 0, Swaps = 0, RewardedSwaps = 0, Moves = 0;
    std::uint16_t TilesPlaced = 0, TilesPlacedRight = 0, WordsPlaced = 0, Clears = 0;
    std::string Result;
    std::uint32_t Time1S = 0;
    // This flag and the two counts below come back with the same types in UserProgressAnalytics.
    // The other counts of this record have no place there.
    bool FirstMoveMade = false;
    std::uint32_t UserMovesAmount = 0, TotalMatches = 0;

    static constexpr char FileName[] = "AnalyticsProfileData";
    static constexpr auto record =
        describe(ContainerId{3}, ClassId{4}, "AnalyticsProfileData", field<1>(&AnalyticsProfileData::Hints),
                 field<2>(&AnalyticsProfileData::Swaps), field<3>(&AnalyticsProfileData::RewardedSwaps),
                 field<4>(&AnalyticsProfileData::Moves), field<5>(&AnalyticsProfileData::TilesPlaced),
                 field<6>(&AnalyticsProfileData::TilesPlacedRight), field<7>(&AnalyticsProfileData::WordsPlaced),
                 field<8>(&AnalyticsProfileData::Clears), field<9>(&AnalyticsProfileData::Result),
                 field<10>(&AnalyticsProfileData::Time1S), field<11>(&AnalyticsProfileData::FirstMoveMade),
                 field<12>(&AnalyticsProfileData::UserMovesAmount), field<13>(&AnalyticsProfileData::TotalMatches));
};

/// The one game in progress of the second version.
struct GameInProgressData {
    // This record has a file of its own, while the first version kept its game in progress inside
    // GameProfileData.
    std::string BalanceConfigId;
    std::uint32_t LevelId = 0;
    std::uint16_t UserScore = 0, OpponentScore = 0;
    std::string UserHand;
    // Elements of 16 bits, as in EncodedLastMove below, where CurrentGameData had bytes.
    std::vector<std::uint16_t> EncodedOpenedPositions;
    bool IsUserLastMove = false;
    std::vector<std::uint16_t> EncodedLastMove;

    static constexpr char FileName[] = "GameInProgressData";
    static constexpr auto record =
        describe(ContainerId{6}, ClassId{11}, "GameInProgressData", field<1>(&GameInProgressData::BalanceConfigId),
                 field<2>(&GameInProgressData::LevelId), field<3>(&GameInProgressData::UserScore),
                 field<4>(&GameInProgressData::OpponentScore), field<5>(&GameInProgressData::UserHand),
                 array<6>(&GameInProgressData::EncodedOpenedPositions), field<7>(&GameInProgressData::IsUserLastMove),
                 array<8>(&GameInProgressData::EncodedLastMove));
};

// The part of AnalyticsProfileData that the second version's progress holds. It is saved inside
// UserProgressData as field 7 and so has no file name of its own.
struct UserProgressAnalytics {
    bool FirstMoveMade = false;
    std::uint32_t UserMovesAmount = 0, TotalMatches = 0;

    std::string ToString() const;

    static constexpr auto record =
        describe(ClassId{17}, "UserProgressAnalytics", field<1>(&UserProgressAnalytics::FirstMoveMade),
                 field<2>(&UserProgressAnalytics::UserMovesAmount), field<3>(&UserProgressAnalytics::TotalMatches));
};

/// What the player had reached in one language.
struct LevelsProgressData {
    Dictionary<std::uint32_t, std::uint16_t> LevelPlayCounts;  ///< by level id; `CompletedLevelsData` came after it
    std::vector<std::uint8_t> EncodedMatchResults;
    BotType CurrentBotType = BotType::Easy;
    CompletedLevels CompletedLevelsData;

    std::string ToString() const;

    // The fields are numbered in the order in which they are declared, and CompletedLevelsData,
    // the later one, took the next free number, 4. The numbers before it kept their meaning.
    static constexpr auto record =
        describe(ClassId{13}, "LevelsProgressData", field<1>(&LevelsProgressData::LevelPlayCounts),
                 array<2>(&LevelsProgressData::EncodedMatchResults), field<3>(&LevelsProgressData::CurrentBotType),
                 field<4>(&LevelsProgressData::CompletedLevelsData));
};

/// The player's progress in the second version.
struct UserProgressData {
    // Match results, opponent and level counts are separate for each locale. The attempts, hints,
    // swaps and tutorial state below are shared by all of them.
    Dictionary<std::string, LevelsProgressData> LevelsProgressByLocale;
    std::int32_t TotalLevelAttempts = 0, HintsLeft = 0;
    std::uint8_t CurrentTutorialStep = 0;
    bool IsTutorialCompleted = false, IsHintButtonTutorialCompleted = false;
    UserProgressAnalytics Analytics;
    // Field 8 of the record, after the analytics, although ToString shows it next to HintsLeft.
    std::int32_t SwapsLeft = 0;

    std::string ToString() const;

    static constexpr char FileName[] = "UserProgressData";
    static constexpr auto record =
        describe(ContainerId{7}, ClassId{12}, "UserProgressData", field<1>(&UserProgressData::LevelsProgressByLocale),
                 field<2>(&UserProgressData::TotalLevelAttempts), field<3>(&UserProgressData::HintsLeft),
                 field<4>(&UserProgressData::CurrentTutorialStep), field<5>(&UserProgressData::IsTutorialCompleted),
                 field<6>(&UserProgressData::IsHintButtonTutorialCompleted), field<7>(&UserProgressData::Analytics),
                 field<8>(&UserProgressData::SwapsLeft));
};

/// A record of an earlier version that is there but gives nothing. Taken for a new one, it would be converted to
/// nothing and then deleted.
struct UselessRecord : std::runtime_error {
    // The base class is built before the members, so the message is formatted while `name` still
    // has its text; only then is it moved into Name. Using `name` after that move would give no
    // reliable text.
    UselessRecord(std::string name, const storage::ReadResult& result)
        : runtime_error(fmt::format("{} can't be read. {}", name, result.Exception)),
          Name(std::move(name)),
          MayHeal(result.FailureReason == storage::ReadFailureReason::Undefined),
          Files(result.Backups.SortedBackups()) {}

    // The FileName of the record. IsGivenUp builds its preferences key from it.
    std::string Name;
    bool MayHeal;  ///< the files could not even be read, and perhaps they can another time
    // The files as SortedBackups lists them. PutAside renames them in this order.
    std::vector<std::string> Files;
};

// Makes a failed read visible to the migration. Its steps must be able to tell a record that can't
// be read from one that isn't there.
template <class T>
class ObsoleteDataWrapper : public storage::LazyDataWrapper<T> {
protected:
    // It never returns a record. Since the wrapper is lazy, the exception comes from the first use
    // of the data and not from OpenObsolete, so that use must lie inside the step's
    // MigrateInternal for Migrate to catch it.
    T OnReadFailed(const storage::ReadResult& result) override { throw UselessRecord(T::FileName, result); }
};

/// The file in which an earlier version kept the record. Reads nothing yet.
template <class T>
std::shared_ptr<storage::LazyDataWrapper<T>> OpenObsolete(const storage::LocalStorage& storage) {
    // T needs a static FileName, so this works for the records with their own file and won't
    // compile for nested ones such as LevelsProgressData.
    return OpenSave<ObsoleteDataWrapper<T>>(storage, T::FileName);
}

}  // namespace quillora::game
