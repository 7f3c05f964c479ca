#pragma once

#include "engine/object/Component.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/IWindowView.h"
#include "ui/framework/windows/WindowAnimation.h"

namespace quillora::ui {

/// Base of the views of windows: it stands at the top of the window's template. Beside it may stand a canvas group,
/// which then hides the window instead of switching its object off, a raycaster, and an animation for showing and
/// hiding.
class AbstractWindowView : public engine::Component, public IWindowView {
public:
    NimboUiMultiTouch MultiTouch() const override { return _multiTouch; }
    bool IsStatusBar() const override { return _isStatusBar; }
    platform::StatusBarStyle StatusBar() const override { return _statusBarStyle; }
    bool IsOneOff() const override { return _isOneOff; }
    engine::Ref<SafeAreaBase> SafeArea() const override { return _safeArea; }
    NimboScreenOrientation Orientation() const override { return _orientation; }
    void SetOrientation(NimboScreenOrientation orientation) override { _orientation = orientation; }

    void Init() override;
    void Show(bool playAnimation, std::function<void()> onComplete) override;
    void Hide(bool playAnimation, std::function<void()> onComplete) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void SetFinalizeCallback(std::function<void()> callback) override { _finalizeCallback = std::move(callback); }
    void Unload() override;
    virtual void OnOrientationChanged(NimboScreenOrientation orientation);

protected:
    /// Ends what the view listens to.
    virtual void OnUnsubscribe() = 0;
    virtual void OnUnload() {}
    /// Makes the window visible, on top of the others.
    virtual void ShowLogic(std::function<void()> onComplete);
    virtual void HideLogic(std::function<void()> onComplete);
    /// An override calls this too.
    void onDestroyed() override;
    /// In place of those that stand beside it; none shows or hides it at once.
    void SetShowAnimation(engine::Ref<IShowAnimation> animation) { _showAnimation = std::move(animation); }
    void SetHideAnimation(engine::Ref<IHideAnimation> animation) { _hideAnimation = std::move(animation); }

private:
    friend class AbstractWindowControllerBase;

    bool _isStatusBar = false;
    platform::StatusBarStyle _statusBarStyle = platform::StatusBarStyle::Default;
    bool _isOneOff = false;
    NimboUiMultiTouch _multiTouch = NimboUiMultiTouch::Ignore;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Everything;
    engine::Ref<SafeAreaBase> _safeArea;

    bool _isShown = false;  ///< what was asked for last, though an animation may still go the other way
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<IShowAnimation> _showAnimation;
    engine::Ref<IHideAnimation> _hideAnimation;
    engine::Ref<engine::Raycaster> _raycaster;
    std::function<void()> _finalizeCallback;

    REFLECT(AbstractWindowView, (engine::Component, IWindowView), _isStatusBar, _statusBarStyle, _isOneOff, _multiTouch,
            _orientation, _safeArea)
};

}  // namespace quillora::ui
