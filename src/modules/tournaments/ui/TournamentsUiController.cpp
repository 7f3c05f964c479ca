/*
 * Takes clicks, links and the tournament's end, and picks calibration, leaderboards, a loading
 * screen or a popup by the tournament's state and the connection. When leaderboards are missing,
 * the loading screen sends a request and takes the answer in place of the event controller, then
 * hands it over and chooses again. A waiting popup goes two ways: the request stores its type and
 * tells the game, which later calls back to collect it. The private methods that open screens use
 * the windows manager unchecked, so their callers test it first.
 */
#include "modules/tournaments/ui/TournamentsUiController.h"

#include "core/app/ApplicationUtils.h"
#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "engine/base/WhileAlive.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/TournamentsScreens.h"
#include "platform/app/INimboAppController.h"
#include "ui/framework/popups/LoadingScreen.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;
using utils::ApplicationUtils;

// The app info, data, events and backend are kept as references, so they have to outlive this
// controller.
TournamentsUiController::TournamentsUiController(const AppInfoProvider& app, const TournamentsInitializationData& data,
                                                 const TournamentsFiles& files, TournamentsEventController& events,
                                                 TournamentsBackendController& backend)
    : _app(app), _data(data), _events(events), _backend(backend), _uiData(files.UiData()) {
    data.AppController->SessionStateChanged().subscribe(this, [this](platform::NimboSessionState state) {
        TournamentEvent* tournament = _events.CurrentTournament();
        if (tournament && state == platform::NimboSessionState::started) tournament->ResetSessionFlag();
    });
    events.ResourcesLoader().Unloading.subscribe(this, [this](TournamentsBundleData& content) {
        // The adapter is asked directly because `WindowsManager()` adds the current content's
        // settings, the opposite of what is wanted while that content is going away.
        if (auto* windows = _data.UiAdapter->GetWindowsManager())
            windows->RemoveSceneSettings(*content.UiScreenSettings);
    });
}

ui::IWindowsManager* TournamentsUiController::WindowsManager() const {
    ui::IWindowsManager* windows = _data.UiAdapter->GetWindowsManager();
    TournamentsBundleData* content = _events.ResourcesLoader().CurrentBundleData();
    // Done on each call and not once at loading, so that the manager knows the content's windows
    // whenever a caller is about to use it. Adding the same settings repeatedly therefore has to
    // stay harmless.
    if (windows && content) windows->AddUiSceneSettings(*content->UiScreenSettings);
    return windows;
}

bool TournamentsUiController::CanShowUi() const {
    return _events.HasTournament() && _events.ResourcesLoader().CurrentBundleData();
}

std::string TournamentsUiController::TopScreenId() const {
    const ui::IWindowsManager* windows = WindowsManager();
    const ui::IWindowController* top = windows ? windows->GetTop() : nullptr;
    return top ? top->ScreenId() : "";
}

TournamentUISettings TournamentsUiController::SettingsFor(const std::string& placement, bool sendRequest) const {
    return {.Tournament = _events.CurrentTournament(), .Placement = placement, .SendRequest = sendRequest};
}

bool TournamentsUiController::OpenCurrentTournamentInfoScreen(const std::function<void(const std::string&)>& onOpened,
                                                              const std::string& from, bool sendRequest,
                                                              ui::WindowTransition transition) {
    if (!CanShowUi() || !WindowsManager()) return false;
    TournamentEvent& tournament = *_events.CurrentTournament();
    if (tournament.State() == TournamentState::Pending) return false;
    const bool isOnline = ApplicationUtils::IsInternetConnection();
    // The state alone isn't enough to show the end: while `IsFinished()` is still false, the
    // backend is asked first, which needs a connection. From here on the method answers true even
    // if only a popup about the missing connection is requested, so true means that the request
    // was dealt with, not that leaderboards are open.
    if (tournament.State() == TournamentState::Finished) {
        if (tournament.IsFinished()) {
            tournament.ForceShowFinishPopUp = true;
            ShowFinishPopUp();
        } else if (isOnline) {
            OpenLoadingScreen(from);
        } else {
            ShowPopUp_Internal(PopUpType::NoInternet);
        }
        return true;
    }
    // A connection is demanded only until the tournament screen has been visited. After that the
    // player gets in offline too, with what is known already. On this early way out `onOpened`
    // isn't called.
    if (!tournament.Data().VisitedTournamentScreen() && !isOnline) {
        ShowPopUp_Internal(PopUpType::NoInternet);
        return true;
    }
    // Also called ahead of the loading screen, and even if the opening below does nothing because
    // a tournament window is on top already.
    if (onOpened) onOpened(tournament.Name());
    if (!tournament.IsCalibrated())
        OpenCalibration(from, std::move(transition));
    else if (tournament.HasLeaderboards())
        OpenLeaderboards({.From = from, .SendRequest = sendRequest, .Transition = std::move(transition)});
    else
        OpenLoadingScreen(from);
    return true;
}

