/*
 * Declares the handler that keeps the first month of the calendar in step with the player's locale
 * and with the date. It is built before the module exists, so it can do nothing until
 * OnDailyChallengeInitialized gives it the controller.
 */
#pragma once

#include "game_data/profile/UserProfileManager.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "platform/config/IConfigController.h"
#include "shell/locales/LocaleProvider.h"

namespace quillora::app {

/// Lets the calendar begin with the month in which the player's locale got its first puzzles.
class DailyChallengeLocaleChangeHandler : public engine::Tracked {
public:
    DailyChallengeLocaleChangeHandler(engine::Ref<platform::IConfigController> config,
                                      engine::Ref<shell::LocaleProvider> localeProvider,
                                      engine::Ref<game::UserProfileManager> userProfileManager)
        : _config(std::move(config)),
          _localeProvider(std::move(localeProvider)),
          _userProfileManager(std::move(userProfileManager)) {}

    void OnDailyChallengeInitialized(daily::DailyChallengeController& controller);

private:
    // Serves as the handler of both events as well as the first call, and works everything out
    // afresh, so running it again does no harm.
    void UpdateFirstMonthDate();
    core::DateTime GetStartDate() const;

    engine::Ref<platform::IConfigController> _config;
    engine::Ref<shell::LocaleProvider> _localeProvider;
    engine::Ref<game::UserProfileManager> _userProfileManager;
    // Empty until the module is ready; both private methods use it unchecked.
    engine::Ref<daily::DailyChallengeController> _dailyChallengeController;
};

}  // namespace quillora::app
