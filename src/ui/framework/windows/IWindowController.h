#pragma once

#include <functional>
#include <string>

#include "engine/base/Reflect.h"
#include "localization/ILocalizationListener.h"
#include "ui/framework/transitions/IWindowTransition.h"
#include "ui/framework/windows/IWindowView.h"

namespace quillora::ui {

class IWindowsManager;

/// A screen or popup, as the windows manager handles it. To write one, derive from `AbstractWindowController`, or from
/// `AbstractWindowViewController` when one component is enough.
class IWindowController {
public:
    virtual ~IWindowController() = default;

    virtual NimboUiMultiTouch MultiTouch() const = 0;
    /// Whether the device's status bar is to be seen over the window, and how.
    virtual bool IsStatusBar() const = 0;
    virtual platform::StatusBarStyle StatusBar() const = 0;
    /// It receives input.
    virtual bool IsSubscribed() const = 0;
    virtual bool IsShown() const = 0;
    /// It ends when it is closed, and is made anew the next time.
    virtual bool IsOneOff() const = 0;
    virtual engine::Ref<SafeAreaBase> SafeArea() const = 0;

    // Kept for whoever opens and closes the window; nothing plays them by itself.
    virtual WindowTransition DefaultOpenTransaction() const = 0;
    virtual void SetDefaultOpenTransaction(WindowTransition transition) = 0;
    virtual WindowTransition DefaultCloseTransaction() const = 0;
    virtual void SetDefaultCloseTransaction(WindowTransition transition) = 0;

    virtual const engine::TypeInfo& ViewType() const = 0;
    /// Once, after it has been made. A window that is its own view gets none; the localization may be missing too.
    virtual void Init(IWindowsManager& manager, IWindowView* view,
                      engine::Ref<localization::ILocalizationListener> localization) = 0;
    virtual engine::Object* GetView() const = 0;
    /// The window's name in analytics.
    virtual std::string ScreenId() const = 0;

    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    virtual void Show(bool playAnimation, std::function<void()> onComplete) = 0;
    /// `beforePopup`: it is only covered, and stays visible.
    virtual void Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) = 0;
    /// Ends the window and its view.
    virtual void Unload() = 0;

    REFLECT(IWindowController, ())
};

/// Marks windows that are one component: controller and view at once.
class IWindowViewController {
public:
    virtual ~IWindowViewController() = default;

    REFLECT(IWindowViewController, ())
};

/// A window that takes a value before it is shown.
template <class V>
class IOpen {
public:
    using OpenValue = V;

    virtual ~IOpen() = default;
    virtual void Open(const V& value) = 0;
};

}  // namespace quillora::ui
