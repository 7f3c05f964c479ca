#pragma once

#include "game_data/games/GameInstanceSavers.h"
#include "modules/daily_challenge/GameContracts.h"

namespace quillora::app {

class DailyChallengeWrapper;

/// The way of a day's level between the module and the game: the module asks for it here, and hears here how it goes.
class DailyChallengeAppStateSender : public engine::Tracked,
                                     public daily::IDailyChallengeAppStateSender,
                                     public game::IDailyChallengeAppState {
public:
    explicit DailyChallengeAppStateSender(DailyChallengeWrapper& wrapper) : _dailyChallengeWrapper(wrapper) {}
    /// From now on a day whose saved game is gone starts at nothing again.
    void Subscribe();

    // Of the last request.
    core::DateTime CurrentDate() const override { return _currentDate; }
    float CurrentProgress() const { return _currentProgress; }
    daily::PlayClickSource PlayClickSource() const { return _playClickSource; }

    int SessionNumber() const override;
    std::string UserLevel() const override { return {}; }
    std::string LevelId() const override;
    /// A day that was begun or finished first asks whether to go on, except from the banner.
    void RequestLevelStart(core::DateTime date, float progress, daily::PlayClickSource source, bool isLocal) override;
    /// It may come late, and so is told only above the menu, the calendar and their popups.
    void RequestLevelStartError(core::DateTime date, const ui::NimboPopupData& popupData,
                                const core::IFallbackData* fallbackData) override;
    /// The answer to the player's tap, wherever that was.
    void RequestLevelStartSmthWrongError();
    void OnMonthProgressChanged(core::DateTime, int) override {}
    void OnCompletedMonth(core::DateTime) override {}
    void OnLevelProgressChanged(core::DateTime date, float progress) override {
        LevelProgressChanged.raise(date, progress);
    }

    /// Whether an error's popup is open.
    engine::Event<bool> AppPopupStateChanged;

private:
    void StartGame(const kelda::vexa::VexaLevel& level, bool isRestart) const;
    void OpenErrorPopup(ui::IWindowsManager& windows, ui::NimboPopupData popup);
    void OpenActionSheet(const kelda::vexa::VexaLevel& level, bool canContinue);
    std::vector<core::DateTime> GetBegunDays() const;
    void OnCatalogsUpdated();

    DailyChallengeWrapper& _dailyChallengeWrapper;
    core::DateTime _currentDate;
    float _currentProgress = 0;
    daily::PlayClickSource _playClickSource = daily::PlayClickSource::action_sheet;
};

}  // namespace quillora::app
