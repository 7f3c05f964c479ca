#pragma once

#include "modules/tournaments/ui/layout/NarrowScreens.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::tournaments {

/// Has its place for each kind of screen, but never reaches beyond a phone's sides.
class LeadebroardsDeviceSpecificComponent : public ui::DeviceSpecificRectTransformComponent {
protected:
    void OnAwake() override {
        DeviceSpecificRectTransformComponent::OnAwake();
        Fit();
    }
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override {
        DeviceSpecificRectTransformComponent::OnOrientationChanged(orientation);
        Fit();
    }

private:
    void Fit() { FitToPhone(rect(), rect().width(), _offsetX + _offsetY, _isProportional); }

    float _offsetX = 20, _offsetY = 20;  ///< that stay free at the left and at the right
    bool _isProportional = false;

    REFLECT(LeadebroardsDeviceSpecificComponent, (ui::DeviceSpecificRectTransformComponent), _offsetX, _offsetY,
            _isProportional)
};

}  // namespace quillora::tournaments
