#pragma once

#include <map>
#include <memory>

#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::app {

class ISceneSettingsProvider {
public:
    virtual ~ISceneSettingsProvider() = default;
    /// A catalog of windows, or none.
    virtual ui::UiSceneSettingsBase* Provide() = 0;
};

/// Lets a feature add its windows to a scene each time that is loaded.
class ConfigurableSceneSettingsController : public engine::Tracked {
public:
    /// The first provider of a scene stays.
    void RegisterSceneSettingsProvider(shell::ProjectScenes scene, std::shared_ptr<ISceneSettingsProvider> provider) {
        _providers.emplace(scene, std::move(provider));
    }
    void AddSceneSettings(shell::ProjectScenes scene, ui::IWindowsManager& windowsManager) const {
        const auto provider = _providers.find(scene);
        if (provider == _providers.end()) return;
        if (auto* settings = provider->second->Provide()) windowsManager.AddUiSceneSettings(*settings);
    }

private:
    std::map<shell::ProjectScenes, std::shared_ptr<ISceneSettingsProvider>> _providers;

    REFLECT(ConfigurableSceneSettingsController, (engine::Tracked))
};

}  // namespace quillora::app
