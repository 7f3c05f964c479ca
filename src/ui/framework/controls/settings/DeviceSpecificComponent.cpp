/*
 * Fits components to the screen: some arrange themselves again when it is turned, some convert
 * their heights once at the start, and one gives its canvas the main camera after each scene load.
 */
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::ui {

void DeviceSpecificComponent::SetupWindowManager() {
    engine::Ref<WindowsManager> manager;
    core::ProjectContext::TryGetInstance(manager);
    _manager = manager;
}

void DeviceSpecificComponent::onCreated() {
    SetupWindowManager();
    if (_manager) _manager->OrientationChanged().subscribe(this, &DeviceSpecificComponent::OnOrientationChanged);
    // Comes after the manager is looked up, so overrides can already use it, though it may be
    // null.
    OnAwake();
}

namespace {

/// Pixels for one unit of the canvas around the component.
float PixelsPerUnit(const engine::Component& component) {
    const auto* scaler = component.getInParents<engine::CanvasScaler>();
    return scaler ? core::ScreenUtils::GetScaleForExpandMode(scaler->referenceResolution()) : 1;
}

}  // namespace

void UiElementsResolutionDependedLayoutElement::onStarted() {
    if (!_layoutElement) _layoutElement = get<engine::LayoutElement>();
    const float scale = PixelsPerUnit(*this);
    // With 2 pixels to a unit, a height of 100 becomes 50 units, which is 100 pixels. Running this
    // twice would divide twice.
    _layoutElement->setMinHeight(_layoutElement->minHeight() / scale);
    _layoutElement->setPreferredHeight(_layoutElement->preferredHeight() / scale);
}

void UiElementsResolutionDependedObject::onStarted() {
    rect().setHeight(rect().height() / PixelsPerUnit(*this));
}

void SetupMainCameraToCanvas::onCreated() {
    engine::app().scenes().onLoaded.subscribe(this, [this](engine::Scene&) { SetupCamera(); });
    // The subscription only tells of later loads, so the present scene is handled here.
    SetupCamera();
}

void SetupMainCameraToCanvas::SetupCamera() {
    get<engine::Canvas>()->setCamera(engine::Camera::main());
}

}  // namespace quillora::ui
