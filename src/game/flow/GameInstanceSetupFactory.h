/*
 * Declares how one game is put together from a mode, a title, bot, balance and level
 * configurations, entry data and two ids. `Create` is the single way in and hands back a shared
 * game. The private helpers each settle one value from the mode, the level or the entry data. All
 * are const, and the object holds nothing about a particular game, only its three references.
 */
#pragma once

#include "game/flow/EntryData.h"
#include "game/model/GameInstance.h"

namespace quillora::platform {
class IConfigController;
}

namespace quillora::game {

// A declaration is enough here, because the class holds these types only through `engine::Ref`;
// code that calls them needs their headers.
class SaveDataManager;
class UserProfileManager;

/// Builds every game: to what a strategy has chosen it adds what the remote configuration and the progress say.
class GameInstanceSetupFactory {
public:
    GameInstanceSetupFactory();

    std::shared_ptr<GameInstance> Create(GameMode gameMode, std::string gameTitle, const BotConfig& botConfig,
                                         std::shared_ptr<const BalanceConfig> balanceConfig,
                                         std::shared_ptr<const LevelConfig> levelConfig,
                                         std::shared_ptr<const IGameInstanceEntryData> entryData, std::string roomId,
                                         std::string sessionId) const;

private:
    GameWindowStyle GetStyle(GameMode gameMode) const;
    PlayerType GetFirstMovePlayer(const IGameInstanceEntryData& entryData) const;
    bool IsGsInterEnabled() const;
    bool IsMoveTrackingEnabled(GameMode gameMode, const LevelConfig& level) const;
    LettersProviderType GetRefillProviderType(const LevelConfig& level) const;
    int GetLetterHandSize(GameMode gameMode, const IGameInstanceEntryData& entryData) const;

    engine::Ref<SaveDataManager> _saveDataManager;
    engine::Ref<UserProfileManager> _userProfileManager;
    engine::Ref<platform::IConfigController> _config;
};

}  // namespace quillora::game
