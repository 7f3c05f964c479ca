/*
 * Runs a leaderboards window from opening to closing. `OnShow` marks the tournament as visited,
 * fills the view, listens for updates and may ask the backend for fresh data; `OnSubscribe`
 * connects the buttons and decides what opens on top: the result of a failed request, the tutorial
 * or a promotion. `_action` carries a failed request across the popup that tells of it. Popups and
 * automatic returns go through `Later`, which drops them if the window has lost the input. Two
 * subclasses differ in how they go back, and in play and tutorial.
 */
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsScreenController.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/backend/TournamentsBackendController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "ui/framework/transitions/ModalWindowTransition.h"
#include "ui/framework/transitions/WindowSwipeTransition.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;

void TournamentsLeaderboardsScreenControllerBase::OnShow(bool playAnimation, std::function<void()> onComplete) {
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
    // A window without a tournament or leaderboards is left unfilled here, and `OnSubscribe` sends
    // it back.
    if (!HasContent()) return;
    TournamentEvent& tournament = *_settings.Tournament;
    Tournaments().Data().UiAdapter->OnLeaderboardsOpened();
    tournament.Data().SetVisitedTournamentScreen();
    tournament.Data().SetVisitedLeaderboards(tournament.Leaderboards().size());
    View().ConfigureView(tournament);
    // Has to be set before `ReportOpened`, which sends it. With several leaderboards the window is
    // reported under the first tab's type.
    _leaderboardsType =
        tournament.Leaderboards().size() == 1 ? A::PopupType::tr_screen : A::PopupType::tr_screen_sum_tab;
    ReportOpened();
    _whileShown = {Tournaments().TournamentUpdated.subscribe(
        this, &TournamentsLeaderboardsScreenControllerBase::OnTournamentUpdated)};
    if (_settings.SendRequest && !tournament.IsFinished()) RequestFreshData();
}

void TournamentsLeaderboardsScreenControllerBase::RequestFreshData() {
    Tournaments().BackendController().RequestTournamentInfo(
        RequestReason::click, engine::whileAlive(this, [this](bool isSuccess) {
            // The answer can come after the window was hidden, and then a failure no longer
            // matters.
            if (isSuccess || !IsShown()) return;
            _action = ActionAfterRequest::ShowFailPopUp;
            if (WantsInput()) ServeFailedRequest();  // else as soon as nothing covers the window
        }));
}

// Takes one step per call. The first opens the popup and leaves `Close` behind; the next, from
// `OnSubscribe`, goes back. `_action` moves on before the step is queued, so the same step isn't
// served twice.
void TournamentsLeaderboardsScreenControllerBase::ServeFailedRequest() {
    switch (_action) {
        case ActionAfterRequest::ShowFailPopUp:
            _action = ActionAfterRequest::Close;  // once the popup is closed
            return Later([] { Tournaments().UiController().ShowPopUp_Internal(PopUpType::LeaderboardUpdateFail); });
        case ActionAfterRequest::Close:
            _action = ActionAfterRequest::None;
            return Later([this] { Manager().Back(); });
        case ActionAfterRequest::None:
            break;
    }
}

