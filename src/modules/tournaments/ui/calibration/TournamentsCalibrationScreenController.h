/*
 * Declares the window controller that takes its tournament through Open and hears the buttons
 * through the view's Actions. Open has to come before the window is shown, as OnShow reads what it
 * stored.
 */
#pragma once

#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "modules/tournaments/ui/calibration/TournamentsCalibrationScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::tournaments {

/// Before the leaderboards: how many levels are still to be played.
class TournamentsCalibrationScreenController : public ui::AbstractWindowController<TournamentsCalibrationScreenView>,
                                               public ui::IOpen<TournamentUISettings> {
public:
    std::string ScreenId() const override { return "tournaments_calibration"; }
    void Open(const TournamentUISettings& settings) override;

protected:
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    void OnSubscribe() override;

private:
    // Sends nothing once the tournament is gone.
    void Report(TournamentsAnalytics::CloseAction action) const;
    void ShowGamesLeft();
    void OnTournamentUpdated();
    void OnBackButton();
    void OnInfoButton();
    void OnPlayButton(engine::RectTransform& button);

    // A copy, kept from Open on; its Tournament may become empty while the window opens.
    TournamentUISettings _settings;
    // Filled in OnShow and ended in OnHide.
    engine::Subscriptions _whileShown;

    REFLECT(TournamentsCalibrationScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::tournaments
