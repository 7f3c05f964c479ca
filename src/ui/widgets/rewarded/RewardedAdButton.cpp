/*
 * Moves a button between ready, waiting for an advertisement and waiting for the network, and
 * paints it to match. Show stores what the popup gives and picks the first state; a press leads to
 * TryToShow, which calls the click callback or begins a wait. Both waits tick through the one
 * handle `_waiting`, so Abort ends either. Show has to come first, since the other steps use the
 * manager it stores.
 */
#include "ui/widgets/rewarded/RewardedAdButton.h"

#include "engine/object/Object.h"
#include "ui/widgets/common/EverySecond.h"
#include "ui/widgets/common/Texts.h"
#include "ui/widgets/common/Theme.h"
#include "ui/widgets/rewarded/ThemeSettingRewarded.h"

namespace quillora::widgets {

using enum RewardedButtonAdState;

void RewardedAdButtonBase::Show(bool isNoAd, bool isForceAd, const widgets::RewardedItem& item,
                                widgets::RewardedManager& manager) {
    IsNoAd = isNoAd;
    IsForceAd = isForceAd;
    RewardedItem = item;
    RewardedManager = &manager;
    // Read once and kept until the next Show. It has to be set before ConfigureButton, which
    // already depends on it.
    IsFree = manager.IsFree();
    ConfigureButton();
}

void RewardedAdButton::Subscribe(std::function<void()> onClick, std::function<void()> onTryUsed) {
    _onClickCallback = std::move(onClick);
    _onTryUsedCallback = std::move(onTryUsed);
    _button->onClick.subscribe(this, &RewardedAdButton::OnClick);
}

// A running wait goes on. The missing click callback is how OnLoadingSecond learns that nobody is
// there to start the advertisement.
void RewardedAdButton::Unsubscribe() {
    _onClickCallback = nullptr;
    _button->onClick.unsubscribe(this, &RewardedAdButton::OnClick);
}

void RewardedAdButton::ConfigureButton() {
    ChooseButtonText();
    // The order matters: a free item is ready even without a network, and a missing network comes
    // before a missing advertisement.
    if (IsFree)
        SetButtonState(good);
    else if (!RewardedManager->IsReachable())
        WaitForNetwork();
    else if (IsNoAd)
        WaitForAd();
    else
        SetButtonState(good);
}

void RewardedAdButton::Lock() {
    Abort();
    _button->setInteractable(false);
}

void RewardedAdButton::LockAndSetStub() {
    Abort();
    SetButtonState(good_stub);
}

void RewardedAdButton::UnlockAndSetActual() {
    Abort();
    ChooseButtonText();
    // IsNoAd has no say in the state here: with a network the button can be pressed, and the press
    // itself finds out whether an advertisement is ready.
    if (RewardedManager->IsReachable())
        SetButtonState(good);
    else
        WaitForNetwork();
}

void RewardedAdButton::OnClick() {
    RewardedManager->InvokeSoundRequested(SoundPlacement::click);
    RewardedManager->SendAnalyticsPopupAction(AnalyticsAction::action);
    TryToShow();
}

void RewardedAdButton::TryToShow() {
    Abort();
    // Readiness is asked before the network, so an advertisement that is ready can start offline
    // too.
    if (IsFree || RewardedManager->IsRewardedReady())
        engine::Callback{_onClickCallback}();
    else if (RewardedManager->IsReachable())
        WaitForAd();
    else
        WaitForNetwork();
}

void RewardedAdButton::WaitForAd() {
    // Set before the state, because the loading states write this number beside the spinner at
    // once.
    Seconds = RewardedManager->WaitSeconds();
    SetButtonState(IsNoAd ? loading_no_ad : loading);
    _waiting = start(EverySecond([this] { OnLoadingSecond(); }));
}

// From 3 seconds the ticks leave 2, 1 and 0, and at 0 the wait has been in vain. Readiness is
// looked at before the limit, so an advertisement that arrives on the last tick still counts.
void RewardedAdButton::OnLoadingSecond() {
    --Seconds;
    const bool isReady = RewardedManager->IsRewardedReady();
    if (!isReady) UpdateSpinnerText();
    if (!isReady && Seconds > 0) return;
    if (isReady && !_onClickCallback) return UnlockAndSetActual();  // another window lies over the popup
    // Stopped before the callback, so that a new wait begun by the callback isn't ended here.
    Abort();
    engine::Callback{isReady ? _onClickCallback : _onTryUsedCallback}();
}

void RewardedAdButton::WaitForNetwork() {
    SetButtonState(no_wifi);
    _waiting = start(EverySecond([this] { OnCheckingSecond(); }));
}

// This wait has no time limit. Once the network is back, a popup with both IsNoAd and IsForceAd
// goes on by itself; otherwise the player has to press.
void RewardedAdButton::OnCheckingSecond() {
    if (!RewardedManager->IsReachable()) return;
    Abort();
    if (IsNoAd && IsForceAd)
        AutomaticClick();
    else
        SetButtonState(good);
}

void RewardedAdButton::ChooseButtonText() {
    ShowText(*_buttonText, IsNoAd ? RewardedManager->GetTextLocalized(RewardedLocalizationKeys::noads_tryagain_button)
                                  : RewardedManager->GetTextLocalized(RewardedItem.ButtonOkKey));
}

void RewardedAdButton::UpdateSpinnerText() {
    // A wait that starts at 0 is at -1 after its first tick, and still shows 0.
    ShowText(*_spinnerTimerText, RewardedManager->GetTextFixed(std::to_string(std::max(Seconds, 0))));
}

void RewardedAdButton::SetButtonState(RewardedButtonAdState state) {
    using enum RewardedThemeColorsKey;
    const bool isLoading = state == loading || state == loading_no_ad;
    const bool isDimmed = state == no_wifi || state == loading_no_ad;
    _wifiIcon->object().setActive(state == no_wifi);
    _spinnerObject->setActive(isLoading);
    _adsObject->object().setActive((state == good || state == good_stub) && !IsFree);
    _buttonShadow->setEnabled(state != no_wifi);
    _button->setInteractable(state == good);

    Paint(_buttonBg, isDimmed ? rw_main_disabled : rw_main);
    Paint(_buttonShadow, rw_btn_ok_shadow);
    // Visible in `loading_no_ad` only, as `no_wifi` has switched the shadow off above.
    if (isDimmed) _buttonShadow->setAlpha(0.25f);
    // The list names its type because labels and images have to be brought to one common base.
    for (const auto& graphic : std::initializer_list<engine::Ref<engine::Graphic>>{_buttonText, _wifiIcon, _adsObject,
                                                                                   _spinnerImage, _spinnerTimerText})
        Paint(graphic, isDimmed ? rw_callout_disabled : rw_callout);

    // Replaces the text of ChooseButtonText, which UnlockAndSetActual puts back.
    if (state == loading_no_ad)
        ShowText(*_buttonText, RewardedManager->GetTextLocalized(RewardedLocalizationKeys::noads_loadingad_button));
    if (isLoading) UpdateSpinnerText();
}

}  // namespace quillora::widgets
