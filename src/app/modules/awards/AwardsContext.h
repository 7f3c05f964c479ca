#pragma once

#include "app/modules/ModuleContext.h"
#include "modules/awards/AwardsManagerSettings.h"

namespace quillora::app {

/// Builds the awards and binds `AwardsWrapper`, for which the modules that hand out awards wait.
class AwardsContext : public ModuleContext {
public:
    AwardsContext();
    const engine::Ref<awards::AwardsManagerSettings>& GetAwardsManagerSettings() const {
        return _androidAwardsManagerSettings;
    }

private:
    void OnContainerInitialize() override;

    engine::Ref<awards::AwardsManagerSettings> _androidAwardsManagerSettings, _iosAwardsManagerSettings;

    REFLECT(AwardsContext, (ModuleContext), _androidAwardsManagerSettings, _iosAwardsManagerSettings)
};

}  // namespace quillora::app
