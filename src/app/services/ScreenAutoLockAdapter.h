/*
 * Passes the player's auto-lock setting on to the device, once at initialization and again at each
 * change.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "game_data/profile/UserProfileManager.h"

namespace quillora::app {

/// Keeps the screen lit, unless the player has allowed it to lock itself.
class ScreenAutoLockAdapter : public core::VInitializeBase {
public:
    ScreenAutoLockAdapter() { DependOn<game::UserProfileManager>(); }

protected:
    void OnInitialize() override {
        const auto profile = core::ProjectContext::GetInstance<game::UserProfileManager>();
        profile->OnAutolockChanged.subscribe(this, &ScreenAutoLockAdapter::Apply);
        // The event tells only of changes, so the present value has to be applied once by hand.
        Apply(profile->IsAutolock());
        SetInitialized();
    }

private:
    // The two flags are opposites: auto-lock on means `keepAwake(false)`.
    void Apply(bool isAutolock) { engine::app().device().keepAwake(!isAutolock); }

    REFLECT(ScreenAutoLockAdapter, (core::VInitializeBase))
};

}  // namespace quillora::app
