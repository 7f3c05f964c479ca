#pragma once

#include <functional>

#include "app/features/ModuleInterfaces.h"
#include "core/log/Tag.h"
#include "shell/notifications/LocalNotificationScheduler.h"

namespace quillora::app {

/// The reminders of the daily challenge, which owns this provider.
class DailyChallengeNotificationProvider : public engine::Tracked, public shell::ILocalNotificationProvider {
public:
    /// The module answers `notificationsRequest` with `AddNotifications`, within the call.
    void Initialize(shell::LocalNotificationScheduler& scheduler, engine::Ref<IDailyChallenge> wrapper,
                    std::function<void()> notificationsRequest);
    void AddNotifications(std::vector<shell::NotificationData> notifications);

    std::vector<shell::NotificationData> GetNotifications() override;
    void UpdateAppStartTime() override {}

private:
    engine::Ref<IDailyChallenge> _wrapper;
    std::function<void()> _notificationsRequest;
    std::vector<shell::NotificationData> _notifications;
};

/// The notifications of the live events; none while these are absent, off or hidden.
class EventsCoreNotificationProvider : public core::VInitializeBase, public shell::ILocalNotificationProvider {
public:
    static inline const log::Tag Tag{"[EventsCoreNotificationProvider]"};

    EventsCoreNotificationProvider() { DependOn<shell::LocalNotificationScheduler>(); }

    static int GetPriority(std::uint32_t eventType);
    std::vector<shell::NotificationData> GetNotifications() override;
    void UpdateAppStartTime() override {}

protected:
    void OnInitialize() override;

private:
    REFLECT(EventsCoreNotificationProvider, (core::VInitializeBase))
};

}  // namespace quillora::app
