/*
 * Keeps a badge object in step with the profile's notification state. It listens only while
 * enabled and reads the state afresh at each change, without using the event's own value.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "engine/base/Subscriptions.h"
#include "modules/multiplayer/data/ProfileDataManager.h"

namespace quillora::multiplayer {

/// Shows a badge while there is news from friends.
class MultiplayerBadgeController : public engine::Component {
protected:
    void onCreated() override { UpdateBadge(); }
    // Changes made while it was disabled went unheard, so the badge is brought up to date before
    // listening starts again.
    void onEnabled() override {
        UpdateBadge();
        if (const auto profile = Profile())
            _changes = {profile->NotificationBadgeChangeEvent.subscribe(this, [this](bool) { UpdateBadge(); })};
    }
    void onDisabled() override { _changes.end(); }

private:
    static engine::Ref<ProfileDataManager> Profile() { return core::ProjectContext::GetInstance<ProfileDataManager>(); }
    void UpdateBadge() {
        const auto profile = Profile();
        // Without a profile, or before it is initialized, the badge stays hidden.
        _badge->setActive(profile && profile->IsInitialized() && profile->NotificationBadge());
    }

    engine::Ref<engine::Object> _badge;
    engine::Subscriptions _changes;

    REFLECT(MultiplayerBadgeController, (engine::Component), _badge)
};

}  // namespace quillora::multiplayer
