/*
 * Changes the menu flag and the badges, saving only when something has really changed. Listeners
 * hear of the badges as a whole, not of each room.
 */
#include "modules/multiplayer/data/ProfileDataManager.h"

namespace quillora::multiplayer {

void ProfileDataManager::SetMainMenuButtonDisplayed(bool isDisplayed) {
    if (IsMainMenuButtonDisplayed() == isDisplayed) return;
    Data().IsMainMenuButtonDisplayed = isDisplayed;
    SaveData();
}

bool ProfileDataManager::AddNotificationBadge(const std::string& id) {
    constexpr std::uint8_t Unseen = 255;
    auto& badges = Data().NotificationBadges;
    if (!badges.add(id, Unseen)) return false;
    // Size 1 after adding means the set was empty before; a second room's badge is saved without
    // an event.
    if (badges.size() == 1) NotificationBadgeChangeEvent.raise(true);
    SaveData();
    return true;
}

bool ProfileDataManager::RemoveNotificationBadge(const std::string& id) {
    if (!Data().NotificationBadges.erase(id)) return false;
    // Of two badges, only removing the last raises false.
    if (!NotificationBadge()) NotificationBadgeChangeEvent.raise(false);
    SaveData();
    return true;
}

void ProfileDataManager::RemoveAllNotificationBadges() {
    if (!NotificationBadge()) return;
    Data().NotificationBadges.clear();
    NotificationBadgeChangeEvent.raise(false);
    SaveData();
}

}  // namespace quillora::multiplayer
