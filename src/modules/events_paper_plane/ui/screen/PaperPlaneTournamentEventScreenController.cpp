/*
 * Runs the event's screen from showing to leaving. OnShow fills the view and subscribes to the
 * event; each OnSubscribe then lets TellFirst open a popup or leave, and only if it does neither
 * are the controls enabled. A request for the finish popup is kept as a flag until the screen is
 * on top. Leave and OnHide both end the subscriptions.
 */
#include "modules/events_paper_plane/ui/screen/PaperPlaneTournamentEventScreenController.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "sound/PlaybackController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::paper_plane {

using Screen = PaperPlaneTournamentEventScreenController;

void Screen::OnShow(bool playAnimation, std::function<void()> onComplete) {
    View().Configure(Ev().Looks(), Ev().Progress(), _settings.Sorting);
    ShowCountdown();
    _isAnimationPlayed = false;
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
    Ev().OnScreenShown();  // the view has taken the place before
    _whileShown = {Ui().ShowFinishPopupRequest.subscribe(this, &Screen::OnFinishPopupRequest),
                   Ev().Backend().ServerTimeUpdated.subscribe(this, &Screen::ShowCountdown),
                   Ev().EventStateChanged.subscribe(this, &Screen::OnEventStateChanged)};
}

// Also bound to the server's time updates, so a corrected clock starts the countdown again.
void Screen::ShowCountdown() {
    if (Ev().MetaData().IsFinished()) return View().HideCountdown();
    View().ShowCountdown(Ev().MetaData().FinishDateUtc(), Ev().Countdown());
}

void Screen::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _whileShown.end();
    View().Leaderboard().Hide();
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void Screen::OnSubscribe() {
    // The back key does nothing until TakeControls sets its handler, so it can't leave the screen
    // ahead of TellFirst.
    Manager().SetOnEscape([] {});
    View().start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        // Asked after the wait, because another window may have come to the top within that frame.
        if (WantsInput() && !TellFirst()) TakeControls();
    });
}

bool Screen::TellFirst() {
    // The order is the priority: finish popup, leaving, tutorial, alert. The exchange clears the
    // request, so that one request opens one popup.
    if (std::exchange(_isFinishPopupDue, false)) {
        Ui().ShowFinishPopupFromEventScreen(Ev(), _settings.ReturnToWinScreen);
        return true;
    }
    if (Ev().MetaData().IsFinishedByBackend() || Ev().IsTerminated()) {
        Leave();
        return true;
    }
    // The alert's flag is cleared only when no tutorial opens. If one does, the alert stays due
    // and comes when the screen is on top again.
    return Ui().OpenFirstTutorial(Ev()) ||
           (std::exchange(_settings.ShowNoInternetAlert, false) &&
            Ui().ShowAlert(Ev(), {.PopupType = events::EventsAlertPopupType::NoInternet}, "ge_screen"));
}

void Screen::TakeControls() {
    const auto back = [this] { OnBackButton(); };
    Manager().SetOnEscape(back);
    View().SubscribeButtons({.Back = back, .Tutorial = [this] { OpenTutorial(); }, .Play = [this] { OnPlayButton(); }});
    // OnShow resets the flag, so the animation plays once per showing and not again after each
    // popup that closes.
    if (!std::exchange(_isAnimationPlayed, true)) View().PlayAnimation();
}

void Screen::OnFinishPopupRequest() {
    if (!Ev().CanShowFinishPopup()) return;  // it was for another event
    _isFinishPopupDue = true;
    // A popup above the screen gives it the top back when it closes.
    if (!Ui().CloseTutorial() && WantsInput()) TellFirst();
}

void Screen::OnEventStateChanged() {
    ShowCountdown();
    // A terminated event leaves at once, even from under a popup; one finished by the backend
    // waits for TellFirst.
    if (Ev().IsTerminated()) Leave();
}

void Screen::Leave() {
    // Ended first, so that a further change of state on the way out can't call Leave again.
    _whileShown.end();
    Ui().ReturnToPreviousScreen(_settings.ReturnToWinScreen);
}

void Screen::Report(events::ScreenActionType action) const {
    PaperPlaneTournamentAnalytics::ScreenAction(Ev(), events::EventScreenType::ge_screen, action);
}

void Screen::OnBackButton() {
    sound::PlaybackController::StopAllSounds();
    Ui().SoundClick();
    Report(events::ScreenActionType::back);
    Leave();
}

void Screen::OpenTutorial() {
    Ui().SoundClick();
    Ui().OpenTutorial(Ev());
    Report(events::ScreenActionType::tutorial);
}

void Screen::OnPlayButton() {
    // The onboarding hears of the start before the level is requested.
    Ev().Onboarding().LevelStarted();
    Ui().SoundClick();
    Report(events::ScreenActionType::play);
    Ev().RequestStartLevel(&View().PlayButton().rect());
}

}  // namespace quillora::paper_plane
