/*
 * Scales a drag offset by the height of a screen position between two marker points.
 * SetOffsetChangeZone places the markers and Setup reads the switch and the largest multiplier
 * from the configuration. Apply doesn't look at IsEnabled, so that is left to its caller.
 */
#include "screens/board/tiles/DynamicOffsetController.h"

#include "screens/board/BoardDependencies.h"
#include "shell/config/ConfigController.h"

namespace quillora::board {

void DynamicOffsetController::SetOffsetChangeZone(LayoutRect backButtonRect, LayoutRect userHandRect) {
    _maxOffsetPoint->setAnchoredPosition(
        {backButtonRect.x - backButtonRect.width, backButtonRect.y - backButtonRect.height});
    _minOffsetPoint->setAnchoredPosition({userHandRect.x, userHandRect.y});
}

void DynamicOffsetController::Setup(BoardDependencies& dependencies) {
    IsEnabled = shell::ConfigController::GetOverrideConfigValue(*dependencies.NimboConfig,
                                                                shell::ExtendedParams::DynamicOffsetEnabled, false);
    _offsetMaxMultiplier =
        shell::ConfigController::GetOverrideConfigValue(*dependencies.NimboConfig, shell::ExtendedParams::DynamicOffset,
                                                        shell::ExtendedParams::DynamicOffsetDefaultValue) /
        100.f;
}

float DynamicOffsetController::Apply(float defaultOffset, engine::Vec2 screenPosition) const {
    const float low = _minOffsetPoint->position().y, high = _maxOffsetPoint->position().y;
    // Equal heights would divide by zero, so they count as the bottom. With markers at 200 and
    // 1000, a position at 600 gives 0.5; a multiplier of 1.5 then turns an offset of 70 into 87.5.
    const float height = low == high ? 0 : std::clamp((screenPosition.y - low) / (high - low), 0.f, 1.f);
    return defaultOffset * engine::lerp(1.f, _offsetMaxMultiplier, height);
}

}  // namespace quillora::board
