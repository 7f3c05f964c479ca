/*
 * Plays the splash animation and opens the first screen once both the animation and the
 * initialization have finished. The two report to `Reach`, in whichever order they end, and the
 * last one moves on: to the main screen if the tutorial is completed, otherwise into the tutorial
 * level.
 */
#include "screens/menus/SplashWindow.h"

#include "engine/motion/Tween.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "shell/Constants.h"
#include "shell/InitializationFinish.h"
#include "shell/ads/CrossPromoController.h"
#include "shell/notifications/LocalNotificationScheduler.h"
#include "shell/notifications/RemoteNotificationsWrapper.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using Action = std::function<void()>;

namespace {
constexpr float StartScale = 1.35f, FinishScale = 1;
constexpr float IconStartDuration = 0.6f, IconFadeOutDuration = 0.3f;
}  // namespace

void SplashWindowView::StartAnimation(Action onComplete) {
    // With the animation switched off the step counts as finished at once, so the start waits only
    // for the initialization.
    if (!_enableAnimation) return onComplete();
    constexpr engine::Ease curve = kit::DesignConstants::CurveSplashScreenIconStart;
    // The fade and the shrinking from 1.35 to 1 run together for 0.6 seconds. The icon then fades
    // out for 0.3, so `onComplete` comes after about 0.9 seconds in all.
    _entrance.play(engine::sequence()
                       .append(engine::fade(_iconParent, 1).from(0).over(IconStartDuration).ease(curve))
                       .join(engine::scale(_iconParent, FinishScale)
                                 .from({StartScale, StartScale, 1})
                                 .over(IconStartDuration)
                                 .ease(curve))
                       .onCompleted([this, onComplete] { EndAnimation(onComplete); }));
}

void SplashWindowView::EndAnimation(Action onComplete) {
    _exit.play(engine::fade(_iconParent, 0)
                   .over(IconFadeOutDuration)
                   .ease(kit::DesignConstants::CurveSplashScreenIconFadeOut)
                   .onCompleted(std::move(onComplete)));
}

std::string SplashWindowController::ScreenId() const {
    return shell::Constants::ScreenId::Splash;
}

void SplashWindowController::OnInit() {
    // The notification calls do not depend on the window and are made even if it has gone. Only
    // the step is tied to it, hence the tested reference.
    core::ProjectContext::AddCallback([self = engine::Ref(this)](shell::InitializationFinish&) {
        FindService<shell::RemoteNotificationsWrapper>()->RegisterForRemoteNotifications();
        FindService<shell::LocalNotificationScheduler>()->RequestPermissions();
        if (self) self->Reach(FeaturesInitialized);
    });
}

void SplashWindowController::OnShow(bool playAnimation, Action onComplete) {
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    // `this` is captured plainly here, as the animation belongs to the window's own view.
    View().StartAnimation([this] { Reach(AnimationFinished); });
}

// Steps are gathered as bits, so their order does not matter and repeating one changes nothing. If
// the animation ends first, its bit is stored and the call returns; the initialization then
// completes the set and opens the screen.
void SplashWindowController::Reach(InitState step) {
    // Once the set is complete a further step must not open the first screen again.
    if (_state == All) return;
    _state |= step;
    if (_state != All) return;
    const auto games = FindService<game::GameController>();
    if (FindService<game::SaveDataManager>()->TutorialProgress.IsTutorialCompleted())
        return games->FirstOpenMainScreen();
    // Set before the tutorial starts, so that a player who reaches the main menu later in this
    // session is not shown a promotion.
    if (const auto crossPromo = FindService<shell::CrossPromoController>()) crossPromo->DoNotShowInThisSession();
    games->StartTutorialLevel(ScreenId());
}

}  // namespace quillora::menus
