#pragma once

#include <string_view>

#include "screens/menus/MenuModules.h"
#include "shell/utils/BoolWrapper.h"

namespace quillora::game {
class DudurazarAnalytics;
}

namespace quillora::menus {

namespace SettingsAnalytics {
/// Reports a press on an entry of the settings or the profile window, if that entry has a name in analytics.
void SendSettingsElementAction(game::DudurazarAnalytics& analytics, std::string_view screenId,
                               MeWindowElementType element);
}  // namespace SettingsAnalytics

/// For a button that leaves the game: it clicks now and acts a moment later, and until then the lock ignores more taps.
void LeaveTheGame(const shell::BoolWrapper& lock, std::function<void()> action);

}  // namespace quillora::menus
