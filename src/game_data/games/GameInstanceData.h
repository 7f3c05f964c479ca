#pragma once

#include <algorithm>

#include "game/model/GameTypes.h"
#include "game/model/level/GridPosition.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

namespace quillora::game {

/// Counts during the move that the user is making.
struct GameInstanceLastMoveAnalyticsData {
    std::uint16_t HintsUsed = 0, FreeSwapsUsed = 0, RewardedSwapsUsed = 0;
    Dictionary<char16_t, std::uint16_t> SwappedTiles;  ///< how often each letter left the hand
    std::vector<std::uint8_t> TilesMoveOrder;          ///< slots of the tiles on the grid, as they were put there
    std::uint32_t Time1S = 0;                          ///< seconds

    void Reset() { *this = {}; }

    static constexpr auto record = describe(ClassId{20}, "GameInstanceLastMoveAnalyticsData",
                                            field<1>(&GameInstanceLastMoveAnalyticsData::HintsUsed),
                                            field<2>(&GameInstanceLastMoveAnalyticsData::FreeSwapsUsed),
                                            field<3>(&GameInstanceLastMoveAnalyticsData::RewardedSwapsUsed),
                                            field<4>(&GameInstanceLastMoveAnalyticsData::SwappedTiles),
                                            field<5>(&GameInstanceLastMoveAnalyticsData::TilesMoveOrder),
                                            field<6>(&GameInstanceLastMoveAnalyticsData::Time1S));
};

/// Counts over one whole game.
struct GameInstanceAnalyticsData {
    std::uint16_t Hints = 0, Swaps = 0, RewardedSwaps = 0, Moves = 0;
    std::uint16_t TilesPlaced = 0, TilesPlacedRight = 0, WordsPlaced = 0;
    std::uint32_t Time1S = 0;  ///< seconds of play
    std::uint16_t Clears = 0;  ///< moves of more than four tiles, all of them right
    GameInstanceLastMoveAnalyticsData LastMoveData;
    std::uint16_t ZoomCount = 0;

    void Clear() { *this = {}; }

    static constexpr auto record = describe(
        ClassId{16}, "GameInstanceAnalyticsData", field<1>(&GameInstanceAnalyticsData::Hints),
        field<2>(&GameInstanceAnalyticsData::Swaps), field<3>(&GameInstanceAnalyticsData::RewardedSwaps),
        field<4>(&GameInstanceAnalyticsData::Moves), field<5>(&GameInstanceAnalyticsData::TilesPlaced),
        field<6>(&GameInstanceAnalyticsData::TilesPlacedRight), field<7>(&GameInstanceAnalyticsData::WordsPlaced),
        field<8>(&GameInstanceAnalyticsData::Time1S), field<9>(&GameInstanceAnalyticsData::Clears),
        field<10>(&GameInstanceAnalyticsData::LastMoveData), field<11>(&GameInstanceAnalyticsData::ZoomCount));
};

/// A game that the player has left and can go on with.
struct GameInstanceData {
    std::string BalanceConfigId;
    std::uint32_t LevelId = 0;  ///< 0: no game
    std::uint16_t UserScore = 0, OpponentScore = 0;
    std::string UserHand;  ///< a character for each slot, U+0000 for an empty one
    std::vector<std::uint16_t> EncodedOpenedPositions;
    bool IsUserLastMove = false;
    std::vector<std::uint16_t> EncodedLastMove;
    GameInstanceAnalyticsData AnalyticsData;
    game::BotType BotType = game::BotType::Easy;
    std::vector<std::uint16_t> PreSubmitLetters;
    std::uint32_t LevelVersion = 0;  ///< 0 when it isn't known
    bool IsHintActive = false;

    bool HasSavedData() const { return LevelId != 0; }
    PlayerType GetLastMovePlayer() const { return IsUserLastMove ? PlayerType::User : PlayerType::Opponent; }
    void SetLastMovePlayer(PlayerType player) { IsUserLastMove = player == PlayerType::User; }
    bool CheckSavedDataVersion(std::uint32_t version) const { return LevelVersion == version; }

    using Positions = std::vector<GridPosition>;
    Positions GetOpenedPositions() const { return Decode(EncodedOpenedPositions); }
    void SetOpenedPositions(const Positions& positions) { EncodedOpenedPositions = Encode(positions); }
    Positions GetLastMove() const { return Decode(EncodedLastMove); }
    void SetLastMove(const Positions& positions) { EncodedLastMove = Encode(positions); }
    /// Where the tile of each slot of the hand lies on the grid, not yet submitted; `Zero` for one in the hand.
    Positions GetPreSubmitLetters() const { return Decode(PreSubmitLetters); }
    void SetPreSubmitLetters(const Positions& positions) { PreSubmitLetters = Encode(positions); }

    void Clear(bool clearAnalytics) {
        auto analytics = std::move(AnalyticsData);
        *this = {};
        if (!clearAnalytics) AnalyticsData = std::move(analytics);
    }

    static constexpr auto record =
        describe(ClassId{14}, "GameInstanceData", field<1>(&GameInstanceData::BalanceConfigId),
                 field<2>(&GameInstanceData::LevelId), field<3>(&GameInstanceData::UserScore),
                 field<4>(&GameInstanceData::OpponentScore), field<5>(&GameInstanceData::UserHand),
                 array<6>(&GameInstanceData::EncodedOpenedPositions), field<7>(&GameInstanceData::IsUserLastMove),
                 array<8>(&GameInstanceData::EncodedLastMove), field<9>(&GameInstanceData::AnalyticsData),
                 field<10>(&GameInstanceData::BotType), array<11>(&GameInstanceData::PreSubmitLetters),
                 field<12>(&GameInstanceData::LevelVersion), field<13>(&GameInstanceData::IsHintActive));

private:
    static Positions Decode(const std::vector<std::uint16_t>& encoded) {
        return Positions(encoded.begin(), encoded.end());
    }
    static std::vector<std::uint16_t> Encode(const Positions& positions) {
        std::vector<std::uint16_t> encoded(positions.size());
        std::ranges::transform(positions, encoded.begin(), &GridPosition::Encoded);
        return encoded;
    }
};

/// All games in progress, by keys that `GamesInProgressManager` makes.
struct GameInstancesStorageData {
    Dictionary<std::string, GameInstanceData> GameInstances;

    static constexpr auto record = describe(ContainerId{8}, ClassId{15}, "GameInstancesStorageData",
                                            field<1>(&GameInstancesStorageData::GameInstances));
};

}  // namespace quillora::game
