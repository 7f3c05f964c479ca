#pragma once

#include <memory>
#include <string>

#include "game/model/config/BalanceConfig.h"
#include "game/model/level/LevelConfig.h"

namespace quillora::game {

class IGameInstanceEntryData;
class BaseGameInstanceSaver;

/// What one game is started with; it stays the same until the game ends.
struct GameInstanceSetup {
    game::GameMode GameMode = game::GameMode::Default;
    GameWindowStyle Style = GameWindowStyle::Default;
    std::string GameTitle;
    std::shared_ptr<const game::LevelConfig> LevelConfig;
    std::shared_ptr<const game::BalanceConfig> BalanceConfig;
    std::shared_ptr<const IGameInstanceEntryData> EntryData;  ///< the saved game to go on with
    std::shared_ptr<BaseGameInstanceSaver> InstanceSaver;
    PlayerType FirstMovePlayer = PlayerType::User;
    game::BotConfig BotConfig;
    bool GsInterEnabled = false;  ///< advertisements between moves
    bool NewSwapModeEnabled = false;
    bool SwapSmartEnabled = false;
    bool DeckBonusEnabled = false;  ///< points for placing the whole hand at once
    int ReactionStyle = 0;
    int ReactionReloadTime = 0;
    bool UserMoveTrackingEnabled = false;  ///< detailed analytics of each move
    int LetterHandSize = 5;
    LettersProviderType PlayerRefillLettersProviderType = LettersProviderType::Default;
    std::string Locale;
    std::string RoomId, SessionId;  ///< of a multiplayer game

    friend bool operator==(const GameInstanceSetup&, const GameInstanceSetup&) = default;
    std::string ToString() const;
};

}  // namespace quillora::game
