#pragma once

#include "engine/ui/Canvas.h"
#include "ui/framework/controls/settings/DeviceSpecificValues.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

/// Base of the components that arrange something anew when the screen is turned. They hear of it from the program's
/// window manager; without one they only arrange it once.
class DeviceSpecificComponent : public engine::Component {
protected:
    virtual void OnAwake() {}
    virtual void SetupWindowManager();
    virtual void OnOrientationChanged(NimboScreenOrientation) {}

    void onCreated() override;

    engine::Ref<IWindowsManager> _manager;

private:
    REFLECT(DeviceSpecificComponent, (engine::Component))
};

/// Base of those that give an engine component on their object the settings that fit the screen.
template <class Settings, class Target>
class DeviceSpecificApplier : public DeviceSpecificComponent {
public:
    engine::Ref<Settings> Value;

protected:
    void OnAwake() override {
        _target = get<Target>();
        Value->Apply(*_target);
    }
    void OnOrientationChanged(NimboScreenOrientation) override { Value->Apply(*_target); }

private:
    engine::Ref<Target> _target;
};

class DeviceSpecificLayoutElementComponent
    : public DeviceSpecificApplier<DeviceSpecificLayoutElementSettings, engine::LayoutElement> {
    REFLECT(DeviceSpecificLayoutElementComponent, (DeviceSpecificComponent), Value)
};
class DeviceSpecificLayoutGroupComponent
    : public DeviceSpecificApplier<DeviceSpecificLayoutGroupSettings, engine::LinearLayoutGroup> {
    REFLECT(DeviceSpecificLayoutGroupComponent, (DeviceSpecificComponent), Value)
};
class DeviceSpecificRectTransformComponent
    : public DeviceSpecificApplier<DeviceSpecificRectTransform, engine::RectTransform> {
    REFLECT(DeviceSpecificRectTransformComponent, (DeviceSpecificComponent), Value)
};

/// Makes the object's minimum and preferred height pixels instead of canvas units.
class UiElementsResolutionDependedLayoutElement : public engine::Component {
protected:
    void onStarted() override;

private:
    engine::Ref<engine::LayoutElement> _layoutElement;

    REFLECT(UiElementsResolutionDependedLayoutElement, (engine::Component), _layoutElement)
};

/// Makes the rectangle's height pixels instead of canvas units.
class UiElementsResolutionDependedObject : public engine::Component {
protected:
    void onStarted() override;

private:
    REFLECT(UiElementsResolutionDependedObject, (engine::Component))
};

/// Draws a canvas that outlives scenes with the main camera of each.
class SetupMainCameraToCanvas : public engine::Component {
protected:
    void onCreated() override;

private:
    void SetupCamera();

    REFLECT(SetupMainCameraToCanvas, (engine::Component))
};

}  // namespace quillora::ui