void TournamentsUiController::OpenCalibration(const std::string& from, ui::WindowTransition transition) {
    if (TournamentsScreens::IsOnTop(*WindowsManager())) return;
    TournamentsScreens::OpenCalibration(*WindowsManager(), SettingsFor(from, false), std::move(transition));
}

void TournamentsUiController::OpenLeaderboards(LeaderboardsOpening opening) {
    // Calibration on top blocks this as well as leaderboards do, so a repeated tap can't stack a
    // second window.
    if (TournamentsScreens::IsOnTop(*WindowsManager())) return;
    TournamentsScreens::OpenLeaderboards(*WindowsManager(), SettingsFor(opening.From, opening.SendRequest),
                                         opening.IsModal, std::move(opening.Transition));
}

void TournamentsUiController::OpenLoadingScreen(const std::string& from) {
    // Runs however the loading screen is closed. `close` below empties `_whileLoading` before it
    // goes back, so a value that is still there means that no answer has closed the screen.
    // Emptying it ends the subscriptions, and an answer that comes later no longer opens anything
    // from here. The event controller then listens to the backend again.
    const auto onClosed = [this] {
        if (_whileLoading) _data.SoundsAdapter->SoundRequested(TournamnetsSoundPlacement::click);  // it was the player
        _whileLoading.reset();
        _events.SubscribeBackend(true);
    };
    // If the screen can't be opened, the method leaves before it has changed any subscription, so
    // there is nothing to undo.
    if (!WindowsManager()->Open<ui::LoadingScreen>(engine::whileAlive(this, onClosed), true)) return;
    // The answer decides what comes in this screen's place, so it is taken here.
    _events.SubscribeBackend(false);
    const auto close = [this] {
        _whileLoading.reset();
        if (WindowsManager()) WindowsManager()->Back();
    };
    // The subscriptions have to stand before the request is sent, or an answer raised during that
    // call would be missed.
    _whileLoading.emplace() = {
        _backend.OnTournamentSingleUpdatedFailed.subscribe(this,
                                                           [this, close] {
                                                               close();
                                                               ShowPopUp_Internal(PopUpType::SmthWrong);
                                                           }),
        _backend.OnResponseUpdated.subscribe(this, [this, close, from](const TournamentsResponseData& response) {
            close();
            OnLoaded(response, from);
        })};
    // When no request went out, no answer will close the screen, so that is done here.
    if (_backend.TrySendRequestToServer(RequestReason::click)) return;
    close();
    ShowPopUp_Internal(PopUpType::SmthWrong);
}

void TournamentsUiController::OnLoaded(const TournamentsResponseData& response, const std::string& from) {
    TournamentEvent* tournament = _events.CurrentTournament();
    // Set before the answer is handed over, so that the flag is already on the tournament while
    // the event controller deals with the end.
    if (tournament && response.IsFinished()) tournament->ForceShowFinishPopUp = true;
    const bool isOver = response.IsFinished();
    // The event controller wasn't subscribed while the loading screen was waiting, so it gets the
    // answer from here. Handling it may change which tournament is current, hence the pointer is
    // fetched again afterwards.
    _events.OnResponseUpdated(response);
    tournament = _events.CurrentTournament();
    // For a finished tournament nothing more is opened here; the flag above and the event
    // controller's handling of the answer have to do.
    if (isOver || !tournament) return;
    // An answer without leaderboards would bring the player back here, for ever.
    if (tournament->State() == TournamentState::Active && tournament->IsCalibrated() && !tournament->HasLeaderboards())
        ShowPopUp_Internal(PopUpType::SmthWrong);
    else if (tournament->State() != TournamentState::Finished)
        OpenCurrentTournamentInfoScreen(nullptr, from, false);
    else
        ShowPopUp_Internal(PopUpType::SmthWrong);
}

