/*
 * Moves modal cards in and out. Transition collects both windows' modal parts and contents, then
 * picks one of four moves: Open and Close slide a card vertically, Change and ChangeBack slide it
 * sideways. The slide carries onComplete, while scaling and blackouts run beside it. A window
 * without a modal part is moved by its own rect; Open needs one on the new window, and the other
 * moves check for null.
 */
#include "ui/framework/transitions/ModalWindowTransition.h"

#include <stdexcept>

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "ui/framework/transitions/Slide.h"

namespace quillora::ui {

void ModalWindowBehaviour::PlayBackgroundFade(NimboTransitionType type, float duration, engine::Ease curve) {
    // On tablets the background stays on after fading in; elsewhere Blackout switches it off when
    // the fade ends.
    _backgroundFade.Play(*_background, type, duration, curve, core::ScreenUtils::IsTablet());
}

void ModalWindowBehaviour::PlayModalFullBlackout(NimboTransitionType type, float duration, engine::Ease curve) {
    const float end = type == NimboTransitionType::Forward ? 1 : 0;
    _fullBlackout.play(
        engine::fade(_modalFullBlackoutCanvasGroup, end).from(1 - end).over(duration).ease(curve).unscaled());
}

void ModalWindowBehaviour::PlayModalContentBlackout(NimboTransitionType type, float duration, engine::Ease curve) {
    const float end = type == NimboTransitionType::Forward ? 1 : 0;
    // Cleared on completion even after Forward, which ends at 1; the full blackout, by contrast,
    // holds its end value.
    _contentBlackout.play(engine::fade(_modalContentBlackoutCanvasGroup, end)
                              .from(1 - end)
                              .over(duration)
                              .ease(curve)
                              .unscaled()
                              .onCompleted([this] { _modalContentBlackoutCanvasGroup->setAlpha(0); }));
}

void ModalWindowBehaviour::SetMask(bool isOn) {
    if (_maskGraphic) _maskGraphic->setEnabled(isOn);
    if (_mask) _mask->setEnabled(isOn);
}

void ModalWindowBehaviour::onDisabled() {
    // A card that stepped back is left at scale 0.95 under a full blackout of 1, so both are reset
    // before it is shown again.
    if (_contentRect) _contentRect->setScale(1);
    for (const auto& blackout : {_modalContentBlackoutCanvasGroup, _modalFullBlackoutCanvasGroup})
        if (blackout) blackout->setAlpha(0);
}

void ModalWindowTransition::Transition(engine::Object& oldWindow, engine::Object& newWindow, Action onComplete) {
    auto* oldModal = oldWindow.get<IAnimatedModalWindow>();
    auto* newModal = newWindow.get<IAnimatedModalWindow>();
    const Windows windows{oldWindow,
                          newWindow,
                          oldModal,
                          newModal,
                          oldModal ? oldModal->GetContent() : oldWindow.rect(),
                          newModal ? newModal->GetContent() : newWindow.rect()};
    const bool isNew = _openType == ModalOpenType::New;
    switch (_type) {
        case NimboTransitionType::Forward:
            return isNew ? Open(windows, std::move(onComplete)) : Change(windows, std::move(onComplete));
        case NimboTransitionType::Back:
            return isNew ? Close(windows, std::move(onComplete)) : ChangeBack(windows, std::move(onComplete));
    }
    throw std::out_of_range("type");
}

void ModalWindowTransition::Open(const Windows& windows, Action onComplete) const {
    // Starts off and is faded in only if no card lies beneath; otherwise the old card's full
    // blackout does the dimming.
    windows.NewModal->DisableBackground();
    Slide{{0, windows.Old.rect().height()}, AnimationDuration, _curve}.In(windows.NewContent, std::move(onComplete));
    if (!windows.OldModal) return windows.NewModal->PlayBackgroundFade(_type, AnimationDuration, _curve);

    engine::RectTransform& card = windows.OldContent;
    // For a card 800 high, scaling to 0.95 loses 40, so with a centred pivot the top edge drops by
    // 20. The rise is 12 / 0.95 + 20, about 32.6, which makes up for that and lets the edge look
    // out above.
    const float lostHeight = card.height() * (1 - ScaleFactor);
    const float rise = Offset / ScaleFactor + lostHeight / 2;
    engine::scale(card, ScaleFactor).over(AnimationDuration).ease(_curve).unscaled().play(&card);
    engine::moveY(card, rise).relative().over(AnimationDuration).ease(_curve).unscaled().play(&card);
    // A delay of 0.15 plus a fade of 0.15 ends together with the 0.3 slide. The modal and curve
    // are captured by value because the call runs after Open has returned.
    engine::sequence()
        .wait(NavigationBarColorChangedDelay)
        .call([modal = windows.OldModal, curve = _curve] {
            modal->PlayModalFullBlackout(NimboTransitionType::Forward, NavigationBarColorChangedDuration, curve);
        })
        .unscaled()
        .play(&windows.Old);
}

void ModalWindowTransition::Change(const Windows& windows, Action onComplete) const {
    if (windows.NewModal) {
        windows.NewModal->DisableBackground();
        windows.NewModal->SetMask(true);
    }
    // Copies what it needs, since the Windows struct is gone by the time the slide ends. The old
    // background keeps dimming until then, and only afterwards does the new card's take over.
    const auto finish = [oldModal = windows.OldModal, newModal = windows.NewModal, onComplete = std::move(onComplete)] {
        onComplete();
        if (oldModal) oldModal->DisableBackground();
        if (newModal) newModal->EnableBackground();
        if (newModal) newModal->SetMask(false);
    };
    Slide{{-windows.NewContent.width(), 0}, AnimationDuration, _curve}.In(windows.NewContent, finish);
    if (windows.OldModal) windows.OldModal->PlayModalContentBlackout(_type, AnimationDuration, _curve);
}

void ModalWindowTransition::Close(const Windows& windows, Action onComplete) const {
    if (windows.NewModal) windows.NewModal->EnableBackground();
    // If no card lies beneath, PlayBackgroundFade below switches this background on again to fade
    // it out.
    if (windows.OldModal) windows.OldModal->DisableBackground();
    Slide{{0, -windows.Old.rect().height()}, AnimationDuration, _curve}.Out(windows.Old, windows.OldContent,
                                                                            std::move(onComplete));
    if (windows.NewModal) {
        engine::scale(windows.NewContent, 1).over(AnimationDuration).ease(_curve).unscaled().play(&windows.NewContent);
        // An absolute target, unlike the relative rise in Open, so a card's resting place is taken
        // to be y 0.
        engine::moveY(windows.NewContent, 0).over(AnimationDuration).ease(_curve).unscaled().play(&windows.NewContent);
        windows.NewModal->PlayModalFullBlackout(_type, NavigationBarColorChangedDuration, _curve);
    } else if (windows.OldModal) {
        windows.OldModal->PlayBackgroundFade(_type, AnimationDuration, _curve);
    }
}

void ModalWindowTransition::ChangeBack(const Windows& windows, Action onComplete) const {
    if (windows.OldModal) {
        windows.OldModal->DisableBackground();
        windows.OldModal->SetMask(true);
    }
    // The backgrounds are swapped before the slide, not after it as in Change, so the returning
    // card already has its dimming as the old one leaves.
    if (windows.NewModal) windows.NewModal->EnableBackground();
    // The mask stays on for the whole slide and comes off only after onComplete has run.
    const auto finish = [oldModal = windows.OldModal, onComplete = std::move(onComplete)] {
        onComplete();
        if (oldModal) oldModal->SetMask(false);
    };
    Slide{{windows.OldContent.width(), 0}, AnimationDuration, _curve}.Out(windows.Old, windows.OldContent, finish);
    if (windows.NewModal) windows.NewModal->PlayModalContentBlackout(_type, AnimationDuration, _curve);
}

}  // namespace quillora::ui
