#pragma once

#include "game/flow/BaseGameStrategy.h"

namespace kelda::vexa {
class VexaCatalogDataProvider;
class VexaLevelsDataProvider;
}  // namespace kelda::vexa

namespace quillora::game {

/// The numbered levels of the catalog, the tutorial first. One such game is saved at a time.
class DefaultGameStrategy : public BaseGameStrategy {
public:
    static constexpr std::size_t LevelCacheCapacity = 50;  ///< upcoming levels that are kept downloaded

    explicit DefaultGameStrategy(GameController& controller);

    game::GameMode GameMode() const override { return game::GameMode::Default; }
    void FetchRemoteData() override;
    void StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) override;
    void OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) override;
    void OnGameScreenBackClick(GameInstance& game) override;

    /// The least played level that is on the device; none when there is none. Of a catalog that came without its
    /// levels the shipped ones serve.
    std::shared_ptr<const LevelConfig> GetNextLevelConfig() const;
    /// The version counts only for the tutorial; of the others the catalog lists one. None when it can't be had.
    std::shared_ptr<const LevelConfig> GetLevelConfigById(std::uint32_t levelId,
                                                          std::optional<std::uint32_t> version = {}) const;

protected:
    void ClearCurrentGameInstanceData(GameInstance* game, bool needToClearAnalytics) override;
    void OnLevelCompletedInternal(GameInstance& game) override;
    std::string GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const override;
    void UpdateCatalogs() override;
    std::string GetGameTitle() const override;

private:
    void ContinueGame(const std::string& fromScreenId);
    void RestartGame(const std::string& fromScreenId);
    /// The next game when the level can't be had.
    void StartLevel(const std::string& fromScreenId, std::uint32_t levelId);
    void StartNextGame(const std::string& fromScreenId);
    void OnWinScreenButtonClick(const std::string& screenId, WinScreenButton button);

    GameInstanceData& SavedGame() const;
    /// The least played one, or the one with that id, in the version that ships with the game.
    std::shared_ptr<const LevelConfig> GetShippedLevelConfig(std::optional<std::uint32_t> levelId = {}) const;
    const Catalog* CurrentCatalog() const;
    std::optional<VexaLevel> GetVexaLevelById(std::uint32_t levelId, std::optional<std::uint32_t> version) const;

    const engine::Ref<kelda::vexa::VexaCatalogDataProvider> _catalogs;
    const engine::Ref<kelda::vexa::VexaLevelsDataProvider> _levels;
};

}  // namespace quillora::game
