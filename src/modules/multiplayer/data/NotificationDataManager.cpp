/*
 * Finds and removes waiting news by going through the list, which has no index by id.
 */
#include "modules/multiplayer/data/NotificationDataManager.h"

namespace quillora::multiplayer {

const NotificationData* NotificationDataManager::GetFirstNotification() const {
    return Notifications().empty() ? nullptr : &Notifications().front();
}

const NotificationData* NotificationDataManager::FindNotification(const std::string& id) const {
    const auto found = std::ranges::find(Notifications(), id, &NotificationData::Id);
    return found == Notifications().end() ? nullptr : &*found;
}

void NotificationDataManager::RemoveNotification(const std::string& id) {
    // Removes all entries with this id, and nothing when there is none; the order of the rest
    // stays.
    std::erase_if(Data().Notifications, [&](const auto& notification) { return notification.Id == id; });
}

}  // namespace quillora::multiplayer
