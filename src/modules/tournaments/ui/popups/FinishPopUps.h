/*
 * Declares a base for popups that are closed by a single button, and the concrete popups built on
 * it. The base keeps the settings from Open until the window has hidden, and takes care of canvas
 * order, analytics and the closing callback. A derived class supplies its screen id and analytics
 * type, and may prepare its texts in ShowLogic before calling the base.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "localization/components/LocalizedTmpTextField.h"
#include "modules/common/popups/PopupVcBase.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/UiSettings.h"

namespace quillora::tournaments {

/// Base of the popups with one button.
class FinishPopUpBase : public modules::PopupVcBase, public ui::IOpen<TournamentUISettings> {
public:
    void Open(const TournamentUISettings& settings) override;

protected:
    // Used for both the opening and the closing report, so it must give the same value throughout.
    virtual TournamentsAnalytics::PopupType AnalyticsPopUpType() const = 0;
    void OnSubscribe() override;
    void OnUnsubscribe() override { _button.end(); }
    void ShowLogic(std::function<void()> onComplete) override;
    // OnClose is started from here and not from the button, so it also follows when the window is
    // hidden in another way.
    void AfterRealHide() override;

private:
    void OnActionButton();

    engine::Ref<engine::Button> _actionButton;
    engine::Ref<engine::Canvas> _windowCanvas;
    // Valid from Open to AfterRealHide, which empties it.
    TournamentUISettings _settings;
    engine::Subscription _button;

    REFLECT(FinishPopUpBase, (modules::PopupVcBase), _actionButton, _windowCanvas)
};

/// The tournament is over, and the player has won nothing.
class TournamentsNextTimePopUpVc : public FinishPopUpBase {
public:
    std::string ScreenId() const override { return "tournaments_tournament_next_time_pop_up"; }

protected:
    TournamentsAnalytics::PopupType AnalyticsPopUpType() const override {
        return TournamentsAnalytics::PopupType::tr_event_next_time;
    }

    REFLECT(TournamentsNextTimePopUpVc, (FinishPopUpBase))
};

/// The player is on the leaderboards now.
class TournamentsCalibrationFinishedPopUpVc : public FinishPopUpBase {
public:
    std::string ScreenId() const override { return "tournaments_calibration_finished_pop_up"; }

protected:
    TournamentsAnalytics::PopupType AnalyticsPopUpType() const override {
        return TournamentsAnalytics::PopupType::tr_event_calibration;
    }
    void ShowLogic(std::function<void()> onComplete) override;

private:
    engine::Ref<localization::LocalizedTmpTextField> _description;

    REFLECT(TournamentsCalibrationFinishedPopUpVc, (FinishPopUpBase), _description)
};

}  // namespace quillora::tournaments
