#include "modules/events_paper_plane/ui/screen/PaperPlaneTournamentEventScreenController.h"

#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "sound/PlaybackController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::paper_plane {

using Screen = PaperPlaneTournamentEventScreenController;
using enum PaperPlaneTournamentEventFlags;
using CommonFlags = PaperPlaneTournamentCommonFlags;

void Screen::OnShow(bool playAnimation, std::function<void()> onComplete) {
    PaperPlaneTournamentController& module = Ev().Controller();
    View().Configure(Ev(), module.CoreUi().GetOverrideSettings());
    _isAnimationPlayed = false;
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
    Ev().Progress().ApplySeenScoreAndPlace();  // the view has taken the place before
    Ev().Onboarding().OpenEventScreen();
    if (!Ev().MetaData().HasFlag(ScreenShown)) {
        Ev().MetaData().SetFlag(ScreenShown);
        module.CommonData().SaveCommon();
    }
    _whileShown = {module.Ui().ShowFinishPopupRequest.subscribe(this, &Screen::OnFinishPopupRequest),
                   Ev().EventStateChanged.subscribe(this, &Screen::OnEventStateChanged)};
}

void Screen::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _whileShown.end();
    View().Leaderboard().Hide();
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void Screen::OnSubscribe() {
    Manager().SetOnEscape([] {});
    View().start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        if (WantsInput() && !TellFirst()) TakeControls();
    });
}

void Screen::OnUnsubscribe() {
    Manager().SetOnEscape(nullptr);
}

bool Screen::TellFirst() {
    PaperPlaneTournamentController& module = Ev().Controller();
    if (std::exchange(_isFinishPopupDue, false)) {
        module.Ui().ShowFinishPopupFromEventScreen(Ev(), _settings.ReturnToWinScreen);
        return true;
    }
    if (Ev().MetaData().IsFinishedByBackend() || Ev().State().IsTerminated()) {
        Leave();
        return true;
    }
    if (!module.CommonData().HasFlag(CommonFlags::TutorialShown)) {
        module.CommonData().SetFlag(CommonFlags::TutorialShown);
        if (module.Ui().OpenTutorial(Ev(), nullptr)) return true;
    }
    return std::exchange(_settings.ShowNoInternetAlert, false) &&
           module.Ui().ShowAlert(Ev(), {.PopupType = events::EventsAlertPopupType::NoInternet}, "ge_screen");
}

void Screen::TakeControls() {
    const auto back = [this] { OnBackButton(); };
    Manager().SetOnEscape(back);
    View().SubscribeButtons({.Back = back, .Tutorial = [this] { OpenTutorial(); }, .Play = [this] { OnPlayButton(); }});
    if (!std::exchange(_isAnimationPlayed, true)) View().PlayAnimation();
}

void Screen::OnFinishPopupRequest() {
    if (!Ev().CanShowFinishPopup()) return;  // it was for another event
    _isFinishPopupDue = true;
    // A popup above the screen gives it the top back when it closes.
    if (!Ev().Controller().CoreUi().CloseCommonTutorial() && WantsInput()) TellFirst();
}

void Screen::OnEventStateChanged() {
    if (Ev().State().IsTerminated()) Leave();
}

void Screen::Leave() {
    _whileShown.end();
    Ev().Controller().Ui().ReturnToPreviousScreen(_settings.ReturnToWinScreen);
}

void Screen::Report(events::ScreenActionType action) const {
    PaperPlaneTournamentAnalytics::ScreenAction(Ev(), events::EventScreenType::ge_screen, action);
}

void Screen::OnBackButton() {
    sound::PlaybackController::StopAllSounds();
    Ev().Controller().SoundClick();
    Report(events::ScreenActionType::back);
    Leave();
}

void Screen::OpenTutorial() {
    Ev().Controller().SoundClick();
    Ev().Controller().Ui().OpenTutorial(Ev(), nullptr);
    Report(events::ScreenActionType::tutorial);
}

void Screen::OnPlayButton() {
    Ev().Onboarding().LevelStarted();
    Ev().Controller().SoundClick();
    Report(events::ScreenActionType::play);
    Ev().RequestStartLevel(&View().PlayButton().rect());
}

}  // namespace quillora::paper_plane
