/*
 * Supplies tests with a nested record whose content is fixed, so that they can check single values
 * and exact lengths. SavedGame holds Match by name, Match holds MatchCounters, and that holds
 * LastMove. Each struct lists its members with their numbers in `record`, and nested classes are
 * found through the class numbers given there. These numbers, not the names or the order in the
 * struct, identify a member in written data, so they must stay as they are.
 */
#pragma once

#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

// A saved game as the game keeps it: a few matches, each with its hand, its grid and the counters of its moves.
namespace quillora::storage::test {

struct LastMove {
    std::uint16_t HintsUsed = 0, FreeSwapsUsed = 0, RewardedSwapsUsed = 0;
    Dictionary<char16_t, std::uint16_t> SwappedTiles;
    std::vector<std::uint8_t> TilesMoveOrder;
    std::uint32_t Time = 0;

    // The class number has to differ from those of the other structs here, as one description
    // covers them all.
    static constexpr auto record =
        describe(ClassId{20}, "LastMove", field<1>(&LastMove::HintsUsed), field<2>(&LastMove::FreeSwapsUsed),
                 field<3>(&LastMove::RewardedSwapsUsed), field<4>(&LastMove::SwappedTiles),
                 field<5>(&LastMove::TilesMoveOrder), field<6>(&LastMove::Time));
};

struct MatchCounters {
    std::uint16_t Hints = 0, Swaps = 0, RewardedSwaps = 0, Moves = 0, TilesPlaced = 0, TilesPlacedRight = 0;
    std::uint16_t WordsPlaced = 0;
    std::uint32_t Time = 0;
    std::uint16_t Clears = 0;
    LastMove LastMoveData;
    std::uint16_t ZoomCount = 0;

    static constexpr auto record = describe(
        ClassId{16}, "MatchCounters", field<1>(&MatchCounters::Hints), field<2>(&MatchCounters::Swaps),
        field<3>(&MatchCounters::RewardedSwaps), field<4>(&MatchCounters::Moves), field<5>(&MatchCounters::TilesPlaced),
        field<6>(&MatchCounters::TilesPlacedRight), field<7>(&MatchCounters::WordsPlaced),
        field<8>(&MatchCounters::Time), field<9>(&MatchCounters::Clears), field<10>(&MatchCounters::LastMoveData),
        field<11>(&MatchCounters::ZoomCount));
};

struct Match {
    std::string BalanceConfigId;
    std::uint32_t LevelId = 0;
    std::uint16_t UserScore = 0, OpponentScore = 0;
    std::string UserHand;
    std::vector<std::uint16_t> OpenedPositions;
    bool IsUserLastMove = false;
    // A list of positions that hides the struct of the same name inside Match; the struct is
    // reached through Counters.LastMoveData.
    std::vector<std::uint16_t> LastMove;
    MatchCounters Counters;
    std::uint8_t BotType = 0;
    std::vector<std::uint16_t> PreSubmitLetters;
    std::uint32_t LevelVersion = 0;

    // array and field write a list with the same content but different type bytes, so swapping
    // them changes the description.
    static constexpr auto record = describe(
        ClassId{14}, "Match", field<1>(&Match::BalanceConfigId), field<2>(&Match::LevelId), field<3>(&Match::UserScore),
        field<4>(&Match::OpponentScore), field<5>(&Match::UserHand), array<6>(&Match::OpenedPositions),
        field<7>(&Match::IsUserLastMove), array<8>(&Match::LastMove), field<9>(&Match::Counters),
        field<10>(&Match::BotType), array<11>(&Match::PreSubmitLetters), field<12>(&Match::LevelVersion));
};

struct SavedGame {
    Dictionary<std::string, Match> Matches;

    // Only the root carries a container number besides its class number.
    static constexpr auto record = describe(ContainerId{8}, ClassId{15}, "SavedGame", field<1>(&SavedGame::Matches));

    static SavedGame withMatches(int count);
};

inline SavedGame SavedGame::withMatches(int count) {
    SavedGame game;
    for (int i = 0; i < count; ++i) {
        // The reference is used only until the next round adds another match, so growth of the
        // dictionary can't invalidate it.
        Match& match = game.Matches["classic_level_" + std::to_string(1000 + i)];
        match.BalanceConfigId = "config_default";
        match.LevelId = 1000 + i;
        match.UserScore = 45;
        match.OpponentScore = 38;
        // Seven letters but eight bytes, as É takes two in UTF-8.
        match.UserHand = "AERTÉSL";
        // Packs the remainder by 9 into the high byte and the quotient into the low one: cell 10
        // gives 0x0101, and the last cell, 59, gives 0x0506.
        for (int cell = 0; cell < 60; ++cell) match.OpenedPositions.push_back(cell % 9 << 8 | cell / 9);
        match.LastMove = {0x0203, 0x0204, 0x0205};
        match.PreSubmitLetters = {0, 0, 0x0102, 0, 0, 0x0103, 0};
        match.BotType = 2;
        match.LevelVersion = 3;
        // Replaces the whole struct, so members not named go back to their defaults. LastMoveData
        // must therefore be filled after this.
        match.Counters = {
            .Hints = 2, .Moves = 11, .TilesPlaced = 32, .TilesPlacedRight = 28, .WordsPlaced = 9, .Time = 421};
        match.Counters.LastMoveData.SwappedTiles = {{u'Q', 1}, {u'É', 2}};
        match.Counters.LastMoveData.TilesMoveOrder = {2, 5};
    }
    return game;
}

}  // namespace quillora::storage::test
