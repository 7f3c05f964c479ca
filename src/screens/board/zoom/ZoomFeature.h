#pragma once

#include "shell/config/ConfigController.h"

namespace quillora::board {

/// The remote switch that lets players zoom the grid. Without it they enlarge single clues.
class ZoomFeature {
public:
    explicit ZoomFeature(platform::IConfigController& configController) : _configController(&configController) {}

    bool IsEnabled() const {
        return shell::ConfigController::GetOverrideConfigValue(*_configController, shell::ExtendedParams::ZoomEnabled,
                                                               false);
    }

private:
    engine::Ref<platform::IConfigController> _configController;
};

}  // namespace quillora::board
