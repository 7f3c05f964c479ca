/*
 * Runs a result screen from its first showing until the calendar takes over. Open stores the
 * settings and resets the flags, so the next showing plays the scenery, fades in the widgets and
 * runs their isolated animations; later showings skip this. While _isWidgetAnimationInProgress is
 * set, the main button does nothing and the widgets get no input. HideLogic ends whatever still
 * runs, and OnHidden opens the calendar only if NextLevel began the leaving.
 */
#include "modules/daily_challenge/results/DailyChallengeGameResultScreen.h"

#include "engine/motion/Tween.h"
#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/results/ResultServices.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/widgets/wallets/WalletData.h"

namespace quillora::daily {

using Screen = DailyChallengeGameResultScreen;

// ---- Coming

void Screen::Open(const DailyChallengeGameResultScreenSettings& settings) {
    // Must come before the new settings, since it calls the callback of the old ones.
    InternalUnsubscribe();
    _settings = settings;
    _needPlayShowAnimation = true;
    _isWidgetAnimationStarted = false;
    _canvas->setOverrideSorting(settings.Ui.OverrideSorting);
    _canvas->setSortingOrder(settings.Ui.SortingIndex);
}

void Screen::PlayShow(Action showLogic, Action onComplete) {
    // The flag goes up before showLogic, so that ShowLogic doesn't start the animation itself and
    // onComplete is not lost.
    const bool isFirst = !std::exchange(_isWidgetAnimationStarted, true);
    showLogic();
    if (isFirst)
        StartWidgetAnimation(std::move(onComplete));
    else if (onComplete)
        onComplete();
}

void Screen::ShowLogic(Action onComplete) {
    AbstractWindowViewController::ShowLogic(nullptr);
    InternalSubscribe();
    _isOkButtonClicked = false;
    // A wallet widget may have faded the buttons out, so each showing brings them back.
    _buttonsFade.stop();
    _buttonsGroup->setAlpha(1);
    _scenery->Restore();
    if (std::exchange(_needPlayShowAnimation, false))
        ShowFirstTime();
    else
        _widgets->OnScreenShow();
    // A popup that opens together with the screen has it shown without its animation.
    if (!std::exchange(_isWidgetAnimationStarted, true)) StartWidgetAnimation(nullptr);
    if (onComplete) onComplete();
}

void Screen::ShowFirstTime() {
    if (_settings.Ui.NeedParticles) results::PlayFanfare();
    _showSequence.play(_scenery->Appear(_settings.Ui));
    // Comes before UpdateWidgets, so that the wallets' data is filled in when the widgets receive
    // it.
    ConnectWallets();
    _widgets->UpdateWidgets(_settings);
    OnFirstShow();
}

void Screen::ConnectWallets() {
    // The callbacks live in the widgets' data and may be called after the screen is gone, hence
    // the checked reference.
    const auto fadeButtonsTo = [self = engine::Ref(this)](float alpha) {
        return [self, alpha](float duration, engine::Ease curve) {
            if (self) self->_buttonsFade.play(engine::fade(self->_buttonsGroup, alpha).over(duration).ease(curve));
        };
    };
    for (const DailyChallengeWidgetPair& pair : _settings.Widgets) {
        auto* wallets = dynamic_cast<widgets::NimboWalletsWidgetData*>(pair.Data.get());
        if (!wallets) continue;
        wallets->SortingIndex = _canvas->sortingOrder() + 1;
        wallets->IsOverrideSorting = _canvas->overrideSorting();
        wallets->ShowWinScreenButtons = fadeButtonsTo(1);
        wallets->HideWinScreenButtons = fadeButtonsTo(0);
    }
}

// ---- The widgets' animation

void Screen::StartWidgetAnimation(Action onSubscribe) {
    _isWidgetAnimationInProgress = true;
    ShowWidgetsAnimation(std::move(onSubscribe), [self = engine::Ref(this)] {
        if (!self) return;
        self->_isWidgetAnimationInProgress = false;
        // OnSubscribe left the widgets out if the input came during the animation, so they get it
        // now.
        if (self->WantsInput()) self->_widgets->Subscribe();
    });
}

void Screen::ShowWidgetsAnimation(Action onSubscribe, Action onFinallyDone) {
    FadeInWidgets([=, this] { PlayWidgetsIsolatedAnimations(onSubscribe, onFinallyDone); });
}

void Screen::FadeInWidgets(Action then) {
    results::AllowAutorotation(false);
    // HideLogic completes this sequence too; the check keeps a hidden screen from going on to the
    // next step.
    _widgetShowSequence.play(_widgets->Entrance().onCompleted([this, then = std::move(then)] {
        if (IsShown()) then();
    }));
}

void Screen::PlayWidgetsIsolatedAnimations(Action onSubscribe, Action onFinallyDone) {
    if (onSubscribe) onSubscribe();
    // Checked after onSubscribe, because that call may itself lead to hiding the screen.
    if (!IsShown()) return;
    _isolatedAnimations = start([this, onFinallyDone]() -> engine::Routine {
        // They may open a window, which is not for the player who is being asked for a rating.
        co_await engine::until([this] { return Manager().GetTop() == this; });
        co_await _widgets->PlayIsolatedAnimations();
        if (onFinallyDone) onFinallyDone();
        results::AllowAutorotation(true);
        // Called through a copy, since the game may open the screen anew in it and so replace the
        // settings.
        if (const auto complete = _settings.WidgetAnimationComplete) complete();
        co_await _widgets->ReturnToTop();
    });
}

// ---- Input

void Screen::OnSubscribe() {
    _clicks = {_buttonCollect->onClick.subscribe(this, &Screen::NextLevel)};
    Manager().SetOnEscape([this] { OnBack(); });
    // During the animation the widgets wait; StartWidgetAnimation subscribes them at its end.
    if (!_isWidgetAnimationInProgress) _widgets->Subscribe();
}

void Screen::OnUnsubscribe() {
    _clicks.end();
    _widgets->Unsubscribe();
}

void Screen::OnBack() {
    if (IsSubscribed()) NextLevel();
}

void Screen::NextLevel() {
    if (_isWidgetAnimationInProgress) return;
    results::AllowAutorotation(false);
    // Tells PlayHide to animate and OnHidden to open the calendar; any other way of hiding leaves
    // it unset.
    _isOkButtonClicked = true;
    results::PlayClick();
    HideItself();
}

void Screen::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowViewController::OnOrientationChanged(orientation);
    _widgets->OnOrientationChanged();
    _scenery->RemoveParticles();
}

