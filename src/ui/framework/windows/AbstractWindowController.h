#pragma once

#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/framework/windows/WindowBase.h"

namespace quillora::ui {

/// What all controllers with a view of their own have in common; see `AbstractWindowController`.
class AbstractWindowControllerBase : public engine::Tracked, public WindowBase {
public:
    NimboUiMultiTouch MultiTouch() const override { return _view ? _view->MultiTouch() : NimboUiMultiTouch::Ignore; }
    bool IsStatusBar() const override { return _view && _view->IsStatusBar(); }
    platform::StatusBarStyle StatusBar() const override {
        return _view ? _view->StatusBar() : platform::StatusBarStyle::Default;
    }
    bool IsOneOff() const override { return _view && _view->IsOneOff(); }
    engine::Ref<SafeAreaBase> SafeArea() const override { return _view ? _view->SafeArea() : nullptr; }
    /// The orientations that the view was made for.
    NimboScreenOrientation Orientation() const { return _view->Orientation(); }

    void Init(IWindowsManager& manager, IWindowView* view,
              engine::Ref<localization::ILocalizationListener> localization) override;
    engine::Object* GetView() const override { return _view ? &_view->object() : nullptr; }
    void Subscribe() override;
    void Unsubscribe() override;
    void Unload() override;

protected:
    /// Connects the window's buttons and the like; `OnUnsubscribe` disconnects them.
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() {}
    /// An override calls these at its start or end.
    virtual void OnShow(bool playAnimation, std::function<void()> onComplete);
    void Appear(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    /// Each time it is shown, and when the language changes meanwhile.
    virtual void OnLanguageChanged(const std::string& languageCode) {}
    /// Turns the whole window round for languages from right to left.
    virtual void ApplyLocalization(const std::string& languageCode);
    virtual void OnOrientationChanged(NimboScreenOrientation orientation) {}
    /// The screen has turned, and there is another view for it.
    virtual void OnViewChange(AbstractWindowView& oldView, AbstractWindowView& newView) {}
    /// The view has been destroyed.
    virtual void OnFinalize() {}

    AbstractWindowView& AnyView() const { return *_view; }

private:
    void SetView(AbstractWindowView* view);
    void OrientationChanged(NimboScreenOrientation orientation);

    engine::Ref<AbstractWindowView> _view;

    REFLECT(AbstractWindowControllerBase, (engine::Tracked, WindowBase))
};

/// Base of windows in two halves: this one thinks, the view, a component on the window's template, shows. Each has a
/// view class of its own:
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
