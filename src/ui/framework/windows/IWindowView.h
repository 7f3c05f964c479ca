#pragma once

#include <functional>

#include "engine/base/Ref.h"
#include "platform/utils/NimboUtils.h"
#include "ui/framework/layout/SafeAreaBase.h"
#include "ui/framework/windows/NimboScreenOrientation.h"

namespace quillora::ui {

/// What a window wants of several fingers at once while it has the input.
enum class NimboUiMultiTouch { Ignore, Enabled, Disabled };
ENUM_NAMES(NimboUiMultiTouch, Ignore, Enabled, Disabled)

/// The visible half of a window that has a controller.
class IWindowView {
public:
    virtual ~IWindowView() = default;

    virtual NimboUiMultiTouch MultiTouch() const = 0;
    virtual bool IsStatusBar() const = 0;
    virtual platform::StatusBarStyle StatusBar() const = 0;
    virtual bool IsOneOff() const = 0;
    virtual engine::Ref<SafeAreaBase> SafeArea() const = 0;
    /// The orientations that it was made for.
    virtual NimboScreenOrientation Orientation() const = 0;
    virtual void SetOrientation(NimboScreenOrientation orientation) = 0;

    /// Once, after it has been made.
    virtual void Init() = 0;
    virtual void Show(bool playAnimation, std::function<void()> onComplete) = 0;
    virtual void Hide(bool playAnimation, std::function<void()> onComplete) = 0;
    /// Switches its input on.
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    /// Called when the view's object is destroyed.
    virtual void SetFinalizeCallback(std::function<void()> callback) = 0;
    /// Destroys the view's object.
    virtual void Unload() = 0;

    REFLECT(IWindowView, ())
};

}  // namespace quillora::ui