void TournamentsUiController::OpenLeaderboardWithClientTransition(ui::WindowTransition transition) {
    OpenCurrentTournamentInfoScreen(
        [](const std::string& name) { A::TournamentScreenAction(name, A::PopupType::tr_game, A::CloseAction::back); },
        TopScreenId(), true, std::move(transition));
}

void TournamentsUiController::OnBannerClicked() {
    OpenCurrentTournamentInfoScreen(
        [](const std::string& name) {
            if (!name.empty()) A::ClickBanner(name);
        },
        TopScreenId(), true);
}

void TournamentsUiController::OnWidgetClicked() {
    if (!CanShowUi() || !WindowsManager()) return;
    const TournamentEvent& tournament = *_events.CurrentTournament();
    // Stricter than `OpenCurrentTournamentInfoScreen`: a finished tournament gets no popup, and a
    // calibrated one without leaderboards gets no loading screen. Leaderboards open as the modal
    // kind without a transition, which leaves the animation to `TournamentsScreens`.
    if (tournament.State() != TournamentState::Active) return;
    if (!tournament.Data().VisitedTournamentScreen() && !ApplicationUtils::IsInternetConnection())
        ShowPopUp_Internal(PopUpType::NoInternet);
    else if (!tournament.IsCalibrated())
        OpenCalibration(TopScreenId(), nullptr);
    else if (tournament.HasLeaderboards())
        OpenLeaderboards({.From = TopScreenId(), .SendRequest = true, .IsModal = true});
}

void TournamentsUiController::RequestShowPopUp(PopUpType type) {
    _requestedPopUpType = type;
    _data.UiAdapter->RequestShowPopUp();
}

bool TournamentsUiController::TryShowPendingPopUp(std::function<void()> onClosed) {
    if (!_requestedPopUpType || !CanShowUi() || !WindowsManager()) return false;
    // While the UI can't be shown, the request stays for a later call. Past that point it is used
    // up before its type is looked at: a waiting `NoInternet`, for example, is dropped and
    // answered with false, because only the two types below are offered this way.
    const PopUpType type = *std::exchange(_requestedPopUpType, std::nullopt);
    _data.UiAdapter->CancelRequestShowPopup();
    const bool isOffered = type == PopUpType::CalibrationPassed || type == PopUpType::EventEnded;
    return isOffered && ShowPopUp_Internal(type, std::move(onClosed));
}

bool TournamentsUiController::ShowPopUp_Internal(PopUpType type, std::function<void()> onClosed) {
    return _events.HasTournament() && WindowsManager() &&
           TournamentsScreens::ShowPopUp(type, *_events.CurrentTournament(), std::move(onClosed));
}

void TournamentsUiController::ProceedEventFinish(bool forceShow) {
    ui::IWindowsManager* windows = WindowsManager();
    // Open leaderboards go first, and their callback brings the popup once the end has been
    // played. If they can't play it, `forceShow` brings the popup at once. Without `forceShow`, or
    // without a windows manager, it only waits until the game has time.
    const bool isPlayed = windows && TournamentsScreens::AreLeaderboardsOpen(*windows) &&
                          TournamentsScreens::PlayFinishOnLeaderboards(*windows, [this] { ShowFinishPopUp(); });
    if (windows && forceShow && !isPlayed) return ShowFinishPopUp();
    RequestShowPopUp(PopUpType::EventEnded);  // also for a player who leaves the leaderboards meanwhile
}

