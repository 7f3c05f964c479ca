#pragma once

#include "engine/base/Ref.h"

namespace quillora::game {
class GameController;
class SaveDataManager;
class UserProfileManager;
}  // namespace quillora::game

namespace quillora::platform {
class IConfigController;
}

namespace quillora::shell {
class LocaleProvider;
struct EventLocaleSettings;
}  // namespace quillora::shell

namespace quillora::app {

/// What the game's side of the live events works with.
struct EventsGameServices {
    engine::Ref<platform::IConfigController> Config;
    engine::Ref<game::GameController> Games;
    engine::Ref<game::SaveDataManager> Saves;
    engine::Ref<game::UserProfileManager> Profile;
    engine::Ref<shell::LocaleProvider> Locales;

    /// What the player's locale says of an event type; none when it doesn't have that type.
    const shell::EventLocaleSettings* LocaleSettingsOf(std::uint32_t eventType) const;
};

}  // namespace quillora::app
