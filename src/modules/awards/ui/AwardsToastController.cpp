/*
 * Shows one toast when a picture of a watched award type fails to load. `OnShowScreen` resets the
 * state and starts listening; a failure before `Subscribe` is remembered and shown there. The
 * first watched failure ends the listening, so further ones bring no second toast.
 */
#include "modules/awards/ui/AwardsToastController.h"

#include "modules/awards/ui/Palette.h"

namespace quillora::awards {

void AwardsToastController::OnShowScreen() {
    // Types from the last showing are dropped, so the watched ones have to be set after this call.
    _awardTypes.clear();
    _isSubscribed = _isRequested = false;
    _tween.stop();
    _toastController->OnInit({"", "", [this] { Dismiss(); }, Palette::awards_toast_bg, Palette::awards_toast_icon_bg,
                              Palette::awards_toast_icon, Palette::awards_toast_title,
                              Palette::awards_toast_description, Palette::awards_toast_btn_bg,
                              Palette::awards_toast_btn_icon});
    _failures = {
        _awardManager->AwardLoadFail.subscribe([this](AwardType type, std::uint32_t) { OnAwardLoadFail(type); })};
}

void AwardsToastController::OnHideScreen(bool animated) {
    _tween.stop();
    _toastController->PlayHide(nullptr, animated);
}

void AwardsToastController::Subscribe() {
    _toastController->OnSubscribe();
    _isSubscribed = true;
    // The request is cleared as it is read, so subscribing again doesn't repeat the toast.
    if (std::exchange(_isRequested, false)) ShowToast();
}

void AwardsToastController::Unsubscribe() {
    _failures.end();
    _toastController->OnUnsubscribe();
    _isSubscribed = false;
}

void AwardsToastController::OnAwardLoadFail(AwardType type) {
    if (!_awardTypes.contains(type)) return;
    _failures.end();
    if (_isSubscribed) return ShowToast();
    _isRequested = true;
}

void AwardsToastController::ShowToast() {
    constexpr float SecondsShown = 5;
    ui::ToastControllerSettings texts;
    Analytics::ToastType type{};
    _awardManager->ConfigureToastTexts(texts, type);
    Analytics::ToastShow(type);
    _toastController->OnLanguageChange(texts.TitleText, texts.DescriptionText);
    _toastController->PlayShow(nullptr, true);
    // Hides the toast after five seconds, unscaled, unless `OnHideScreen` stops the wait first.
    _tween.play(engine::sequence()
                    .wait(SecondsShown)
                    .call([this] { _toastController->PlayHide(nullptr, true); })
                    .unscaled()
                    .linkedTo(_toastController));
}

void AwardsToastController::Dismiss() {
    _awardManager->Sounds().SoundRequest(AwardsSoundPlacements::click);
    OnHideScreen(true);
}

}  // namespace quillora::awards
