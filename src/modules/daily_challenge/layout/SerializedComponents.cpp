/*
 * Starts each component at most once and applies its value on creation, unless ManualApply leaves
 * that to the owner.
 */
#include "modules/daily_challenge/layout/SerializedComponents.h"

namespace quillora::daily {

void SerializedComponent::Initialize() {
    // Set before the base call, so an Apply made from within it doesn't start the component twice.
    if (!std::exchange(_isInitialized, true)) DeviceSpecificComponent::onCreated();
}

void SerializedComponent::onCreated() {
    if (ManualApply) return;
    Initialize();
    Apply();
}

void SerializedLayoutElementComponent::Apply() {
    Initialize();
    Value->Apply(LayoutElement());
}

void SerializedRectTransformComponent::Apply() {
    if (IsInitialized() && Value) Value->Apply(rect());
}

}  // namespace quillora::daily
