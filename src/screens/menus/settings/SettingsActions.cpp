/*
 * Holds what the settings and profile entries share: the names for their analytics, and the
 * delayed way out of the game.
 */
#include "screens/menus/settings/SettingsActions.h"

#include "core/time/Updaters.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "ui/kit/Services.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::menus {

void SettingsAnalytics::SendSettingsElementAction(game::DudurazarAnalytics& analytics, std::string_view screenId,
                                                  MeWindowElementType element) {
    using enum MeWindowElementType;
    static constexpr std::pair<MeWindowElementType, std::string_view> Actions[] = {
        {Awards, "awards"},
        {Settings, "settings"},
        {Help, "help"},
        {AboutGame, "about"},
        {PrivacyRights, "privacy_rights"},
        {PrivacyPreferences, "privacy_preferences"},
        {NewMessage, "my_tickets"}};
    // An element missing from the table sends nothing, and as each stands there once, a press
    // sends at most one action.
    for (const auto& [known, action] : Actions)
        if (known == element) analytics.SendScreenAction(screenId, action);
}

void LeaveTheGame(const shell::BoolWrapper& lock, std::function<void()> action) {
    constexpr float Delay = 0.2f;
    // Runs on the shared coroutine manager and not on a window, so the action should hold by value
    // whatever it needs after the delay.
    kit::CoroutineUtils::TryDoDelayAction(core::CoroutineManager::Instance(), std::move(action), kit::PlayButtonClick,
                                          lock, Delay);
}

}  // namespace quillora::menus
