#pragma once

#include "game/flow/BaseGameStrategy.h"

namespace quillora::app {

class EventsCoreWrapper;

/// Plays a level of an event's own, against the opponent that the event has chosen. There is one for each of the
/// events' modes, which differ only in what saves and analytics call them.
class EventsCoreGameStrategy : public game::BaseGameStrategy {
public:
    EventsCoreGameStrategy(game::GameController& controller, game::GameMode mode,
                           engine::Ref<EventsCoreWrapper> wrapper);

    game::GameMode GameMode() const override { return _mode; }
    void StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) override;
    void OpenWinScreen(game::GameInstance& game, ui::IWindowsManager& windowsManager) override;
    void OnGameScreenBackClick(game::GameInstance& game) override;

protected:
    void ClearCurrentGameInstanceData(game::GameInstance* game, bool needToClearAnalytics) override;
    std::string GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const override;
    void UpdateCatalogs() override;
    std::string GetGameTitle() const override;
    game::BotConfig GetBotConfig(const game::IGameInstanceEntryData& savedData,
                                 const game::BalanceConfig& balanceConfig) const override;
    std::optional<game::EventWinScreenData> GetWinScreenEventData() const override;

private:
    /// Or to the main menu, when the event is gone.
    void ReturnToEvent(const std::string& placement);

    const game::GameMode _mode;
    const engine::Ref<EventsCoreWrapper> _wrapper;
};

}  // namespace quillora::app
