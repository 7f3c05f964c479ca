/*
 * Drives the tournament widget: it picks one of three state views, sizes the widget to it and
 * tells the host whether to scroll there. Show draws the current tournament and then listens for
 * updates, which run the same refresh until Hide or until the tournament is gone. Each refresh
 * ends in SetLoadedDataState, which settles the scroll question once and leaves it alone
 * afterwards. The host starts the climb itself through TryPlayAnimation.
 */
#include "modules/tournaments/ui/widget/TournamentsWidgetController.h"

#include "core/app/ApplicationUtils.h"
#include "modules/common/text/LabelText.h"
#include "modules/tournaments/ui/Tournaments.h"

namespace quillora::tournaments {

void TournamentsWidgetController::Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) {
    // Data of another type gives null, which is why _data is tested before each use.
    _data = std::dynamic_pointer_cast<TournamentsWidgetControllerData>(data);
}

bool TournamentsWidgetController::GetWidgetStateOnShow() const {
    return Tournaments().IsEnabled() && Tournaments().HasActiveAndVisibleTournament();
}

void TournamentsWidgetController::Subscribe() {
    _input = {_seeAllButton->onClick.subscribe(this, &TournamentsWidgetController::OnSeeAllClick),
              _animStateContainer->OnAnimatingStateChanged.subscribe(this,
                                                                     [this](bool isAnimating) {
                                                                         // No click can open the leaderboards while the climb
                                                                         // is playing; the button comes back when the
                                                                         // animation reports its end.
                                                                         _seeAllButton->setInteractable(!isAnimating);
                                                                         OnAnimatingStateChanged.raise(isAnimating);
                                                                     }),
              _animStateContainer->OnEndStateChanged.subscribe(
                  this, [this](bool isShown) { OnEndStateChanged.raise(isShown); })};
    // Comes after the listeners above are in place, so that nothing the container raises from here
    // on is missed.
    _animStateContainer->Subscribe();
}

void TournamentsWidgetController::Unsubscribe() {
    _input.end();
    _animStateContainer->Unsubscribe();
}

void TournamentsWidgetController::Show() {
    _rootRectTransform->object().setActive(GetWidgetStateOnShow());
    // With nothing to show, the host gets OnHide in place of OnShow, and no updates are listened
    // to.
    if (!GetWidgetStateOnShow()) return OnHide.raise();
    UpdateTournamentStats();
    _whileShown = {
        Tournaments().TournamentUpdated.subscribe(this, &TournamentsWidgetController::UpdateTournamentStats)};
    OnShow.raise();
    if (_data) _data->ReportShown();
}

void TournamentsWidgetController::Hide() {
    // Ends the updates first, so none can redraw the widget while it is being hidden.
    _whileShown.end();
    OnHide.raise();
    _animStateContainer->Hide();
}

void TournamentsWidgetController::UpdateTournamentStats() {
    TournamentEvent* tournament = Tournaments().CurrentTournament();
    // The button is there just for an active tournament; in other states the widget still shows
    // its numbers.
    _seeAllButton->object().setActive(tournament && tournament->State() == TournamentState::Active);
    if (tournament) {
        const bool hasTwo = !_isNewWidget && tournament->Leaderboards().size() > 1;
        modules::ShowTranslated(*_titleText, hasTwo ? "tournaments_widget_title_1" : "tournaments_widget_title");
        SetWidgetState(*tournament);
        OnWidgetStateChanged.raise();
    } else {
        // Without a tournament the refreshes stop until Show subscribes again.
        _whileShown.end();
    }
    SetLoadedDataState();
}

void TournamentsWidgetController::SetWidgetState(TournamentEvent& tournament) {
    // Calibration goes first: an uncalibrated tournament gets its view in the new widget too. The
    // casts give the branches, which are of different classes, one common type.
    ITournamentsWidgetState& state = !tournament.IsCalibrated()
                                         ? static_cast<ITournamentsWidgetState&>(*_calibrationStateContainer)
                                     : _isNewWidget ? static_cast<ITournamentsWidgetState&>(*_animStateContainer)
                                                    : *_activeStateContainer;
    for (ITournamentsWidgetState* other : std::initializer_list<ITournamentsWidgetState*>{
             _calibrationStateContainer.get(), _activeStateContainer.get(), _animStateContainer.get()})
        other->SetEnabled(other == &state);
    // The view must be filled before its heights are read on the next line.
    state.UpdateState(tournament);
    UpdateWidgetHeight(state);
}

void TournamentsWidgetController::UpdateWidgetHeight(const ITournamentsWidgetState& state) {
    // The state's height plus that of the fixed parts: a state that prefers 120 with parts of 40
    // and 16 gives 176.
    float min = state.MinHeight(), preferred = state.PreferredHeight();
    for (const auto& element : _baseLayoutElements) {
        min += element->minHeight();
        preferred += element->preferredHeight();
    }
    _layoutElement->setMinHeight(min);
    _layoutElement->setPreferredHeight(preferred);
    _rootRectTransform->setHeight(preferred);
}

void TournamentsWidgetController::SetLoadedDataState() {
    using enum TournamentsWidgetScrollState;
    // Nothing in this class resets the flag, so the first decision lasts as long as the
    // controller.
    if (_isLoadedDataTournament) return;
    const auto decide = [this](TournamentsWidgetScrollState state) {
        _widgetScrollState = state;
        // Set before the event, so a listener that asks IsLoadedDataTournament already gets true,
        // and a refresh it causes can't decide again.
        _isLoadedDataTournament = true;
        OnTournamentDataLoaded.raise(state);
    };
    if (!utils::ApplicationUtils::IsInternetConnection()) {
        if (_isNewWidget) _animStateContainer->ShowNoInternet();
        return decide(NoInternet);
    }
    const TournamentEvent* tournament = Tournaments().CurrentTournament();
    // Stays undecided while the data is awaited; a later refresh tries again.
    if (!tournament || tournament->WaitingForUpdate()) return;
    // A negative rank means that no place has been seen yet. Seen 11 and now 7 gives Animation; 7
    // and 7, or -1 and 7, gives NoScroll.
    const int seen = _animStateContainer->SeenRank(*tournament);
    const bool hasClimb = _isNewWidget && _isPlayAnimation && tournament->IsCalibrated() && seen >= 0 &&
                          seen != _animStateContainer->Rank(*tournament);
    decide(hasClimb ? Animation : NoScroll);
}

void TournamentsWidgetController::TryPlayAnimation() {
    if (_isNewWidget && _isPlayAnimation) _animStateContainer->TryPlayAnimation();
}

void TournamentsWidgetController::OnSeeAllClick() {
    PlayClick();
    Tournaments().UiController().OnWidgetClicked();
    // Both the data and its callback are optional.
    if (_data && _data->Click) _data->Click(*_data);
}

}  // namespace quillora::tournaments
