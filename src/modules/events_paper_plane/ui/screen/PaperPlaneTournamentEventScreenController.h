#pragma once

#include "modules/events_core/analytics/AnalyticsTypes.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentProviderUi.h"
#include "modules/events_paper_plane/ui/screen/PaperPlaneTournamentEventScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::paper_plane {

struct PaperPlaneTournamentEventScreenSettings {
    engine::Ref<IPaperPlaneEvent> Ev;
    engine::Ref<PaperPlaneTournamentProviderUi> Ui;
    std::pair<bool, int> Sorting;    ///< see the view
    bool ReturnToWinScreen = false;  ///< it was opened from a game's end
    bool ShowNoInternetAlert = false;
};

/// An event's screen. Each time it comes to the top it first says what has to be said: the tutorial, that there is no
/// connection, or that the event is over.
class PaperPlaneTournamentEventScreenController
    : public ui::AbstractWindowController<PaperPlaneTournamentEventScreenView>,
      public ui::IOpen<PaperPlaneTournamentEventScreenSettings> {
public:
    std::string ScreenId() const override { return "ppt_event_screen"; }
    void Open(const PaperPlaneTournamentEventScreenSettings& settings) override { _settings = settings; }

protected:
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    void OnSubscribe() override;

private:
    IPaperPlaneEvent& Ev() const { return *_settings.Ev; }
    PaperPlaneTournamentProviderUi& Ui() const { return *_settings.Ui; }
    /// True when a popup covers the screen now, or it is about to leave.
    bool TellFirst();
    void TakeControls();
    void OpenTutorial();
    void ShowCountdown();
    void OnEventStateChanged();
    void OnFinishPopupRequest();
    void Leave();
    void OnBackButton();
    void OnPlayButton();
    void Report(events::ScreenActionType action) const;

    PaperPlaneTournamentEventScreenSettings _settings;
    bool _isFinishPopupDue = false, _isAnimationPlayed = false;
    engine::Subscriptions _whileShown;

    REFLECT(PaperPlaneTournamentEventScreenController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::paper_plane
