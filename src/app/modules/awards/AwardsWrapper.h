#pragma once

#include "modules/awards/AwardsManager.h"

namespace quillora::game {
class UserProfileManager;
}

namespace quillora::app {

class IDailyChallenge;

/// The game's handle on the awards. It starts them, and keeps their tabs in line with the daily challenge.
class AwardsWrapper : public engine::Tracked {
public:
    AwardsWrapper(awards::AwardsManagerSetup setup, std::unique_ptr<awards::AwardsManager> manager,
                  engine::Ref<awards::AwardsManagerSettings> settings,
                  engine::Ref<platform::INimboAbController> abController,
                  engine::Ref<game::UserProfileManager> userProfileManager);

    /// Starts the manager once the player's test groups are known.
    void Initialize();
    awards::AwardsManager& AwardsManager() const { return *_awardsManager; }

private:
    void Start();
    void FollowDailyChallenge(IDailyChallenge& dailyChallenge);
    void UpdateOptions();

    std::unique_ptr<awards::AwardsManager> _awardsManager;
    awards::AwardsManagerSetup _awardsManagerSetup;
    engine::Ref<awards::AwardsManagerSettings> _awardsManagerSettings;
    engine::Ref<platform::INimboAbController> _abController;
    engine::Ref<game::UserProfileManager> _userProfileManager;
    engine::Ref<IDailyChallenge> _dailyChallenge;

    REFLECT(AwardsWrapper, (engine::Tracked))
};

}  // namespace quillora::app
