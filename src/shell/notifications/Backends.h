#pragma once

#include "shell/notifications/NotificationData.h"

namespace quillora::shell {

/// Hands notifications to the platform.
class ILocalNotificationScheduler {
public:
    virtual ~ILocalNotificationScheduler() = default;
    /// Answers the id by which it can be cancelled.
    virtual std::uint32_t ScheduleNotification(const NotificationData& data) = 0;
    virtual void CancelNotification(int id) = 0;
    virtual void CancelAll() = 0;
};

class LocalNotificationSchedulerAndroid : public ILocalNotificationScheduler {
public:
    /// Registers the one channel on which all are sent.
    LocalNotificationSchedulerAndroid(std::string channelId, const std::string& name, const std::string& description);

    std::uint32_t ScheduleNotification(const NotificationData& data) override;
    void CancelNotification(int id) override;
    void CancelAll() override;

private:
    std::string _channelId;
};

/// For platforms without notifications.
class LocalNotificationSchedulerMock : public ILocalNotificationScheduler {
public:
    std::uint32_t ScheduleNotification(const NotificationData& data) override { return data.Id; }
    void CancelNotification(int) override {}
    void CancelAll() override {}
};

}  // namespace quillora::shell
