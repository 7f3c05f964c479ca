/*
 * Shows a toast about an error or a missing network, and closes it on a click or when its time is
 * up. The toast is made at the first Show and used again afterwards. Its texts depend on the
 * screen and on the network state at the moment they are built.
 */
#include "modules/daily_challenge/cup/CupToast.h"

#include "modules/daily_challenge/ViewServices.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::daily {

DailyChallengeToastType CupToast::PresentType() {
    return IsNetworkReachable() ? DailyChallengeToastType::error : DailyChallengeToastType::offline;
}

std::string CupToast::Title() const {
    return widgets::Shaped(
        widgets::Translate(IsNetworkReachable() ? Constants::ToastTitleError : Constants::ToastTitleOffline));
}

std::string CupToast::Description() const {
    const bool isWon = _screen == DailyChallengeAnalytics::ToastScreen::cup;
    const char* error = isWon ? Constants::ToastCupScreenDescriptionError : Constants::ToastDescriptionError;
    const char* offline = isWon ? Constants::ToastCupScreenDescriptionOffline : Constants::ToastDescriptionOffline;
    return widgets::Shaped(widgets::Translate(IsNetworkReachable() ? error : offline));
}

void CupToast::Show(DailyChallengeToastType type) {
    if (!_toast) _toast = &_toastControllerPrefab.instantiate(&object());
    DailyChallengeAnalytics::DailyChallengeToastShow(_screen, type);

    const auto onClick = [this] {
        PlayClick();
        Close();
    };
    ui::ToastControllerSettings settings(Title(), Description(), onClick, true);
    ui::ThemeManager::GetColorStatic("dc_toast_offline_icon_background", settings.BackgroundIconColor);
    ui::ThemeManager::GetColorStatic("dc_toast_offline_icon", settings.IconOfflineColor);
    // The toast may still be subscribed from an earlier Show, so it is detached before it is set
    // up again.
    _toast->OnUnsubscribe();
    _toast->Rect().setAnchoredPosition({0, Constants::ToastTopOffset});
    _toast->OnInit(settings);
    _toast->PlayShow([this] { _toast->OnSubscribe(); }, true);
    _timeLeft.play(engine::sequence().wait(Constants::ToastShowingDuration).call([this] { Close(); }).unscaled());
}

void CupToast::Close() {
    // A click may come before the time is up; left running, the timer would close the toast a
    // second time.
    _timeLeft.stop();
    _toast->OnUnsubscribe();
    _toast->PlayHide(nullptr, true);
}

void CupToast::HideAtOnce() {
    _timeLeft.stop();
    // Unlike Close, this may come before the first Show, when there is no toast yet.
    if (_toast) _toast->PlayHide(nullptr, false);
}

void CupToast::OnLanguageChange() {
    // Both texts are built again, so the present network state decides them, even if it has
    // changed since Show.
    if (_toast) _toast->OnLanguageChange(Title(), Description());
}

void CupToast::OnOrientationChanged() {
    if (_toast) _toast->OnOrientationChanged();
}

}  // namespace quillora::daily
