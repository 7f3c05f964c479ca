#pragma once

#include "engine/base/Subscriptions.h"
#include "screens/session/toasts/GameWindowToastView.h"
#include "screens/session/toasts/GameWindowToastsConfig.h"
#include "ui/kit/LazyInstance.h"

namespace quillora::session {

class GameInstanceDependencies;

/// Tells of a lost connection in a game with a friend; in other games it shows nothing. A toast leaves after its time,
/// when the player closes it, and as soon as the connection is back.
class GameWindowToastController : public engine::Component {
public:
    void Initialize(GameInstanceDependencies& dependencies);

    /// Does nothing while one is showing.
    void ShowToast(GameWindowToastType type);
    void HideToast();
    /// From its first frame to its last.
    bool IsToastActive() const { return _toastView && _toastView->isActiveAndEnabled(); }
    /// Shows one in any game.
    void TestToast();

    /// The last is for a toast that the player has closed, and comes before `ToastHideEvent`.
    engine::Event<GameWindowToastType> ToastShowEvent, ToastHideEvent, ToastCloseEvent;

protected:
    void onCreated() override { _canvas->setEnabled(false); }
    void onDisabled() override;

private:
    void ReportToAnalytics();
    void WatchConnection();
    void OnInternetChanged(bool isConnected);
    void OnShown(float displayDuration);
    void OnClose();

    kit::LazyInstance<GameWindowToastView> _toastView;
    engine::Ref<engine::RectTransform> _toastParent;  ///< may be missing
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<GameWindowToastsConfig> _config;

    engine::Ref<GameInstanceDependencies> _dependencies;
    bool _isInitialized = false, _isToastHiding = false;
    GameWindowToastType _activeToastType = GameWindowToastType::None;
    engine::Animation _waitingToastTween{this};
    engine::Subscriptions _connection;  // while a toast is showing

    REFLECT(GameWindowToastController, (engine::Component), _toastView, _toastParent, _canvas, _config)
};

}  // namespace quillora::session
