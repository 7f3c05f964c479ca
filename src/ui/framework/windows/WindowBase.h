#pragma once

#include <deque>
#include <optional>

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

    void Show(bool playAnimation, std::function<void()> onComplete) override;
    void Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) override;

protected:
    virtual void OnInit() {}
    /// The window is shown or hidden completely, or a popup above it has come or gone.
    virtual void AfterShow() {}
    virtual void AfterHide() {}
    virtual void Appear(bool playAnimation, std::function<void()> onComplete) = 0;
    virtual void OnHide(bool playAnimation, std::function<void()> onComplete) = 0;
    virtual void OnUnload() {}

    IWindowsManager& Manager() const { return *_manager; }
    const engine::Ref<localization::ILocalizationListener>& Localization() const { return _localization; }

    void Bind(IWindowsManager& manager, engine::Ref<localization::ILocalizationListener> localization);
    /// Each runs `change` unless the input is as asked already. `IsSubscribed` answers the new state afterwards.
    void BeginInput(const std::function<void()>& change);
    void EndInput(const std::function<void()>& change);
    /// Also while the change is under way, during which the window may be closed again.
    bool WantsInput() const { return _wantsInput; }
    /// Several fingers at once are as the window wishes while it has the input.
    void BeginMultiTouch();

    using Step = std::function<void(std::function<void()> onComplete)>;
    /// Runs the window's own way of coming or going. If that throws, the error is logged and `plain` takes its place,
    /// as all other windows wait for `onComplete`. One begins after the other: what a window does as it comes may send
    /// it away again.
    void RunStep(Step own, Step plain, std::function<void()> onComplete);

    engine::Ref<IWindowsManager> _manager;
    engine::Ref<localization::ILocalizationListener> _localization;
    bool _isSubscribed = false, _isShown = false, _unloaded = false;
    NimboScreenOrientation _orientation = NimboScreenOrientation::Portrait;
    engine::Subscription _languageSubscription, _orientationSubscription;  ///< while it is shown

private:
    struct Way {
        Step Own, Plain;
        std::function<void()> OnComplete;
        bool HasBegun = false, IsOver = false;
    };
    void Begin(const std::shared_ptr<Way>& way);

    std::deque<std::shared_ptr<Way>> _ways;  ///< those that wait for the one that is beginning
    bool _isBeginning = false;
    bool _wantsInput = false, _hasBeenShown = false;
    std::optional<bool> _wasMultiTouch;  ///< while the window has changed it
    WindowTransition _defaultOpenTransaction, _defaultCloseTransaction;

    REFLECT(WindowBase, (IWindowController))
};

}  // namespace quillora::ui
