#pragma once

#include "core/di/Initialize.h"
#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::shell {

/// Sets up the flow in which the player earns something by watching a video. Its popup opens in the current scene.
class RewardedInitializer : public core::VInitializeBase {
public:
    explicit RewardedInitializer(engine::Ref<widgets::RewardedManagerSettings> featureConfig);

    /// None until this service is ready.
    widgets::RewardedManager* Manager() const { return _manager.get(); }
    const engine::Ref<widgets::RewardedManagerSettings>& Settings() const { return _featureConfig; }

protected:
    void OnInitialize() override;

private:
    engine::Ref<widgets::RewardedManagerSettings> _featureConfig;
    std::shared_ptr<widgets::RewardedManager> _manager;

    REFLECT(RewardedInitializer, (core::VInitializeBase))
};

/// Gives that flow's buttons the game's click.
class RewardedSoundsManager : public core::VInitializeBase {
public:
    RewardedSoundsManager();

protected:
    void OnInitialize() override;

private:
    REFLECT(RewardedSoundsManager, (core::VInitializeBase))
};

}  // namespace quillora::shell
