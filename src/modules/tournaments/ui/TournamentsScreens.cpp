/*
 * Opens, finds and goes back to the module's windows through the windows manager, so that callers
 * needn't know the window classes. The leaderboards have two classes with a common base: a look at
 * the top window casts to that base, while a search among the open windows has to ask for both.
 * Nothing is remembered here; what is open is asked of the manager each time.
 */
#include "modules/tournaments/ui/TournamentsScreens.h"

#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/banner/TournamentsBannerView.h"
#include "modules/tournaments/ui/calibration/TournamentsCalibrationScreenController.h"
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsScreenController.h"
#include "modules/tournaments/ui/popups/PopUpHandlers.h"
#include "modules/tournaments/ui/popups/TournamentsAvatarsPromotionPopup.h"
#include "modules/tournaments/ui/popups/TournamentsTutorialPopUpVc.h"
#include "ui/framework/transitions/ModalWindowTransition.h"
#include "ui/framework/transitions/WindowSwipeTransition.h"

namespace quillora::tournaments::TournamentsScreens {

using Full = TournamentsLeaderboardsScreenController;
using Modal = TournamentsLeaderboardsModalScreenController;

void OpenCalibration(ui::IWindowsManager& windows, const TournamentUISettings& settings,
                     ui::WindowTransition transition) {
    windows.Open<TournamentsCalibrationScreenController>(settings, false, std::move(transition));
}

void OpenLeaderboards(ui::IWindowsManager& windows, const TournamentUISettings& settings, bool isModal,
                      ui::WindowTransition transition) {
    constexpr float SwipeDuration = 0.4f;
    if (!isModal) {
        windows.Open<Full>(settings, false, std::move(transition));
        return;
    }
    // The modal kind is a card on tablets and slides in over 0.4 seconds elsewhere. A transition
    // from the caller replaces only that default animation: `isCard` goes to the window either
    // way.
    const bool isCard = core::ScreenUtils::IsTablet();
    if (!transition && isCard)
        transition =
            std::make_shared<ui::ModalWindowTransition>(ui::NimboTransitionType::Forward, ui::ModalOpenType::New);
    else if (!transition)
        transition = std::make_shared<ui::WindowSwipeTransitionForward>(ui::VSwipeAnimationType::Down, SwipeDuration);
    windows.Open<Modal>(settings, isCard, std::move(transition));
}

bool IsOnTop(const ui::IWindowsManager& windows) {
    const ui::IWindowController* top = windows.GetTop();
    // With no window on top the casts get null and give null, so the answer is false.
    return dynamic_cast<const TournamentsCalibrationScreenController*>(top) ||
           dynamic_cast<const TournamentsLeaderboardsScreenControllerBase*>(top);
}

bool AreLeaderboardsOpen(const ui::IWindowsManager& windows) {
    return windows.IsOpened<Full>() || windows.IsOpened<Modal>();
}

bool PlayFinishOnLeaderboards(ui::IWindowsManager& windows, std::function<void()> onPlayed) {
    auto* screen = dynamic_cast<TournamentsLeaderboardsScreenControllerBase*>(windows.GetTop());
    // Leaderboards on top are used as they are, and no window is left. Otherwise the full kind is
    // tried before the modal one, and going back to either leaves the windows above it. The result
    // is false when neither is found or when the screen itself declines to play the end.
    if (!screen && windows.IsOpened<Full>()) screen = windows.BackToSelectWindow<Full>();
    if (!screen) screen = windows.BackToSelectWindow<Modal>();
    return screen && screen->ProceedTournamentFinished(std::move(onPlayed));
}

void OpenTutorial(ui::IWindowsManager& windows, const TournamentWithStepsSettings& settings) {
    windows.Open<TournamentsTutorialPopUpVc>(settings, true);
}

void OpenAvatarsPromotion(ui::IWindowsManager& windows, LeaderboardType type, const TournamentsAvatarInfo& avatar,
                          std::function<void()> onClose) {
    // Zero and above is a real sorting order, and a negative number means none: 5 gives an
    // override with order 5, -1 gives no override.
    const int order = Tournaments().AppInfoProvider().Settings().PopUpSortingOrder;
    windows.Open<TournamentsAvatarsPromotionPopup>({.Tournament = Tournaments().CurrentTournament(),
                                                    .Avatar = avatar,
                                                    .Placement = std::string(engine::enumName(type)),
                                                    .OverrideSorting = order >= 0,
                                                    .SortingOrder = order,
                                                    .OnCloseClicked = std::move(onClose)},
                                                   true);
}

bool IsAvatarsPromotionOnTop(const ui::IWindowsManager& windows) {
    return dynamic_cast<const TournamentsAvatarsPromotionPopup*>(windows.GetTop());
}

bool ShowPopUp(PopUpType type, TournamentEvent& tournament, std::function<void()> onClosed) {
    return PopUpHandlers::Proceed(type, tournament, std::move(onClosed));
}

const engine::TypeInfo& BannerType(bool isRound) {
    return isRound ? engine::typeOf<TournamentsBannerRoundView>() : engine::typeOf<TournamentsBannerView>();
}

}  // namespace quillora::tournaments::TournamentsScreens