void TournamentsUiController::ShowFinishPopUp() {
    const TournamentEvent* tournament = _events.CurrentTournament();
    if (tournament && tournament->SkipTournamentUpdate) return;  // they are open
    // `ProceedEventFinish` leaves a request waiting even while the leaderboards play the end. It
    // is withdrawn here, so that the game doesn't offer the same popup again after this one. A
    // waiting popup of another type is dropped as well.
    if (std::exchange(_requestedPopUpType, std::nullopt)) _data.UiAdapter->CancelRequestShowPopup();
    ShowPopUp_Internal(PopUpType::EventEnded);
}

void TournamentsUiController::ShowTutorialPopUp() {
    ui::IWindowsManager* windows = WindowsManager();
    if (!windows || !CanShowUi()) return;
    // Marked before the window opens, so `IsTutorialPopUpShown()` is true from here on even if the
    // player doesn't get to the last page.
    _uiData->Data().IsTutorialShown = true;
    _uiData->WriteAsync();
    TournamentWithStepsSettings settings{.Tournament = _events.CurrentTournament(),
                                         .Placement = TopScreenId(),
                                         .OverrideSorting = _app.Settings().PopUpSortingOrder >= 0,
                                         .SortingOrder = _app.Settings().PopUpSortingOrder};
    settings.Pages = _events.ResourcesLoader().CurrentBundleData()->TutorialPages;
    TournamentsScreens::OpenTutorial(*windows, settings);
}

bool TournamentsUiController::CanShowPromotionPopup(LeaderboardType type) const {
    return type != LeaderboardType::None && _events.HasTournament() &&
           !_events.CurrentTournament()->Data().IsPromotionShown(type);
}

void TournamentsUiController::ShowPromotionPopup(LeaderboardType type, const TournamentsAvatarInfo& avatar,
                                                 std::function<void()> onClose) {
    ui::IWindowsManager* windows = WindowsManager();
    if (type == LeaderboardType::None || !windows || !_events.HasTournament()) return;
    // The mark is set before the popup opens, and from then on `CanShowPromotionPopup` refuses
    // this type. It isn't tested here, so a caller that wants the popup only once has to ask that
    // method first.
    _events.CurrentTournament()->Data().SetPromotionShown(type);
    TournamentsScreens::OpenAvatarsPromotion(*windows, type, avatar, std::move(onClose));
}

bool TournamentsUiController::IsShowingPromotionPopup() const {
    return WindowsManager() && TournamentsScreens::IsAvatarsPromotionOnTop(*WindowsManager());
}

engine::Ref<engine::Template> TournamentsUiController::GetBannerPrefab() const {
    if (!CanShowUi()) return nullptr;
    const engine::TypeInfo& banner = TournamentsScreens::BannerType(_data.IsNeedRoundBanner);
    // A banner type named in the game's data takes precedence and is loaded by that name.
    // Otherwise the content's own screen settings supply the prefab, with a choice between tablet
    // and other screens.
    if (!_data.BannerType.empty()) return _events.ResourcesLoader().LoadBannerPrefab(_data.BannerType, banner);
    return _events.ResourcesLoader().CurrentBundleData()->UiScreenSettings->GetPrefab(banner,
                                                                                      core::ScreenUtils::IsTablet());
}

void TournamentsUiController::OnBannerShown() {
    // The exchange gives the old value, so the file is written and the event raised only on the
    // first showing. The flag is set before the event, so a listener that asks `IsBannerShown()`
    // already gets true.
    if (std::exchange(_uiData->Data().IsBannerShown, true)) return;
    _uiData->WriteAsync();
    OnBannerHasBeenShown.raise();
}

void TournamentsUiController::OnBannerFocusChanged(bool isFocused) {
    if (TournamentEvent* tournament = _events.CurrentTournament()) tournament->OnFocusChanged(isFocused);
}

void TournamentsUiController::DisableAutorotation() {
    engine::Device& device = engine::app().device();
    // Setting the present orientation explicitly pins the screen to it until `Auto` is set again.
    // Calls aren't counted: one `EnableAutorotation` ends any number of these.
    if (_data.EnabledAutorotation) device.setOrientation(device.orientation());
}

void TournamentsUiController::EnableAutorotation() {
    if (_data.EnabledAutorotation) engine::app().device().setOrientation(engine::ScreenOrientation::Auto);
}

}  // namespace quillora::tournaments