void TournamentsLeaderboardsScreenControllerBase::OnHide(bool playAnimation, std::function<void()> onComplete) {
    if (HasContent()) Tournaments().Data().UiAdapter->OnLeaderboardsClosed();
    _whileShown.end();
    // A failure that was not served yet must not close the window when it is next shown.
    _action = ActionAfterRequest::None;
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void TournamentsLeaderboardsScreenControllerBase::OnSubscribe() {
    const auto back = [this] {
        PlayClick();
        OnBackButtonLogic();
    };
    const auto info = [this] {
        Report(A::CloseAction::info);
        PlayClick();
        Tournaments().UiController().ShowTutorialPopUp();
    };
    View().SubscribeButtons(
        {.Back = back, .Info = info, .Play = [this](engine::RectTransform& button) { OnPlayButton(button); }});
    View().TabClicked.subscribe(this, [this](int tab) {
        _leaderboardsType = tab == 0 ? A::PopupType::tr_screen_sum_tab : A::PopupType::tr_screen_best_tab;
        ReportOpened();
        PlayClick();
    });
    View().TabOpened.subscribe(this, [this](int) { TryShowTutorialOrPromotion(); });
    // Escape does just what the back button does, with its click and report.
    Manager().SetOnEscape(back);
    if (!HasContent()) return Later([this] { Manager().Back(); });  // the tournament went while the window opened
    // A failed request goes before the tutorial and promotions, since the window is about to
    // close.
    if (_action != ActionAfterRequest::None) return ServeFailedRequest();
    TryShowTutorialOrPromotion();
}

void TournamentsLeaderboardsScreenControllerBase::TryShowTutorialOrPromotion() {
    // The tutorial goes first; a promotion is looked for only when none is about to open.
    if (TryShowTutorial() || !View().DuePromotion()) return;
    Later([this] {
        // Asked again, because the promotion may be gone a frame later.
        const auto promotion = View().DuePromotion();
        if (!promotion) return;
        // The popup calls this later, so the view is held by a reference that is tested before
        // use.
        const auto fly = [view = engine::Ref(&View())] {
            if (view) view->PlayFlyGiftAnimation();
        };
        Tournaments().UiController().ShowPromotionPopup(promotion->Type, promotion->Avatar, fly);
    });
}

bool TournamentsLeaderboardsScreenControllerBase::TryShowTutorial() {
    if (Tournaments().UiController().IsTutorialPopUpShown()) return false;
    Later([] { Tournaments().UiController().ShowTutorialPopUp(); });
    return true;
}

// The action is dropped, not put off, if the window lacks the input in the next frame. Callers
// that still need it have to ask again, as `OnSubscribe` does for `_action`.
void TournamentsLeaderboardsScreenControllerBase::Later(std::function<void()> action) {
    View().start([this, action = std::move(action)]() -> engine::Routine {
        co_await engine::nextFrame();
        if (WantsInput()) action();
    });
}

bool TournamentsLeaderboardsScreenControllerBase::ProceedTournamentFinished(std::function<void()> onPlayed) {
    // The finish takes over from a failed request, which would otherwise still open its popup or
    // close the window.
    _action = ActionAfterRequest::None;
    return View().FinishTournament(std::move(onPlayed));
}

void TournamentsLeaderboardsScreenControllerBase::OnTournamentUpdated() {
    // While there is a current tournament only the rows are refreshed; without one the window
    // reports its closing and goes back.
    if (Tournaments().CurrentTournament()) return View().UpdateLeaderboards();
    Report(A::CloseAction::close);
    Manager().Back();
}

void TournamentsLeaderboardsScreenControllerBase::ReportOpened() const {
    if (HasContent()) A::TournamentScreen(_settings.Tournament->Name(), _leaderboardsType, _settings.Placement);
}

void TournamentsLeaderboardsScreenControllerBase::Report(A::CloseAction action) const {
    if (HasContent()) A::TournamentScreenAction(_settings.Tournament->Name(), _leaderboardsType, action);
}

void TournamentsLeaderboardsScreenController::OnBackButtonLogic() {
    Report(A::CloseAction::back);
    Manager().Back();
}

void TournamentsLeaderboardsScreenController::OnPlayButton(engine::RectTransform& button) {
    Report(A::CloseAction::play);
    PlayClick();
    Tournaments().Data().AppStateSender->PlayLevelRequested(&button);
}

// Reports `done` instead of `back`, and leaves as a modal card on tablets or with a vertical swipe
// of 0.4 s elsewhere.
void TournamentsLeaderboardsModalScreenController::OnBackButtonLogic() {
    constexpr float SwipeDuration = 0.4f;
    Report(A::CloseAction::done);
    if (core::ScreenUtils::IsTablet())
        Manager().Back(
            std::make_shared<ui::ModalWindowTransition>(ui::NimboTransitionType::Back, ui::ModalOpenType::New));
    else
        Manager().Back(std::make_shared<ui::WindowSwipeTransitionBack>(ui::VSwipeAnimationType::DownUp, SwipeDuration));
}

}  // namespace quillora::tournaments
