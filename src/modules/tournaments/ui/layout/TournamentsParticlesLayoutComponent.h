/*
 * Picks one of three pairs of scale and position, at the start and after each change of
 * orientation, by asking the screen what it is now.
 */
#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/controls/settings/DeviceSpecificComponent.h"

namespace quillora::tournaments {

/// Gives particles the size and place that fit the screen.
class TournamentsParticlesLayoutComponent : public ui::DeviceSpecificComponent {
protected:
    void OnAwake() override { LayOut(); }
    void OnOrientationChanged(ui::NimboScreenOrientation) override { LayOut(); }

private:
    void LayOut() {
        const bool isTablet = core::ScreenUtils::IsTablet(), isLandscape = core::ScreenUtils::IsLandscape();
        // The phone test comes first, so a phone held sideways keeps the phone values. The
        // orientation matters only for tablets.
        rect().setScale(!isTablet ? _phoneScale : isLandscape ? _tabletLandscapeScale : _tabletScale);
        rect().setAnchoredPosition(!isTablet     ? _phonePosition
                                   : isLandscape ? _tabletLandscapePosition
                                                 : _tabletPosition);
    }

    // By default a tablet stretches the particles to 1.4 by 1.5 upright, but only to 1.25 by 1.3
    // sideways.
    engine::Vec3 _phoneScale{1, 1, 1}, _tabletScale{1.4f, 1.5f, 1}, _tabletLandscapeScale{1.25f, 1.3f, 1};
    engine::Vec2 _phonePosition{0, -21}, _tabletPosition{0, -32}, _tabletLandscapePosition{0, -32};

    REFLECT(TournamentsParticlesLayoutComponent, (ui::DeviceSpecificComponent), _phoneScale, _tabletScale,
            _tabletLandscapeScale, _phonePosition, _tabletPosition, _tabletLandscapePosition)
};

}  // namespace quillora::tournaments
