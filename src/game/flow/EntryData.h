#pragma once

#include <string>
#include <vector>

#include "game/model/GameTypes.h"
#include "game/model/level/GridPosition.h"

namespace quillora::game {

struct GameInstanceData;

/// Throws for a value that is neither player.
PlayerType GetOpposite(PlayerType player);

/// What a saved game holds. None of it is checked yet.
struct GameInstanceEntryDataCommon {
    GameInstanceEntryDataCommon() = default;
    explicit GameInstanceEntryDataCommon(const GameInstanceData& data);

    bool HasEntryData = false;  ///< false for a new game
    std::string BalanceConfigId;
    std::uint32_t LevelId = 0;
    std::uint16_t UserScore = 0, OpponentScore = 0;
    std::u16string UserHand;  ///< a letter for each slot, 0 for an empty one
    PlayerType LastMovePlayer = PlayerType::User;
    std::vector<GridPosition> OpenedPositions;  ///< all filled cells, also those that were given
    std::vector<GridPosition> LastMove;
    std::vector<GridPosition> PreSubmitLetters;  ///< where each slot's tile lies; `Zero` for one in the hand
    game::BotType BotType = game::BotType::Easy;
    bool IsHintActive = false;  ///< one is shown that the player hasn't moved with yet
};

/// The saved state that a game goes on from. Everybody holds it as a constant.
class IGameInstanceEntryData : public GameInstanceEntryDataCommon {
public:
    virtual ~IGameInstanceEntryData() = default;

protected:
    IGameInstanceEntryData() = default;
    explicit IGameInstanceEntryData(const GameInstanceData& data) : GameInstanceEntryDataCommon(data) {}
};

/// Of a game against the computer.
class GameInstanceEntryData : public IGameInstanceEntryData {
public:
    GameInstanceEntryData() = default;
    explicit GameInstanceEntryData(const GameInstanceData& data) : IGameInstanceEntryData(data) {}

    /// For a new game.
    static std::shared_ptr<const GameInstanceEntryData> Empty() { return std::make_shared<GameInstanceEntryData>(); }
};

class MultiplayerGameInstanceEntryData : public IGameInstanceEntryData {
public:
    MultiplayerGameInstanceEntryData(const GameInstanceData& data, std::u16string opponentHand, bool isNewGame)
        : IGameInstanceEntryData(data), OpponentHand(std::move(opponentHand)), IsNewGame(isNewGame) {}

    std::u16string OpponentHand;  ///< as the server reports it
    bool IsNewGame;               ///< the room's saved record was made for this start
};

}  // namespace quillora::game
