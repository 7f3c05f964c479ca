#pragma once

#include "engine/base/Event.h"
#include "ui/framework/windows/IWindowController.h"

namespace quillora::ui {

/// What all windows have in common, whether they have a view of their own or are one component.
class WindowBase : public IWindowController {
public:
    bool IsSubscribed() const override { return _isSubscribed; }
    bool IsShown() const override { return _isShown; }
    WindowTransition DefaultOpenTransaction() const override { return _defaultOpenTransaction; }
    void SetDefaultOpenTransaction(WindowTransition transition) override { _defaultOpenTransaction = transition; }
    WindowTransition DefaultCloseTransaction() const override { return _defaultCloseTransaction; }
    void SetDefaultCloseTransaction(WindowTransition transition) override { _defaultCloseTransaction = transition; }
    /// That the screen had when the window last looked.
    NimboScreenOrientation ActualWindowOrientation() const { return _orientation; }

    void Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) override;

protected:
    virtual void OnInit() {}
    /// The window is shown or hidden completely, or a popup above it has come or gone.
    virtual void AfterShow() {}
    virtual void AfterHide() {}
    virtual void OnHide(bool playAnimation, std::function<void()> onComplete) = 0;
    virtual void OnUnload() {}

    IWindowsManager& Manager() const { return *_manager; }
    const engine::Ref<localization::ILocalizationListener>& Localization() const { return _localization; }

    void Bind(IWindowsManager& manager, engine::Ref<localization::ILocalizationListener> localization);
    /// Several fingers at once are as the window wishes while it has the input.
    void BeginMultiTouch();
    void EndMultiTouch() const;

    engine::Ref<IWindowsManager> _manager;
    engine::Ref<localization::ILocalizationListener> _localization;
    bool _isSubscribed = false, _isShown = false, _unloaded = false;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Portrait;
    engine::Subscription _languageSubscription, _orientationSubscription;  ///< while it is shown

private:
    bool _wasMultiTouch = true;
    WindowTransition _defaultOpenTransaction, _defaultCloseTransaction;

    REFLECT(WindowBase, (IWindowController))
};

}  // namespace quillora::ui
