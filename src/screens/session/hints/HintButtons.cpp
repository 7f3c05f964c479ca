/*
 * Turns clicks on a hint button into requests to its owner or into an advertisement, and draws the
 * state that the core reports. A request stays open until HintUseCallback answers it, and the core
 * is charged only when an open request is answered with true. The selectable button ties its
 * highlight to the request and closes its tooltip sooner if time runs out. Init has to come first,
 * as it creates the core and stores the check that clicks depend on.
 */
#include "screens/session/hints/HintButtons.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

using namespace kit::DesignConstants;
using enum game::HintButtonCoreState;

namespace {

constexpr float TooltipFadeDuration = 0.15f, TooltipShownSeconds = 3;

// NoInternet has no text and would end in the exception; ShowState returns before it gets here in
// that state.
std::string CountText(game::HintButtonCoreState state, int count) {
    switch (state) {
        case Free:
            return HintButtonBase::InfinityString;
        case Counted:
            return std::to_string(count);
        case Zero:
            return HintButtonBase::ZeroString;
        case Ads:
            return HintButtonBase::AdsString;
        default:
            throw std::out_of_range("This option not implemented");
    }
}

}  // namespace

void HintButtonBase::Init(const HintButtonSettings& settings) {
    _canUseNowFunc = settings.CanUseNowFunc;
    _core = std::make_unique<game::HintButtonCore>(
        game::HintButtonCoreSettings{settings.Ads, settings.HintStorage, this, settings.IsNetworkOn});
    // Clicks are dropped from a successful UseAds until RewardCompleted, which lifts the block
    // whether or not the reward was earned.
    _hintButton->onClick.subscribe(this, [this] {
        if (!_adsStarted) OnClick();
    });
    _core->StateChanged.subscribe(this, &HintButtonBase::ShowState);
    _core->CountChanged.subscribe(this, [this](int count) { ShowHintAnimation(std::to_string(count)); });
    _core->RewardCompleted.subscribe(this, [this](bool isEarned) {
        _adsStarted = false;
        if (isEarned) OnRewardEarned();
    });
    ShowState(_core->CurrentState());
}

void HintButtonBase::OnClick() {
    if (!_canUseNowFunc()) return;
    if (_currentCoreState == Free || _currentCoreState == Counted)
        RequestHint();
    else if (_currentCoreState == Ads)
        _adsStarted = _core->UseAds();
}

void HintButtonBase::RequestHint() {
    // Set before the event is raised, because a subscriber may answer inside it. Set afterwards,
    // that answer would find no open request and the flag would then stay on.
    _hintRequested = true;
    HintRequested.raise();
}

void HintButtonBase::HintUseCallback(bool isUsed) {
    // Any answer closes the request, so a second answer, or one nobody asked for, costs no hint.
    if (std::exchange(_hintRequested, false) && isUsed) _core->HintUsed();
}

void HintButtonBase::ShowState(game::HintButtonCoreState state) {
    const bool wasOffline = std::exchange(_currentCoreState, state) == NoInternet;
    const engine::Color color = state == Zero || state == NoInternet ? NimboGray2 : NimboBlue;
    _mainIcon->setColor(color);
    _countIcon->setColor(color);
    _hintImageNoWifi->object().setActive(state == NoInternet);
    _countText->object().setActive(state != NoInternet);
    if (state == NoInternet) return _tween.complete();

    const std::string text = CountText(state, _core->CurrentCount());
    // The count was switched off while offline, so there is no old number to roll away and the
    // text is set directly.
    if (wasOffline)
        _countText->setText(text);
    else
        ShowHintAnimation(text);
}

void HintButtonBase::ShowHintAnimation(const std::string& text) {
    // Has to precede the reading of the position: taken in the middle of a roll, it would become a
    // wrong resting place for the label.
    _tween.complete();
    _animationCountText->setText(text);
    const engine::Vec2 rest = _countText->rect().anchoredPosition();
    // The label carries its child, which holds the new text, up into view. At rest on 10 with a
    // height of 40 it moves to 51, then takes the new text itself and jumps back to 10.
    _tween.play(moveY(_countText, rest.y + _countText->rect().height() + 1)
                    .over(HintCounterDuration)
                    .after(HintCounterDelay)
                    .ease(CurveHintCounter)
                    .onCompleted([this, text, rest] {
                        _countText->setText(text);
                        _countText->rect().setAnchoredPosition(rest);
                    }));
}

void HintButtonSelectable::Init(const HintButtonSettings& settings) {
    HintButtonBase::Init(settings);
    _hintTooltip->setAlpha(0);
    _hintTooltip->object().setActive(false);
    _hintCloseTooltipButton->onClick.subscribe(this, &HintButtonSelectable::HideTooltip);
}

void HintButtonSelectable::OnClick() {
    if (IsHintRequested())
        HintUseCallback(false);
    else
        HintButtonBase::OnClick();
}

void HintButtonSelectable::RequestHint() {
    // Highlighted before the request goes out: an owner that answers at once switches the
    // highlight off again, and in the other order it would stay on.
    SetHighlight(true);
    HintButtonBase::RequestHint();
}

void HintButtonSelectable::HintUseCallback(bool isUsed) {
    HintButtonBase::HintUseCallback(isUsed);
    HintClosed.raise();
    SetHighlight(false);
}

void HintButtonSelectable::SetHighlight(bool isOn) {
    _hintCircle->setActive(isOn);
    _hintCounterCross->setActive(isOn);
    _counterInactive->setActive(!isOn);
    isOn ? ShowTooltip() : HideTooltip();
}

void HintButtonSelectable::ShowTooltip() {
    // A fade-out still running is completed before the tooltip is switched on, since its last step
    // switches the tooltip off.
    _tooltipFade.complete();
    _hintTooltip->object().setActive(true);
    _tooltipFade.play(fade(_hintTooltip, 1).over(TooltipFadeDuration));
    _tooltipTimeout.play(engine::sequence().wait(TooltipShownSeconds).call([this] { HideTooltip(); }).unscaled());
}

void HintButtonSelectable::HideTooltip() {
    _tooltipTimeout.stop();
    // Switched off at the end, or its button would go on taking touches unseen.
    _tooltipFade.play(fade(_hintTooltip, 0).over(TooltipFadeDuration).onCompleted([this] {
        _hintTooltip->object().setActive(false);
    }));
}

}  // namespace quillora::session
