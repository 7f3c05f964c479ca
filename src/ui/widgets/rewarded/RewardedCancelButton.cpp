/*
 * Gives a cancel button its text and passes its presses on. Show stores the popup's data first,
 * since the text depends on it; a press asks for the sound, reports the close and then calls the
 * callback.
 */
#include "ui/widgets/rewarded/RewardedCancelButton.h"

#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

void RewardedCancelButton::Show(bool isNoAd, const widgets::RewardedItem& item, widgets::RewardedManager& manager) {
    IsNoAd = isNoAd;
    RewardedItem = item;
    RewardedManager = &manager;
    ConfigureText();
    OnShow();
}

void RewardedCancelButton::Subscribe(std::function<void()> onClick) {
    ClickCallback = std::move(onClick);
    _button->onClick.subscribe(this, &RewardedCancelButton::OnClick);
}

void RewardedCancelButton::Unsubscribe() {
    ClickCallback = nullptr;
    _button->onClick.unsubscribe(this, &RewardedCancelButton::OnClick);
}

void RewardedCancelButton::ConfigureText() {
    ShowText(*_text, IsNoAd ? RewardedManager->GetTextLocalized(RewardedLocalizationKeys::noads_cancel_button)
                            : RewardedManager->GetTextLocalized(RewardedItem.ButtonCancelKey));
}

void RewardedCancelButton::OnClick() {
    RewardedManager->InvokeSoundRequested(SoundPlacement::click);
    RewardedManager->SendAnalyticsPopupAction(AnalyticsAction::close);
    // Calls a copy, because the callback may lead to Unsubscribe, which would empty ClickCallback
    // while it is still running.
    if (const auto callback = ClickCallback) callback();
}

}  // namespace quillora::widgets
