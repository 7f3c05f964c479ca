#pragma once

#include "engine/object/Component.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/WindowAnimation.h"
#include "ui/framework/windows/WindowBase.h"

namespace quillora::ui {

/// Base of windows that are one component, controller and view at once, at the top of their template:
///
///     class CupWindow : public AbstractWindowViewController {
///     public:
///         std::string ScreenId() const override { return "cup"; }
///     ...
///         REFLECT(CupWindow, (AbstractWindowViewController), _closeButton)
///     };
class AbstractWindowViewController : public engine::Component, public WindowBase, public IWindowViewController {
public:
    NimboUiMultiTouch MultiTouch() const override { return _multiTouch; }
    bool IsStatusBar() const override { return _isStatusBar; }
    platform::StatusBarStyle StatusBar() const override { return _statusBarStyle; }
    bool IsOneOff() const override { return _isOneOff; }
    engine::Ref<SafeAreaBase> SafeArea() const override { return _safeArea; }

    const engine::TypeInfo& ViewType() const override { return engine::typeOf(*this); }
    void Init(IWindowsManager& manager, IWindowView* view,
              engine::Ref<localization::ILocalizationListener> localization) override;
    engine::Object* GetView() const override { return &object(); }
    void Subscribe() override;
    void Unsubscribe() override;
    void Unload() override;

protected:
    virtual void InitShowHideAnimations();
    /// Connects the window's buttons and the like; `OnUnsubscribe` disconnects them.
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    /// Each time it is shown, and when the language changes meanwhile: turns the window round for languages from right
    /// to left.
    virtual void ApplyLocalization(const std::string& languageCode);
    virtual void OnOrientationChanged(NimboScreenOrientation orientation);
    /// Makes the window visible, on top of the others.
    virtual void ShowLogic(std::function<void()> onComplete);
    virtual void HideLogic(std::function<void()> onComplete);
    /// In place of those that stand beside it; none shows or hides it at once.
    void SetShowAnimation(engine::Ref<IShowAnimation> animation) { _showAnimation = std::move(animation); }
    void SetHideAnimation(engine::Ref<IHideAnimation> animation) { _hideAnimation = std::move(animation); }

private:
    void OnShow(bool playAnimation, std::function<void()> onComplete);
    void Appear(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;

    bool _isStatusBar = false;
    platform::StatusBarStyle _statusBarStyle = platform::StatusBarStyle::Default;
    bool _isOneOff = false;
    engine::Ref<SafeAreaBase> _safeArea;
    NimboUiMultiTouch _multiTouch = NimboUiMultiTouch::Ignore;

    engine::Ref<IShowAnimation> _showAnimation;
    engine::Ref<IHideAnimation> _hideAnimation;
    engine::Ref<engine::Raycaster> _raycaster;

    REFLECT(AbstractWindowViewController, (engine::Component, WindowBase, IWindowViewController), _isStatusBar,
            _statusBarStyle, _isOneOff, _safeArea, _multiTouch)
};

}  // namespace quillora::ui
