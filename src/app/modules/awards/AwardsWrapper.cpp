/*
 * Starts the awards manager when the test-group controller is ready, then adjusts its options once
 * a daily challenge exists. Until then the options from the settings apply unchanged. After that,
 * each locale change computes them again.
 */
#include "app/modules/awards/AwardsWrapper.h"

#include "app/features/ModuleInterfaces.h"
#include "core/di/ProjectContext.h"
#include "game_data/profile/UserProfileManager.h"
#include "platform/config/NimboAbController.h"

namespace quillora::app {

using awards::ActiveOptions;

AwardsWrapper::AwardsWrapper(awards::AwardsManagerSetup setup, std::unique_ptr<awards::AwardsManager> manager,
                             engine::Ref<awards::AwardsManagerSettings> settings,
                             engine::Ref<platform::INimboAbController> abController,
                             engine::Ref<game::UserProfileManager> userProfileManager)
    : _awardsManager(std::move(manager)),
      _awardsManagerSetup(std::move(setup)),
      _awardsManagerSettings(std::move(settings)),
      _abController(std::move(abController)),
      _userProfileManager(std::move(userProfileManager)) {}

void AwardsWrapper::Initialize() {
    if (_abController->IsInitialized()) return Start();
    _abController->Initialized().subscribe(this, [this](core::IVInitialize&) { Start(); });
}

void AwardsWrapper::Start() {
    _awardsManager->Init(_awardsManagerSetup, _awardsManagerSettings);
    _awardsManager->SetOptions(_awardsManagerSettings->Options);
    // The wrapper may be gone when the daily challenge arrives, so the callback tests its
    // reference first.
    core::ProjectContext::AddCallback([self = engine::Ref(this)](IDailyChallenge& dailyChallenge) {
        if (self) self->FollowDailyChallenge(dailyChallenge);
    });
}

void AwardsWrapper::FollowDailyChallenge(IDailyChallenge& dailyChallenge) {
    // Has to be set before UpdateOptions, which dereferences it.
    _dailyChallenge = &dailyChallenge;
    _userProfileManager->OnLocaleChanged.subscribe(this, &AwardsWrapper::UpdateOptions);
    UpdateOptions();
}

void AwardsWrapper::UpdateOptions() {
    // Starts from the settings rather than from the manager's current options, so a cleared
    // Challenges bit can come back. The bit is cleared only if the feature is hidden and there are
    // no dc awards; a single one keeps it.
    int options = static_cast<int>(_awardsManagerSettings->Options);
    const bool hasCups = _awardsManager->GetAwardsCountByType(awards::AwardBackendType::dc) > 0;
    if (!_dailyChallenge->IsFeatureShown() && !hasCups) options &= ~static_cast<int>(ActiveOptions::Challenges);
    _awardsManager->SetOptions(static_cast<ActiveOptions>(options));
}

}  // namespace quillora::app
