#pragma once

#include "engine/base/Event.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/framework/windows/MultiTouchWish.h"

namespace quillora::ui {

/// What all controllers with a view of their own have in common; see `AbstractWindowController`.
class AbstractWindowControllerBase : public engine::Tracked, public IWindowController {
public:
    NimboUiMultiTouch MultiTouch() const override { return _view->MultiTouch(); }
    bool IsStatusBar() const override { return _view && _view->IsStatusBar(); }
    platform::StatusBarStyle StatusBar() const override { return _view->StatusBar(); }
    bool IsSubscribed() const override { return _isSubscribed; }
    bool IsShown() const override { return _isShown; }
    bool IsOneOff() const override { return _view->IsOneOff(); }
    engine::Ref<SafeAreaBase> SafeArea() const override { return _view->SafeArea(); }
    WindowTransition DefaultOpenTransaction() const override { return _defaultOpenTransaction; }
    void SetDefaultOpenTransaction(WindowTransition transition) override { _defaultOpenTransaction = transition; }
    WindowTransition DefaultCloseTransaction() const override { return _defaultCloseTransaction; }
    void SetDefaultCloseTransaction(WindowTransition transition) override { _defaultCloseTransaction = transition; }
    /// The orientations that the view was made for, and the one that the screen has.
    NimboScreenOrientation Orientation() const { return _view->Orientation(); }
    NimboScreenOrientation ActualWindowOrientation() const { return _orientation; }

    void Init(IWindowsManager& manager, IWindowView* view,
              engine::Ref<localization::ILocalizationListener> localization) override;
    engine::Object* GetView() const override { return _view ? &_view->object() : nullptr; }
    void Subscribe() override;
    void Unsubscribe() override;
    void Show(bool playAnimation, std::function<void()> onComplete) override;
    void Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) override;
    void Unload() override;

protected:
    virtual void OnInit() {}
    /// The window is shown or hidden completely, or a popup above it has come or gone.
    virtual void AfterShow() {}
    virtual void AfterHide() {}
    /// Connects the window's buttons and the like; `OnUnsubscribe` disconnects them.
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() {}
    /// An override calls these at its start or end.
    virtual void OnShow(bool playAnimation, std::function<void()> onComplete);
    virtual void OnHide(bool playAnimation, std::function<void()> onComplete);
    /// Each time it is shown, and when the language changes meanwhile.
    virtual void OnLanguageChanged(const std::string& languageCode) {}
    /// Turns the whole window round for languages from right to left.
    virtual void ApplyLocalization(const std::string& languageCode);
    virtual void OnOrientationChanged(NimboScreenOrientation orientation) {}
    /// The screen has turned, and there is another view for it.
    virtual void OnViewChange(AbstractWindowView& oldView, AbstractWindowView& newView) {}
    virtual void OnUnload() {}
    /// The view has been destroyed.
    virtual void OnFinalize() {}

    IWindowsManager& Manager() const { return *_manager; }
    AbstractWindowView& AnyView() const { return *_view; }
    const engine::Ref<localization::ILocalizationListener>& Localization() const { return _localization; }

private:
    void SetView(AbstractWindowView* view);
    void OrientationChanged(NimboScreenOrientation orientation);

    engine::Ref<AbstractWindowView> _view;
    engine::Ref<IWindowsManager> _manager;
    engine::Ref<localization::ILocalizationListener> _localization;
    bool _isSubscribed = false, _isShown = false, _unloaded = false;
    MultiTouchWish _multiTouch;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Portrait;
    engine::Subscription _languageSubscription, _orientationSubscription;
    WindowTransition _defaultOpenTransaction, _defaultCloseTransaction;

    REFLECT(AbstractWindowControllerBase, (engine::Tracked, IWindowController))
};

/// Base of windows in two halves: this one thinks, the view, a component on the window's template, shows. Each has a view
/// class of its own:
///
///     class SettingsController : public AbstractWindowController<SettingsView> {
///     public:
///         std::string ScreenId() const override { return "settings"; }
///
///     protected:
///         void OnSubscribe() override { View().CloseButton().onClick.subscribe(this, [this] { Manager().Back(); }); }
///
///         REFLECT(SettingsController, (AbstractWindowControllerBase))
///     };
template <class TView>
class AbstractWindowController : public AbstractWindowControllerBase {
public:
    const engine::TypeInfo& ViewType() const override { return engine::typeOf<TView>(); }

protected:
    TView& View() const { return static_cast<TView&>(AnyView()); }
};

}  // namespace quillora::ui
