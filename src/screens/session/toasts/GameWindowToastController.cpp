#include "screens/session/toasts/GameWindowToastController.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/IMultiplayerManager.h"
#include "shell/Constants.h"

namespace quillora::session {

void GameWindowToastController::Initialize(GameInstanceDependencies& dependencies) {
    if (_isInitialized || !dependencies.IsMultiplayer()) return;
    _isInitialized = true;
    _dependencies = &dependencies;
    ReportToAnalytics();
    ToastShowEvent.subscribe(this, [this](GameWindowToastType) { WatchConnection(); });
    ToastHideEvent.subscribe(this, [this](GameWindowToastType) { _connection.end(); });
}

void GameWindowToastController::ReportToAnalytics() {
    using Screen = shell::Constants::ScreenId;
    const auto reason = [](GameWindowToastType type) {
        return game::DudurazarAnalytics::Extras{
            {"reason", type == GameWindowToastType::NoInternet ? "no_internet" : ""}};
    };
    ToastShowEvent.subscribe(this, [this, reason](GameWindowToastType type) {
        _dependencies->DudurazarAnalytics->SendScreen(Screen::ConnectionProblem, Screen::GameScreen, reason(type));
    });
    ToastCloseEvent.subscribe(this, [this, reason](GameWindowToastType type) {
        _dependencies->DudurazarAnalytics->SendScreenAction(Screen::ConnectionProblem, "ok", reason(type));
    });
}

void GameWindowToastController::WatchConnection() {
    if (const auto& multiplayer = _dependencies->MultiplayerManager)
        _connection.add(multiplayer->RequestCommandSuccessEvent().subscribe(this, [this] { HideToast(); }));

    const GameInstanceInternetChecker::Listener listener{this, &GameWindowToastController::OnInternetChanged};
    _connection.add(engine::Subscription([checker = engine::Ref(&_dependencies->InternetChecker), listener] {
        if (checker) checker->Unsubscribe(listener);
    }));
    _dependencies->InternetChecker.Subscribe(listener);  // last, as it answers at once
}

void GameWindowToastController::OnInternetChanged(bool isConnected) {
    if (isConnected) HideToast();
}

void GameWindowToastController::ShowToast(GameWindowToastType type) {
    constexpr float ToastTopOffset = -10;
    const GameWindowToastData* data = _config->GetData(type);
    if (!_isInitialized || IsToastActive() || !data) return;
    _canvas->setEnabled(true);
    if (_dependencies && _dependencies->MultiplayerManager) _dependencies->MultiplayerManager->HideNotificationToast();
    _activeToastType = type;

    GameWindowToastView& card = _toastView.Get(_toastParent ? _toastParent->object() : object());
    card.rect().setAnchoredPosition({0, ToastTopOffset});
    card.Init(data->TitleKey, data->DescriptionKey, [this] { OnClose(); });
    card.PlayShow([this, seconds = data->DisplayDuration] { OnShown(seconds); }, true);
    ToastShowEvent.raise(type);
}

void GameWindowToastController::OnShown(float displayDuration) {
    _toastView->OnSubscribe();
    _waitingToastTween.play(engine::sequence().wait(displayDuration).call([this] { HideToast(); }).unscaled());
}

void GameWindowToastController::OnClose() {
    ToastCloseEvent.raise(_activeToastType);
    HideToast();
}

void GameWindowToastController::HideToast() {
    if (!IsToastActive() || std::exchange(_isToastHiding, true)) return;
    _toastView->OnUnsubscribe();
    _waitingToastTween.stop();
    const auto onHidden = [this] {
        _canvas->setEnabled(false);
        _isToastHiding = false;
        _activeToastType = GameWindowToastType::None;
    };
    _toastView->PlayHide(onHidden, true);
    ToastHideEvent.raise(_activeToastType);
}

void GameWindowToastController::TestToast() {
    _isInitialized = true;
    ShowToast(GameWindowToastType::NoInternet);
}

void GameWindowToastController::onDisabled() {
    // A card that stayed would be back with the window, unseen and in the way of the next.
    _waitingToastTween.stop();
    _connection.end();
    if (_toastView) {
        _toastView->OnUnsubscribe();
        _toastView->PlayHide(nullptr, false);
    }
    _canvas->setEnabled(false);
    _isToastHiding = false;
    _activeToastType = GameWindowToastType::None;
}

}  // namespace quillora::session
