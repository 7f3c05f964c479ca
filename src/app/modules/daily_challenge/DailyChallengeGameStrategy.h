/*
 * Declares the strategy that the game controller uses for the daily challenge mode. It fills in
 * the steps that BaseGameStrategy leaves open, from the start of a level to its result, and
 * reaches the date, the catalogs and the calendar through the wrapper. It keeps no state of its
 * own beyond that link.
 */
#pragma once

#include "game/flow/BaseGameStrategy.h"
#include "modules/daily_challenge/results/DailyChallengeGameResultScreenSettings.h"

namespace quillora::app {

class DailyChallengeAppStateSender;
class DailyChallengeWrapper;

/// Plays the level of the day that was asked for last, and tells the daily challenge how it ends.
class DailyChallengeGameStrategy : public game::BaseGameStrategy {
public:
    DailyChallengeGameStrategy(game::GameController& controller, engine::Ref<DailyChallengeWrapper> wrapper);

    game::GameMode GameMode() const override { return game::GameMode::DailyChallenge; }
    void StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) override;
    void OpenWinScreen(game::GameInstance& game, ui::IWindowsManager& windowsManager) override;
    void OnGameScreenBackClick(game::GameInstance& game) override;
    // The catalogs are all the remote data of this mode, so fetching comes down to reading them
    // again.
    void FetchRemoteData() override { UpdateCatalogs(); }

protected:
    void ClearCurrentGameInstanceData(game::GameInstance* game, bool needToClearAnalytics) override;
    void OnLevelCompletedInternal(game::GameInstance& game) override;
    // Goes by the level's id and the date alone; the catalog makes no difference to the result.
    std::string GetAnalyticsLevelId(const VexaLevel& level, const Catalog* catalog) const override;
    void UpdateCatalogs() override;
    std::string GetGameTitle() const override;

private:
    using ResultSettings = daily::DailyChallengeGameResultScreenSettings;

    DailyChallengeAppStateSender& AppStateSender() const;
    ResultSettings CreateResultSettings(ResultSettings::UiData ui);
    void OpenLoseScreen(const VexaLevel& level, ui::IWindowsManager& windowsManager);

    // Set once and used without a check in nearly all the methods, so the wrapper must be there
    // for as long as games are played.
    const engine::Ref<DailyChallengeWrapper> _wrapper;
};

}  // namespace quillora::app
