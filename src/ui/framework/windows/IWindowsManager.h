#pragma once

#include <concepts>
#include <functional>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"
#include "ui/framework/transitions/IWindowTransition.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/framework/windows/NimboScreenOrientation.h"

namespace quillora::ui {

class UiSceneSettingsBase;

/// Opens and closes the windows of a scene. They are named by their classes and made when first needed:
///
///     manager->Open<SettingsController>();                              // a full window
///     manager->Open<NimboPopupController>(popupData, true);             // a popup that takes a value
///     manager->Back(std::make_shared<NimboTransition>(NimboTransitionType::Back, NimboTransitionDirection::UpToDown));
///
/// A window has input only while it is on top and completely shown.
class IWindowsManager {
public:
    virtual ~IWindowsManager() = default;

    /// For the window that `Open`, `Back` or `BackToSelectWindow` brings to the top; it may still be on its way.
    virtual engine::Event<IWindowController&>& OpenWindow() = 0;
    /// Also for full windows that another one has covered, but not for those beneath a popup.
    virtual engine::Event<IWindowController&>& WindowClosed() = 0;
    virtual engine::Event<NimboScreenOrientation>& OrientationChanged() = 0;
    virtual NimboScreenOrientation Orientation() const = 0;

    /// Takes the place of `Back` for the back key as long as the present window has the input. Whoever sets it needs
    /// neither take it away again nor ask whether the window is still there.
    virtual const std::function<void()>& OnEscape() const = 0;
    virtual void SetOnEscape(std::function<void()> onEscape) = 0;

    template <class T>
    bool IsOpened() const {
        return IsOpened(engine::typeOf<T>());
    }
    /// None while no window is current.
    virtual IWindowController* GetTop() const = 0;

    /// None when no catalog has a template for the window.
    template <class T, std::same_as<bool> Flag = bool>  // no value may pass for the flag
    T* Open(Flag isPopup = false, WindowTransition transition = nullptr) {
        return dynamic_cast<T*>(Open(engine::typeOf<T>(), isPopup, std::move(transition)));
    }
    /// For a window that is an `IOpen`. One that is on top already stays as it is and doesn't get the value.
    template <class T>
    T* Open(const typename T::OpenValue& value, bool isPopup, WindowTransition transition = nullptr) {
        const auto giveValue = [&value](IWindowController& window) {
            dynamic_cast<IOpen<typename T::OpenValue>&>(window).Open(value);
        };
        return dynamic_cast<T*>(OpenWith(engine::typeOf<T>(), giveValue, isPopup, std::move(transition)));
    }
    /// Throws when the type is no window.
    virtual IWindowController* Open(const engine::TypeInfo& type, bool isPopup,
                                    WindowTransition transition = nullptr) = 0;

    /// All of these answer the window that is on top then; none when nothing happened, as while windows change, or when
    /// the last full window would leave an empty screen.
    virtual IWindowController* Back(WindowTransition transition = nullptr) = 0;
    virtual IWindowController* Back(int count, WindowTransition transition = nullptr) = 0;
    /// To the nearest one of the type.
    template <class T>
    T* BackToSelectWindow(WindowTransition transition = nullptr) {
        return dynamic_cast<T*>(BackToSelectWindow(engine::typeOf<T>(), std::move(transition)));
    }

    /// The topmost one of the type; false when there is none. `withOpenPrevious`: if it was the current window, the one
    /// below becomes it.
    template <class T>
    bool Close(bool withOpenPrevious = true) {
        return Close(engine::typeOf<T>(), withOpenPrevious);
    }
    /// True when another window is current now.
    virtual bool CloseTopmost(bool withOpenPrevious = true) = 0;

    /// The window, made if need be, without opening it; none when no catalog has a template for it.
    template <class T>
    T* GetController() {
        return dynamic_cast<T*>(GetController(engine::typeOf<T>()));
    }
    /// The view for the present orientation, made if need be; none when no catalog has one.
    template <class T>
    T* GetView() {
        return dynamic_cast<T*>(GetView(engine::typeOf<T>()));
    }

    /// Adds a catalog of windows, to be asked after the others.
    virtual void AddUiSceneSettings(UiSceneSettingsBase& settings) = 0;
    /// Its windows end too, and the player goes on at what lies below them.
    virtual void RemoveSceneSettings(UiSceneSettingsBase& settings) = 0;
    /// Ends all windows.
    virtual void Unload() = 0;

    // The same by the types that the calls above name.
    virtual bool IsOpened(const engine::TypeInfo& type) const = 0;
    virtual IWindowController* BackToSelectWindow(const engine::TypeInfo& type, WindowTransition transition) = 0;
    virtual bool Close(const engine::TypeInfo& type, bool withOpenPrevious) = 0;
    virtual IWindowController* GetController(const engine::TypeInfo& type) = 0;
    virtual IWindowView* GetView(const engine::TypeInfo& type) = 0;

protected:
    using GiveValue = std::function<void(IWindowController&)>;
    virtual IWindowController* OpenWith(const engine::TypeInfo& type, const GiveValue& giveValue, bool isPopup,
                                        WindowTransition transition) = 0;

    REFLECT(IWindowsManager, ())
};

}  // namespace quillora::ui
