/*
 * Declares the strategy that GameController uses for GameMode::Multiplayer. The base class calls
 * into its overrides for the room, session, title and results, while a start passes from StartGame
 * through the private helpers, which may lead back to it once. The strategy holds little state of
 * its own: the room's data is read from the wrapper's manager each time it is needed.
 */
#pragma once

#include "app/modules/multiplayer/MultiplayerEntryDataProvider.h"
#include "game/flow/BaseGameStrategy.h"

namespace quillora::app {

class MultiplayerWrapper;

/// Plays the room that the multiplayer manager has opened last. The server has the game's state; results count neither
/// in the player's history nor for the computer's strength.
class MultiplayerGameStrategy : public game::BaseGameStrategy {
public:
    MultiplayerGameStrategy(game::GameController& controller, engine::Ref<MultiplayerWrapper> wrapper);

    game::GameMode GameMode() const override { return game::GameMode::Multiplayer; }
    void FetchRemoteData() override;
    void StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) override;
    void OpenWinScreen(game::GameInstance& game, ui::IWindowsManager& windowsManager) override;
    void OnGameScreenBackClick(game::GameInstance& game) override;
    void OnGameError(game::GameInstance& game, game::GameErrorType errorType,
                     const game::GameHandledExceptionData& exception) override;

    /// "vs" and the friend's name; empty without a room.
    static std::string GetCurrentGameTitle();

protected:
    void ClearCurrentGameInstanceData(game::GameInstance* game, bool needToClearAnalytics) override;
    void OnLevelCompletedInternal(game::GameInstance& game) override;
    std::string GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const override;
    void UpdateCatalogs() override;
    std::string GetGameTitle() const override { return GetCurrentGameTitle(); }
    std::string GetRoomId() const override;
    std::string GetSessionId() const override;
    bool IsNewGame(const game::GameInstance& game) const override;
    void AddMatchResult(game::MatchResult) override {}
    void UpdateBotType(game::BotType, const game::BalanceConfig&) override {}

private:
    // The language in which the active room's level is looked up, which needn't be the player's.
    std::string Locale() const;
    void StartMultiplayerGame(const std::string& fromScreenId, const Catalog& catalog, const VexaLevel& level);
    void RetryWithoutSavedGame(const std::string& fromScreenId, const VexaLevel& level);

    const engine::Ref<MultiplayerWrapper> _wrapper;
    // Initialized from a member of the base class, which is constructed before this one.
    const MultiplayerEntryDataProvider _entryDataProvider{_saveDataManager};
    // True from the first start without entry data until one that has it; it keeps StartGame and
    // RetryWithoutSavedGame from calling each other endlessly.
    bool _hasRetriedWithoutEntryData = false;
};

}  // namespace quillora::app
