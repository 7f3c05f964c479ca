#pragma once

#include "ui/framework/controls/SwipeEventTrigger.h"
#include "ui/framework/popups/ToastController.h"
#include "ui/kit/Services.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::session {

/// The common toast card, which here can also be swiped away.
class GameWindowToastView : public ui::ToastController {
public:
    void Init(const std::string& titleKey, const std::string& descriptionKey, std::function<void()> onClose) {
        OnInit({widgets::Translate(titleKey), widgets::Translate(descriptionKey), std::move(onClose), true});
    }

    void OnSubscribe() override {
        ToastController::OnSubscribe();
        _swipe = _swipeEventTrigger->SwipeEvent.subscribe(this, [this] { ToastController::OnCloseClick(); });
    }
    void OnUnsubscribe() override {
        ToastController::OnUnsubscribe();
        _swipe.end();
    }

protected:
    void OnCloseClick() override {
        kit::PlayButtonClick();
        ToastController::OnCloseClick();
    }

private:
    engine::Ref<ui::SwipeEventTrigger> _swipeEventTrigger;
    engine::Subscription _swipe;

    REFLECT(GameWindowToastView, (ui::ToastController), _swipeEventTrigger)
};

}  // namespace quillora::session
