/*
 * Looks up an event type's settings through the player's current locale. Nothing is cached, so a
 * change of locale shows at the next call.
 */
#include "app/modules/events/EventsGameServices.h"

#include "game_data/profile/UserProfileManager.h"
#include "shell/locales/LocaleProvider.h"

namespace quillora::app {

const shell::EventLocaleSettings* EventsGameServices::LocaleSettingsOf(std::uint32_t eventType) const {
    return Locales->GetSettings(Profile->Locale()).EventsCoreSettings.FindEventSettings(eventType);
}

}  // namespace quillora::app
