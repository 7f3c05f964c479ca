#include "screens/session/game_end/WinScreenController.h"

#include "screens/session/game_end/IWinScreenPopups.h"
#include "shell/Constants.h"
#include "ui/framework/windows/IWindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::session {

using Result = game::WinScreenSettings::WindowType;

std::string WinScreenController::ScreenId() const {
    using Screen = shell::Constants::ScreenId;
    if (_settings.Type() == Result::Tie) return Screen::TieScreen;
    return _settings.Type() == Result::Win ? Screen::WinScreen : Screen::LoseScreen;
}

void WinScreenController::Open(const game::WinScreenSettings& settings) {
    _settings = settings;
    _stage = Stage::Appearing;
    _rateShown = _rewardedShown = false;
    const auto onWidgetsAnimationCompleted = [this] {
        _stage = Stage::Done;
        TryShowPopupsAfterWidgetsAnimation();
    };
    View().Setup(_settings, {.OnButtonClicked = [this](game::WinScreenButton button) { OnButtonClick(button); },
                             .OnShowAnimationCompleted = [this] { _stage = Stage::Offers; },
                             .OnWidgetsAnimationCompleted = onWidgetsAnimationCompleted});
}

void WinScreenController::OnShow(bool playAnimation, std::function<void()> onComplete) {
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    InternalSubscribe();
}

void WinScreenController::OnHide(bool playAnimation, std::function<void()> onComplete) {
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
    InternalUnsubscribe();
}

void WinScreenController::InternalSubscribe() {
    const widgets::WidgetTerminationRequestDelegate terminate{this, &WinScreenController::OnWidgetTerminationRequest};
    _widgetTerminations = engine::Subscription([unsubscribe = _settings.InternalUnsubscribe, terminate] {
        if (unsubscribe) unsubscribe(terminate);
    });
    if (_settings.InternalSubscribe) _settings.InternalSubscribe(terminate);
}

void WinScreenController::InternalUnsubscribe() {
    _widgetTerminations.end();
}

void WinScreenController::OnWidgetTerminationRequest(const widgets::NimboWidgetId& id) {
    View().OnWidgetTerminationRequest(id);
}

void WinScreenController::OnSubscribe() {
    Manager().SetOnEscape([] {});
    View().OnSubscribe();
    if (const auto popups = kit::FindService<IWinScreenPopups>())
        _popupRequests = {popups->OnPopupRequested().subscribe(this, [this] { TryShowPopupsAfterWidgetsAnimation(); })};
    View().start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        TryShowPopupsOnSubscribe();
    });
}

void WinScreenController::OnButtonClick(game::WinScreenButton button) {
    kit::PlayButtonClick();
    if (button == game::WinScreenButton::Button1WithLevelNumber && _settings.GameMode == game::GameMode::Default)
        View().HideContent();
    if (const auto report = _settings.OnButtonClick) report(*this, button);
}

// ---- Popups. When one closes, the window gets the input again and goes on with the next.

void WinScreenController::TryShowPopupsOnSubscribe() {
    if (_stage != Stage::Offers || !IsSubscribed() || TryShowRateUs() || TryShowRewardedPopup()) return;
    _stage = Stage::WidgetsAnimation;
    View().LaunchWidgetsAnimation();
}

bool WinScreenController::TryShowRateUs() {
    const auto rateUs = kit::FindService<widgets::RateUsController>();
    if (_rateShown || !rateUs || !rateUs->IsInitialized()) return false;
    const bool isOwnWindow = rateUs->Controller()->NeedShowRateUs().Config.CustomUiForAndroid;
    _rateShown = rateUs->ShowRateDialog(widgets::RateUsController::Placement::core);
    return _rateShown && isOwnWindow;  // nobody tells when the store's dialog closes
}

bool WinScreenController::TryShowRewardedPopup() {
    const auto popups = kit::FindService<IWinScreenPopups>();
    if (_rewardedShown || !popups) return false;
    _rewardedShown = popups->ProcessWinScreenRewardedPopup(_settings.Type() != Result::Lose, nullptr);
    return _rewardedShown;
}

void WinScreenController::TryShowPopupsAfterWidgetsAnimation() {
    const auto popups = kit::FindService<IWinScreenPopups>();
    if (popups && IsSubscribed() && _stage == Stage::Done) popups->ProcessWinScreenPopups();
}

}  // namespace quillora::session
