/*
 * Switches a list of particle objects on or off at the start and again whenever the orientation
 * changes.
 */
#pragma once

#include "core/screen/ScreenUtils.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::tournaments {

/// A tablet held sideways has no room for some particles.
class TournamentsCalibrationScreenParticleStateSetter : public ui::DeviceSpecificComponent {
protected:
    void OnAwake() override {
        // A phone passes the first test in both orientations; a tablet has to be upright.
        const bool hasRoom = !core::ScreenUtils::IsTablet() || !core::ScreenUtils::IsLandscape();
        for (const auto& particles : _objectsToDisableInTabletLandscape) particles->setActive(hasRoom);
    }
    // The orientation passed in is ignored, as `OnAwake` asks the screen itself.
    void OnOrientationChanged(ui::NimboScreenOrientation) override { OnAwake(); }

private:
    std::vector<engine::Ref<engine::Object>> _objectsToDisableInTabletLandscape;

    REFLECT(TournamentsCalibrationScreenParticleStateSetter, (ui::DeviceSpecificComponent),
            _objectsToDisableInTabletLandscape)
};

}  // namespace quillora::tournaments
