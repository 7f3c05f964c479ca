#pragma once

#include "game/flow/GameErrorType.h"
#include "game/flow/GameInstanceSetupFactory.h"
#include "game/flow/WinScreenSettings.h"
#include "game/model/analytics/GameHandledException.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "game_data/games/GameInstanceData.h"
#include "game_data/levels/OnPlayRequestLevelLoader.h"

namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::game {

class BalanceConfigProvider;
class DudurazarAnalytics;
class GameController;

/// The road that every level takes, from the attempt to the saved result. A mode derives from it, says which level is
/// played and where the ways out lead, and is handed to `GameController::AddStrategy`.
class BaseGameStrategy {
public:
    using VexaLevel = kelda::vexa::VexaLevel;
    using Catalog = kelda::vexa::VexaRegularCatalogServerData;
    using EntryData = std::shared_ptr<const IGameInstanceEntryData>;

    /// Once the controller's dependencies are ready.
    explicit BaseGameStrategy(GameController& controller);
    virtual ~BaseGameStrategy() = default;

    virtual game::GameMode GameMode() const = 0;
    /// Once, when the controller takes the strategy.
    virtual void FetchRemoteData() {}
    /// Finds the level and its saved game, and ends in `StartGameInternal`.
    virtual void StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) = 0;
    /// Counts the result; `callbackBeforeClear` still finds the saved game.
    void OnLevelCompleted(GameInstance& game, const std::function<void()>& callbackBeforeClear);
    virtual void OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) = 0;
    virtual void OnGameScreenBackClick(GameInstance& game) = 0;
    virtual void OnGameError(GameInstance& game, GameErrorType, const GameHandledExceptionData&) {
        OnGameScreenBackClick(game);
    }
    virtual bool GetAutoZoomStatus() const { return false; }

protected:
    // What a mode must say.
    /// The game is none before one has been made.
    virtual void ClearCurrentGameInstanceData(GameInstance* game, bool needToClearAnalytics) = 0;
    virtual std::string GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const = 0;
    /// Between two games, when a newer catalog may take effect.
    virtual void UpdateCatalogs() = 0;
    virtual std::string GetGameTitle() const = 0;

    // What it may do otherwise.
    /// The result is saved, and nobody knows of it yet.
    virtual void OnLevelCompletedInternal(GameInstance&) {}
    virtual std::string GetRoomId() const { return {}; }
    virtual std::string GetSessionId() const { return {}; }
    virtual BotConfig GetBotConfig(const IGameInstanceEntryData& savedData, const BalanceConfig& balanceConfig) const;
    virtual std::optional<EventWinScreenData> GetWinScreenEventData() const;
    virtual bool IsNewGame(const GameInstance& game) const { return !game.Setup.EntryData->HasEntryData; }
    virtual void AddMatchResult(MatchResult result);
    virtual void UpdateBotType(BotType lastGameBotType, const BalanceConfig& balanceConfig);
    virtual std::vector<widgets::NimboWidgetDataPair> GetWidgets() const;
    virtual void WinScreenInternalSubscribe(const widgets::WidgetTerminationRequestDelegate& terminateWidget);
    virtual void WinScreenInternalUnsubscribe(const widgets::WidgetTerminationRequestDelegate& terminateWidget);

    // What it builds on.
    /// Goes on in later frames: the interstitial, if one is named, then the game's scene.
    void StartGameInternal(const std::string& fromScreenId, std::shared_ptr<const LevelConfig> levelConfig,
                           EntryData entryData, const std::optional<std::string>& interstitialPlacement);
    /// The same for the computer as opponent. Without a saved game a new one begins.
    void StartGameInternal(const std::string& fromScreenId, std::shared_ptr<const LevelConfig> levelConfig,
                           const GameInstanceData* savedGame = nullptr);
    /// The same for a mode with several saved games, of which `key` names one: the level, and its day or event. Unless
    /// the player goes on with that one, it is deleted.
    void ContinueOrStart(const std::string& fromScreenId, std::shared_ptr<const LevelConfig> levelConfig,
                         bool tryLoadSave, auto& savedGames, const auto&... key) {
        const GameInstanceData* saved = tryLoadSave ? savedGames.Get(key...) : nullptr;
        if (saved && !saved->HasSavedData()) saved = nullptr;
        if (!saved) savedGames.Delete(key...);
        StartGameInternal(fromScreenId, levelConfig, saved);
    }
    /// To a player whose saved game can't go on. It stays until the offer is taken.
    void OfferAnotherStart(void (*openPopup)(std::function<void()>), std::function<void()> start);
    /// None when the level isn't on the device. Then it is fetched before the player's eyes, and `StartGame` tries
    /// again.
    std::shared_ptr<const LevelConfig> GetOrLoadLevel(const std::string& fromScreenId, const VexaLevel& level,
                                                      const Catalog& catalog, bool tryLoadSave);
    /// None when the level's file isn't there.
    std::shared_ptr<const LevelConfig> GetLevelConfig(const VexaLevel& level, const Catalog* catalog) const;
    /// The one that a saved game began with, if it is still there.
    std::shared_ptr<const BalanceConfig> GetActualBalanceConfig(const IGameInstanceEntryData& savedData) const;
    /// With the scores, widgets and colours; the buttons are the mode's.
    WinScreenSettings CreateWinScreenSettings(const GameInstance& game);
    void TryIncrementMetricLevelStart(const GameInstance& game) const;

    GameController& _gameController;
    const engine::Ref<SaveDataManager> _saveDataManager;
    const engine::Ref<UserProfileManager> _userProfileManager;
    const engine::Ref<DudurazarAnalytics> _analytics;

private:
    void CountAttempt(const LevelConfig& level);
    std::shared_ptr<GameInstance> CreateGame(std::shared_ptr<const LevelConfig> levelConfig, EntryData entryData);
    void SendStartAnalytics(const std::string& fromScreenId) const;
    void SaveResult(const GameInstance& game);
    void ReportResult(GameInstance& game) const;
    void TellRateUs(MatchResult result) const;

    const engine::Ref<BalanceConfigProvider> _balanceConfigProvider;
    const GameInstanceSetupFactory _setupFactory;
    std::optional<kelda::vexa::OnPlayRequestLevelLoader> _levelLoader;  ///< once a level was missing
    bool _makesAmends = false;  ///< the game that starts replaces a damaged one, and no advertisement comes before it
};

}  // namespace quillora::game
