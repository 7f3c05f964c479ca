/*
 * Measures how long the app stays in the background and calls the given callback when that was
 * longer than the configured timeout. Init stores what is needed and subscribes to the app's state
 * changes; from then on OnAppStateChanged does the work, noting the time on leaving and comparing
 * it on return.
 */
#include "shell/services/SleepController.h"

#include "core/time/VTime.h"
#include "shell/config/ConfigController.h"

namespace quillora::shell {

void SleepController::Init(engine::Ref<platform::IConfigController> configController,
                           platform::INimboAppController& appController, std::function<void()> openMainScreen) {
    _configController = std::move(configController);
    _openMainScreen = std::move(openMainScreen);
    _enterInBackgroundTime.reset();
    _appState = appController.AppStateChanged().subscribe(this, &SleepController::OnAppStateChanged);
}

int SleepController::Timeout() const {
    return ConfigController::GetOverrideConfigValue(*_configController, ExtendedParams::MainMenuTimeout,
                                                    ExtendedParams::MainMenuTimeoutDefaultValue);
}

void SleepController::OnAppStateChanged(platform::NimboAppState state) {
    if (state == platform::NimboAppState::background) {
        // A repeated background report keeps the first time, so the whole absence counts.
        if (EnableForceQuit && !_enterInBackgroundTime) _enterInBackgroundTime = core::VTime::UtcNow();
        return;
    }
    // Forgotten in any case, or it would count as the start of the next absence.
    const auto left = std::exchange(_enterInBackgroundTime, std::nullopt);
    // The absence must be longer than the timeout: with 60 seconds, 60 stays and 61 leaves. The
    // flag is asked again here, as it may have been switched off meanwhile.
    if (!EnableForceQuit || !left || (core::VTime::UtcNow() - *left).TotalSeconds() <= Timeout()) return;
    const auto openMainScreen = _openMainScreen;  // this guard ends with its scene
    openMainScreen();
}

}  // namespace quillora::shell
