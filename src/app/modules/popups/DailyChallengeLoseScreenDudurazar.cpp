/*
 * Puts the offer of a second chance between the fading in of the widgets and their own animations.
 * The continuation runs once either way: the popup calls it on closing, or it is called here when
 * none has opened.
 */
#include "app/modules/popups/DailyChallengeLoseScreenDudurazar.h"

#include "app/modules/popups/PopupSequenceController.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void DailyChallengeLoseScreenDudurazar::ShowWidgetsAnimation(Action onSubscribe, Action onFinallyDone) {
    const auto onRewardedPopupClosed = [self = engine::Ref(this), onSubscribe, onFinallyDone] {
        if (self) self->PlayWidgetsIsolatedAnimations(onSubscribe, onFinallyDone);
    };
    FadeInWidgets([onRewardedPopupClosed] {
        const auto popups = kit::FindService<PopupSequenceController>();
        if (!popups->ProcessWinScreenRewardedPopup(false, onRewardedPopupClosed)) onRewardedPopupClosed();
    });
}

}  // namespace quillora::app
