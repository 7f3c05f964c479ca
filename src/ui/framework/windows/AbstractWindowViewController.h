#pragma once

#include "engine/object/Component.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/framework/windows/MultiTouchWish.h"
#include "ui/framework/windows/WindowAnimation.h"

namespace quillora::ui {

/// Base of windows that are one component, controller and view at once, at the top of their template:
///
///     class CupWindow : public AbstractWindowViewController {
///     public:
///         std::string ScreenId() const override { return "cup"; }
///     ...
///         REFLECT(CupWindow, (AbstractWindowViewController), _closeButton)
///     };
class AbstractWindowViewController : public engine::Component, public IWindowController, public IWindowViewController {
public:
    NimboUiMultiTouch MultiTouch() const override { return _multiTouch; }
    bool IsStatusBar() const override { return _isStatusBar; }
    platform::StatusBarStyle StatusBar() const override { return _statusBarStyle; }
    bool IsSubscribed() const override { return _isSubscribed; }
    bool IsShown() const override { return _isShown; }
    bool IsOneOff() const override { return _isOneOff; }
    engine::Ref<SafeAreaBase> SafeArea() const override { return _safeArea; }
    WindowTransition DefaultOpenTransaction() const override { return _defaultOpenTransaction; }
    void SetDefaultOpenTransaction(WindowTransition transition) override { _defaultOpenTransaction = transition; }
    WindowTransition DefaultCloseTransaction() const override { return _defaultCloseTransaction; }
    void SetDefaultCloseTransaction(WindowTransition transition) override { _defaultCloseTransaction = transition; }
    NimboScreenOrientation ActualWindowOrientation() const { return _orientation; }

    const engine::TypeInfo& ViewType() const override { return engine::typeOf(*this); }
    void Init(IWindowsManager& manager, IWindowView* view,
              engine::Ref<localization::ILocalizationListener> localization) override;
    engine::Object* GetView() const override { return &object(); }
    void Subscribe() override;
    void Unsubscribe() override;
    void Show(bool playAnimation, std::function<void()> onComplete) override;
    void Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) override;
    void Unload() override;

protected:
    virtual void InitShowHideAnimations();
    virtual void OnInit() {}
    /// The window is shown or hidden completely, or a popup above it has come or gone.
    virtual void AfterShow() {}
    virtual void AfterHide() {}
    /// Connects the window's buttons and the like; `OnUnsubscribe` disconnects them.
    virtual void OnSubscribe() {}
    virtual void OnUnsubscribe() {}
    /// Each time it is shown, and when the language changes meanwhile: turns the window round for languages from right to
    /// left.
    virtual void ApplyLocalization(const std::string& languageCode);
    virtual void OnOrientationChanged(NimboScreenOrientation orientation);
    virtual void OnUnload() {}
    /// Makes the window visible, on top of the others.
    virtual void ShowLogic(std::function<void()> onComplete);
    virtual void HideLogic(std::function<void()> onComplete);

    IWindowsManager& Manager() const { return *_manager; }
    const engine::Ref<localization::ILocalizationListener>& Localization() const { return _localization; }

private:
    bool _isStatusBar = false;
    platform::StatusBarStyle _statusBarStyle = platform::StatusBarStyle::Default;
    bool _isOneOff = false;
    engine::Ref<SafeAreaBase> _safeArea;
    NimboUiMultiTouch _multiTouch = NimboUiMultiTouch::Ignore;

    WindowTransition _defaultOpenTransaction, _defaultCloseTransaction;
    engine::Ref<IShowAnimation> _showAnimation;
    engine::Ref<IHideAnimation> _hideAnimation;
    engine::Ref<engine::Raycaster> _raycaster;
    engine::Ref<IWindowsManager> _manager;
    engine::Ref<localization::ILocalizationListener> _localization;
    bool _isSubscribed = false, _isShown = false, _unloaded = false;
    MultiTouchWish _touches;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Portrait;
    engine::Subscription _languageSubscription, _orientationSubscription;

    REFLECT(AbstractWindowViewController, (engine::Component, IWindowController, IWindowViewController), _isStatusBar,
            _statusBarStyle, _isOneOff, _safeArea, _multiTouch)
};

}  // namespace quillora::ui
