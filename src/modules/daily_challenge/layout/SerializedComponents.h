#pragma once

#include "modules/daily_challenge/layout/SerializedValues.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

// Each gives a component on its object the `Value` that fits the screen, and again whenever the screen is turned.

namespace quillora::daily {

class SerializedLayoutGroupComponent
    : public ui::DeviceSpecificApplier<SerializedLayoutGroupSettings, engine::LinearLayoutGroup> {
    REFLECT(SerializedLayoutGroupComponent, (ui::DeviceSpecificComponent), Value)
};

/// Base of those whose owner may choose the moment.
class SerializedComponent : public ui::DeviceSpecificComponent {
public:
    bool ManualApply = false;

    /// From now on it follows the screen.
    void Initialize();
    virtual void Apply() = 0;

protected:
    bool IsInitialized() const { return _isInitialized; }
    void OnOrientationChanged(ui::NimboScreenOrientation) override { Apply(); }
    void onCreated() override;

private:
    bool _isInitialized = false;

    REFLECT(SerializedComponent, (ui::DeviceSpecificComponent), ManualApply)
};

class SerializedLayoutElementComponent : public SerializedComponent {
public:
    engine::Ref<SerializedLayoutElementSettings> Value;

    void Apply() override;
    engine::LayoutElement& LayoutElement() const { return *get<engine::LayoutElement>(); }

private:
    REFLECT(SerializedLayoutElementComponent, (SerializedComponent), Value)
};

class SerializedRectTransformComponent : public SerializedComponent {
public:
    engine::Ref<SerializedRectTransform> Value;

    /// Nothing before `Initialize`, or without a value.
    void Apply() override;

private:
    REFLECT(SerializedRectTransformComponent, (SerializedComponent), Value)
};

/// Makes the rectangle's height pixels instead of canvas units.
class DailyChallengeResolutionDependedObject : public ui::UiElementsResolutionDependedObject {
    REFLECT(DailyChallengeResolutionDependedObject, (ui::UiElementsResolutionDependedObject))
};

}  // namespace quillora::daily
