#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "modules/multiplayer/protocol/Uuid.h"
#include "storage/record/Record.h"

// What the game server is told and answers. A hand is one code point for each tile, 0 for an empty place.
namespace quillora::multiplayer {

/// Asks how the game stands.
struct GameRequestData {
    Bytes SessionId = Bytes(UUID::Size), RoomId = Bytes(UUID::Size);

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "GameRequestData",
                                            field<1>(&GameRequestData::SessionId), field<2>(&GameRequestData::RoomId));
};

/// The player has made a move.
struct GameActionRequestData {
    Bytes SessionId = Bytes(UUID::Size), RoomId = Bytes(UUID::Size);
    std::uint16_t Score = 0;  ///< after the move
    Bytes Chars;              ///< the cells that the move has filled, row and column of each
    std::vector<std::int32_t> Hand;

    static constexpr auto record =
        describe(ContainerId{3}, ClassId{3}, "GameActionRequestData", field<1>(&GameActionRequestData::SessionId),
                 field<2>(&GameActionRequestData::RoomId), field<3>(&GameActionRequestData::Score),
                 field<4>(&GameActionRequestData::Chars), array<5>(&GameActionRequestData::Hand));
};

/// The player has exchanged letters.
struct GameSwapRequestData {
    Bytes SessionId = Bytes(UUID::Size), RoomId = Bytes(UUID::Size);
    std::vector<std::int32_t> Hand;

    static constexpr auto record =
        describe(ContainerId{4}, ClassId{5}, "GameSwapRequestData", field<1>(&GameSwapRequestData::SessionId),
                 field<2>(&GameSwapRequestData::RoomId), array<3>(&GameSwapRequestData::Hand));
};

/// A game as the player who asks sees it.
struct GameState {
    static constexpr std::byte EmptyCell{0}, BlockedCell{'#'};  ///< all others are filled

    bool Active = false;  ///< it is the player's turn
    bool Finished = false;
    std::vector<std::uint16_t> Scores{0, 0};  ///< see `PlayerScore`
    std::vector<std::int32_t> OpponentHand, Hand;
    Bytes Field;  ///< row by row
    std::uint8_t Width = 0, Height = 0;

    // A score may be below 0, and one that isn't there counts as 0.
    int PlayerScore() const { return ScoreAt(0); }
    int OpponentScore() const { return ScoreAt(1); }
    /// The field covers the grid, and both scores are there.
    bool IsWhole() const { return Scores.size() >= 2 && Field.size() >= std::size_t(Width) * Height; }

    static constexpr auto record =
        describe(ClassId{4}, "GameState", field<1>(&GameState::Active), field<2>(&GameState::Finished),
                 array<3>(&GameState::Scores), array<4>(&GameState::OpponentHand), array<5>(&GameState::Hand),
                 field<6>(&GameState::Field), field<7>(&GameState::Width), field<8>(&GameState::Height));

private:
    int ScoreAt(std::size_t index) const {
        return index < Scores.size() ? static_cast<std::int16_t>(Scores[index]) : 0;
    }
};

struct GameResponseData {
    bool Success = false;
    std::vector<std::string> Errors;
    multiplayer::GameState GameState;  ///< after the request

    static constexpr auto record =
        describe(ContainerId{2}, ClassId{2}, "GameResponseData", field<1>(&GameResponseData::Success),
                 array<2>(&GameResponseData::Errors), field<3>(&GameResponseData::GameState));
};

}  // namespace quillora::multiplayer
