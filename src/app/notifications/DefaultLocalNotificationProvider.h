#pragma once

#include "core/di/Initialize.h"
#include "engine/assets/Asset.h"
#include "shell/notifications/NotificationData.h"

namespace quillora::app {

/// From when a reminder's time counts: since the game last came to the front, or since it was left.
enum class LocalNotificationTimeMode { AppStart, AppUnfocus };
ENUM_NAMES(LocalNotificationTimeMode, AppStart, AppUnfocus)

struct LocalNotificationContentConfig {
    std::string Id;

    std::string TitleKey() const { return Id + "_title"; }
    std::string BodyKey() const { return Id + "_body"; }

    REFLECT(LocalNotificationContentConfig, (), Id)
};

/// One reminder, whose texts take turns.
struct LocalNotificationConfig {
    LocalNotificationTimeMode TimeMode = LocalNotificationTimeMode::AppStart;
    int AfterDays = 0, AfterHours = 0;
    /// One that falls into the night is left out, instead of moving to the evening of its day.
    bool SkipIfSilentTime = false;
    std::vector<LocalNotificationContentConfig> ContentList;

    REFLECT(LocalNotificationConfig, (), TimeMode, AfterDays, AfterHours, SkipIfSilentTime, ContentList)
};

class NotificationsConfig : public engine::Settings {
public:
    std::vector<LocalNotificationConfig> LocalNotifications;

    REFLECT(NotificationsConfig, (engine::Settings), LocalNotifications)
};

/// The night's rest, in local time.
struct NotificationUtils {
    static bool IsSilentTime(core::DateTime time);
    static bool IsAvailable(const LocalNotificationConfig& config, core::DateTime time) {
        return !config.SkipIfSilentTime || !IsSilentTime(time);
    }
    static core::DateTime GetPrimeTimeForDate(core::DateTime time);
};

/// The game's own reminders to come back.
class DefaultLocalNotificationProvider : public core::VInitializeBase, public shell::ILocalNotificationProvider {
public:
    explicit DefaultLocalNotificationProvider(engine::Ref<NotificationsConfig> config);

    std::vector<shell::NotificationData> GetNotifications() override;
    void UpdateAppStartTime() override;

protected:
    void OnInitialize() override;

private:
    core::DateTime GetTimeToShowBasedOnConfig(const LocalNotificationConfig& config) const;

    engine::Ref<NotificationsConfig> _config;
    core::DateTime _startTime;

    REFLECT(DefaultLocalNotificationProvider, (core::VInitializeBase))
};

}  // namespace quillora::app
