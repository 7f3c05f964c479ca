/*
 * Turns the configured reminders into dated, translated notifications for the scheduler.
 * Initialization registers the provider and notes the start time. After that each request builds a
 * new list from the config, the profile's counters and the clock. A reminder's position in the
 * config ties it to its group and its counter.
 */
#include "app/notifications/DefaultLocalNotificationProvider.h"

#include "core/di/ProjectContext.h"
#include "core/time/VTime.h"
#include "game_data/profile/NotificationsProfileManager.h"
#include "localization/ILocalizationController.h"
#include "shell/Constants.h"
#include "shell/notifications/LocalNotificationScheduler.h"

namespace quillora::app {

using core::DateTime;
using core::ProjectContext;
using shell::NotificationConstants;

// Silent is what lies outside the two hours, and minutes don't count. With a start of 9 and an end
// of 21, say, 8:59 and 21:00 are silent, but 9:00 and 20:59 aren't.
bool NotificationUtils::IsSilentTime(DateTime time) {
    return time.Hour() < NotificationConstants::SilentTimeStart || time.Hour() >= NotificationConstants::SilentTimeEnd;
}

// The calendar day stays the same, so the result can be earlier or later than `time`.
DateTime NotificationUtils::GetPrimeTimeForDate(DateTime time) {
    return time.Date()
        .AddHours(NotificationConstants::PrimeTimeHours)
        .AddMinutes(NotificationConstants::PrimeTimeMinutes);
}

DefaultLocalNotificationProvider::DefaultLocalNotificationProvider(engine::Ref<NotificationsConfig> config)
    : _config(std::move(config)) {
    DependOn<localization::ILocalizationController, game::NotificationsProfileManager,
             shell::LocalNotificationScheduler>();
}

void DefaultLocalNotificationProvider::OnInitialize() {
    ProjectContext::GetInstance<shell::LocalNotificationScheduler>()->Add(this);
    UpdateAppStartTime();
    SetInitialized();
}

void DefaultLocalNotificationProvider::UpdateAppStartTime() {
    _startTime = core::VTime::Now();
}

std::vector<shell::NotificationData> DefaultLocalNotificationProvider::GetNotifications() {
    const auto texts = ProjectContext::GetInstance<localization::ILocalizationController>();
    const auto profile = ProjectContext::GetInstance<game::NotificationsProfileManager>();
    std::vector<shell::NotificationData> notifications;
    for (std::size_t index = 0; index < _config->LocalNotifications.size(); ++index) {
        const LocalNotificationConfig& config = _config->LocalNotifications[index];
        const DateTime time = GetTimeToShowBasedOnConfig(config);
        // An empty list has to be dropped here, because the remainder below would divide by zero.
        if (config.ContentList.empty() || !NotificationUtils::IsAvailable(config, time)) continue;

        // Moving a reminder within the config gives it another group, and with it another counter.
        const auto group = static_cast<std::uint8_t>(index);
        // The counter may run past the list: with three texts, 7 gives 7 % 3 = 1, the second text.
        const auto& content =
            config.ContentList[profile->GetCurrentNotificationIndexByGroup(group) % config.ContentList.size()];
        shell::NotificationData& notification = notifications.emplace_back();
        notification.Title = texts->GetValueByKey(content.TitleKey());
        notification.Body = texts->GetValueByKey(content.BodyKey());
        notification.TimeToShow =
            NotificationUtils::IsSilentTime(time) ? NotificationUtils::GetPrimeTimeForDate(time) : time;
        notification.GroupId = group;
    }
    return notifications;
}

DateTime DefaultLocalNotificationProvider::GetTimeToShowBasedOnConfig(const LocalNotificationConfig& config) const {
    // From the app's start, repeated requests give the same moment. Otherwise the time counts from
    // the request itself and moves on with each one.
    const DateTime base = config.TimeMode == LocalNotificationTimeMode::AppStart ? _startTime : core::VTime::Now();
    return base.AddDays(config.AfterDays).AddHours(config.AfterHours);
}

}  // namespace quillora::app