// ---- Going

void Screen::HideItself() {
    Unsubscribe();
    Hide(false, true, nullptr);
}

void Screen::PlayHide(Action hideLogic, Action onComplete) {
    // The hiding logic runs first, so the screen has ended its work before the calendar opens.
    const auto finish = [this, hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)] {
        hideLogic();
        OnHidden();
        if (onComplete) onComplete();
    };
    _widgets->Freeze();
    if (!_isOkButtonClicked || !_settings.Ui.NeedHideAnimation) return finish();
    _showSequence.complete();
    // The wait fills up the rest of the pause: with a fade of 0.3 and a pause of 0.5 it lasts 0.2,
    // and finish runs at 0.5.
    _hideSequence.play(engine::sequence()
                           .append(_scenery->FadeOut(Constants::WinScreenHideDuration))
                           .join(_widgets->FadeOut(Constants::WinScreenHideDuration))
                           .wait(Constants::WinScreenHidePauseDuration - Constants::WinScreenHideDuration)
                           .onCompleted(finish));
}

void Screen::HideLogic(Action onComplete) {
    _showSequence.complete();
    _widgetShowSequence.complete();
    _isolatedAnimations.stop();
    // The stopped routine no longer reaches its own call that allows rotation, so it is made up
    // for here.
    if (std::exchange(_isWidgetAnimationInProgress, false)) results::AllowAutorotation(true);
    InternalUnsubscribe();
    _widgets->OnScreenHide();
    _scenery->RemoveParticles();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

void Screen::OnHidden() {
    // Taking the flag back at once means that one click opens the calendar one time.
    if (!std::exchange(_isOkButtonClicked, false)) return;
    if (const auto openCalendar = _settings.OpenDailyChallengeCalendar) openCalendar(_scenery->StarCorners());
}

// ---- The game's requests to remove a widget

void Screen::InternalSubscribe() {
    if (!std::exchange(_isInternalSubscribed, true) && _settings.InternalSubscribe)
        _settings.InternalSubscribe({this, &Screen::WidgetTerminationRequest});
}

void Screen::InternalUnsubscribe() {
    // Called on opening, hiding and destruction alike; the flag lets only the first call after a
    // subscription through.
    if (std::exchange(_isInternalSubscribed, false) && _settings.InternalUnsubscribe)
        _settings.InternalUnsubscribe({this, &Screen::WidgetTerminationRequest});
}

}  // namespace quillora::daily
