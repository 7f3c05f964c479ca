/*
 * Keeps the menu's banner in step with the current tournament. Updates, focus and permission lead
 * to UpdateBannerState, which picks a state; OnStateUpdated builds, fills or quiets the view to
 * match. The view belongs to one tournament, by id, and is replaced when the current one differs.
 * Clicks and updates are heard only between OnSubscribe and OnUnsubscribe, while a change of user
 * removes the view even outside that span.
 */
#include "modules/tournaments/ui/banner/TournamentsBanner.h"

#include "modules/tournaments/event/TournamentsEventController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsUiController.h"

namespace quillora::tournaments {

using ui::BannerState;

void TournamentsBanner::OnInitialize() {
    Tournaments().UserChanged.subscribe(this, &TournamentsBanner::DestroyView);
}

void TournamentsBanner::Allow() {
    _isBannerAllowed = true;
    OnTournamentUpdated();
}

// The state may be the same as before, so the score and badge are refreshed here in any case.
void TournamentsBanner::OnTournamentUpdated() {
    UpdateBannerState();
    if (_bannerView) _bannerView->ShowProgress();
}

void TournamentsBanner::UpdateBannerState() {
    const bool canShow = _isBannerAllowed && Tournaments().IsEnabled();
    const TournamentEvent* tournament = canShow ? Tournaments().CurrentTournament() : nullptr;
    // The view stays until the callback runs, and resources are unloaded only after it is
    // destroyed. With no view left, the callback does nothing.
    if (canShow && !tournament)
        return SetBannerState(BannerState::Hidden, HasView(), [this] {
            if (!_bannerView) return;
            DestroyView();
            Tournaments().EventController().UnloadResources();
        });
    // A finished tournament keeps its place only if its banner has been shown before; otherwise it
    // falls through to Hidden below.
    if (tournament && tournament->State() == TournamentState::Finished && tournament->Data().IsBannerShown())
        return SetBannerState(BannerState::ActiveStub);
    if (tournament && tournament->State() == TournamentState::Active && !tournament->Silent()) {
        const bool isFirstTime = !tournament->Data().IsBannerShown();
        // The banner may go on from one tournament to the next.
        if (State() == BannerState::Active && _bannerView && _bannerView->EventId() != tournament->Id())
            return OnStateUpdated();
        return SetBannerState(BannerState::Active, isFirstTime);
    }
    // Reached when the module is off, or the tournament is silent, in another state or finished
    // unseen; here the view goes at once.
    SetBannerState(BannerState::Hidden);
    DestroyView();
}

void TournamentsBanner::OnStateUpdated() {
    if (!Tournaments().IsEnabled()) return;
    if (State() == BannerState::Hidden) {
        Tournaments().EventController().SetBannerActive(false);
        if (_bannerView) _bannerView->StopTimer();
        return;
    }
    TournamentEvent* tournament = Tournaments().CurrentTournament();
    if (!tournament || !MakeView(*tournament)) return;
    Tournaments().EventController().SetBannerActive(true);
    // The object must be active first: ShowActive starts no countdown on an inactive one.
    _bannerView->object().setActive(true);
    _bannerView->ShowActive(State() == BannerState::Active);
    _bannerView->ShowProgress();
    if (State() == BannerState::Active) tournament->OnBannerShown();
}

bool TournamentsBanner::MakeView(const TournamentEvent& tournament) {
    if (_bannerView && _bannerView->EventId() != tournament.Id()) DestroyView();
    if (_bannerView) return true;
    const engine::Ref<engine::Template> prefab = Tournaments().UiController().GetBannerPrefab();
    if (!prefab) {
        SetBannerState(BannerState::Hidden);
        return false;
    }
    _bannerView = &prefab->instantiate<TournamentsBannerView>(&object());
    _bannerView->Configure(tournament);
    // Without a subscription the button stays unheard until OnSubscribe connects it.
    if (IsSubscribed()) ListenToButton();
    return true;
}

void TournamentsBanner::DestroyView() {
    _click.end();
    // _bannerView is cleared before the object is destroyed, so a second call finds nothing to
    // destroy.
    if (const auto view = std::exchange(_bannerView, nullptr)) view->object().destroy();
    if (Tournaments().IsEnabled()) Tournaments().UiController().OnBannerFocusChanged(false);
}

void TournamentsBanner::ListenToButton() {
    _click = _bannerView->Button().onClick.subscribe(this, &TournamentsBanner::OnClick);
}

void TournamentsBanner::OnSubscribe() {
    _whileSubscribed = {Tournaments().TournamentUpdated.subscribe(this, &TournamentsBanner::OnTournamentUpdated)};
    if (_bannerView) ListenToButton();
    // Catches up with what changed while the banner wasn't listening.
    OnTournamentUpdated();
}

void TournamentsBanner::OnUnsubscribe() {
    _click.end();
    _whileSubscribed.end();
}

void TournamentsBanner::OnFocused() {
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        UpdateBannerState();
    });
}

void TournamentsBanner::FocusChanged(bool isInView) {
    if (Tournaments().IsEnabled()) Tournaments().UiController().OnBannerFocusChanged(isInView);
}

void TournamentsBanner::OnBecomeVisible() {
    if (State() == BannerState::Active && _bannerView) _bannerView->ShowActive(true);
}

void TournamentsBanner::OnClick() {
    PlayClick();
    Tournaments().UiController().OnBannerClicked();
}

}  // namespace quillora::tournaments
