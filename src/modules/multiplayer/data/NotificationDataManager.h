#pragma once

#include "modules/multiplayer/data/MultiplayerDataManager.h"
#include "modules/multiplayer/data/SavedRecords.h"

namespace quillora::multiplayer {

/// The news that wait to be shown, the oldest first, and one for each room at most. Only `SaveData` saves.
class NotificationDataManager : public MultiplayerDataManager<NotificationDataContainer> {
public:
    const std::vector<NotificationData>& Notifications() const { return Data().Notifications; }
    // None when there is no such entry. It may move with the next change.
    const NotificationData* GetFirstNotification() const;
    const NotificationData* FindNotification(const std::string& id) const;

    void AddNotification(NotificationData notification) { Data().Notifications.push_back(std::move(notification)); }
    void RemoveNotification(const std::string& id);
    void RemoveAllNotifications() { Data().Notifications.clear(); }

private:
    REFLECT(NotificationDataManager, (core::VInitializeBase))
};

}  // namespace quillora::multiplayer
