/*
 * Builds the rewarded video flow and joins it to the game's windows and sounds.
 * `RewardedInitializer` creates the manager from the ads, the configuration and a small adapter
 * for the popup, then reports itself ready. `RewardedSoundsManager` waits for that and subscribes
 * to the manager's sound requests.
 */
#include "shell/ads/RewardedInitializer.h"

#include "core/di/ProjectContext.h"
#include "shell/Constants.h"
#include "shell/services/SoundManager.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/widgets/rewarded/RewardedPopupVc.h"

namespace quillora::shell {

using core::ProjectContext;

namespace {

class RewardedUiAdapter : public widgets::IRewardedUiAdapter {
public:
    void OpenPopup(const widgets::RewardedPopupVcSettings& settings) override {
        // The windows manager is looked up at each call instead of being held, so the popup goes
        // to the one that the context has at that moment.
        ProjectContext::GetInstance<ui::WindowsManager>()->Open<widgets::RewardedPopupVc>(settings, true);
    }
    void PopupClose() override { ProjectContext::GetInstance<ui::WindowsManager>()->Close<widgets::RewardedPopupVc>(); }
    /// The flow answers the back key itself.
    void PopupBack() override {}
};

}  // namespace

RewardedInitializer::RewardedInitializer(engine::Ref<widgets::RewardedManagerSettings> featureConfig)
    : _featureConfig(std::move(featureConfig)) {
    DependOn<localization::ILocalizationListener, platform::IAdsManager, platform::IConfigController>();
}

void RewardedInitializer::OnInitialize() {
    _manager = std::make_shared<widgets::RewardedManager>();
    _manager->Init({ProjectContext::GetInstance<platform::IAdsManager>(),
                    ProjectContext::GetInstance<platform::IConfigController>(), std::make_shared<RewardedUiAdapter>()},
                   _featureConfig);
    using Placements = Constants::AdsPlacements;
    // Done before `SetInitialized`, so services that depend on this one find the three placements
    // already set.
    for (const char* key :
         {Placements::GameHintRewarded, Placements::GameSwapRewarded, Placements::GameOverPptRewarded})
        _manager->SetFreeStatus(key, false);
    SetInitialized();
}

RewardedSoundsManager::RewardedSoundsManager() {
    DependOn<SoundManager, RewardedInitializer>();
}

void RewardedSoundsManager::OnInitialize() {
    // The dereference relies on the dependency declared in the constructor: `Manager()` is null
    // until `RewardedInitializer` has run `OnInitialize`.
    auto& flow = *ProjectContext::GetInstance<RewardedInitializer>()->Manager();
    flow.SoundRequested.subscribe(
        this, [sounds = ProjectContext::GetInstance<SoundManager>()](widgets::SoundPlacement placement) {
            if (placement == widgets::SoundPlacement::click) sounds->PlayButtonClick();
        });
    SetInitialized();
}

}  // namespace quillora::shell
