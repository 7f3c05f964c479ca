#pragma once

#include <functional>
#include <optional>

#include "platform/app/INimboAppController.h"
#include "platform/config/IConfigController.h"

namespace quillora::shell {

/// Greets a player who has been away from a game for long with the main menu. Bound while the game's scene is shown.
class SleepController : public engine::Tracked {
public:
    void Init(engine::Ref<platform::IConfigController> configController, platform::INimboAppController& appController,
              std::function<void()> openMainScreen);
    void Dispose() { _appState.end(); }

    /// Seconds in the background after which the game is left.
    int Timeout() const;

    /// Set by the windows from which the game may be left.
    bool EnableForceQuit = false;

private:
    void OnAppStateChanged(platform::NimboAppState state);

    engine::Ref<platform::IConfigController> _configController;
    std::function<void()> _openMainScreen;
    engine::Subscription _appState;
    std::optional<core::DateTime> _enterInBackgroundTime;  // none in the foreground

    REFLECT(SleepController, (engine::Tracked))
};

}  // namespace quillora::shell
