/*
 * Builds the whole batch of reminders from the current time and passes it to the adapter in one
 * call.
 */
#include "modules/daily_challenge/reminders/DailyChallengeNotificationController.h"

#include "localization/packages/HashValue.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"

namespace quillora::daily {

void DailyChallengeNotificationController::OnNotificationRequest() {
    std::vector<NotificationData> reminders;
    for (int i = 0; i < Constants::NotificationsCount; ++i) {
        // Counting from i + 1 makes tomorrow the first day, and today gets no reminder.
        const core::DateTime time = GetNotificationTime(DailyChallengeTimeManager::Now().AddDays(i + 1));
        // The id depends on the title's key and the index, not on the date, so the same place in
        // the batch keeps its id. The icon follows the reminder's own month: asked on 30 June, the
        // first one already shows month 7.
        reminders.push_back({.Id = packages::HashValue::Hash(Constants::NotificationTitle + std::to_string(i)),
                             .Title = _localization->GetValueByKey(Constants::NotificationTitle),
                             .Body = _localization->GetValueByKey(Constants::NotificationBody),
                             .LargeIcon = Constants::NotificationLargeIconName + std::to_string(time.Month()),
                             .TimeToShow = time});
    }
    _notificationAdapter->AddNotifications(reminders);
}

core::DateTime DailyChallengeNotificationController::GetNotificationTime(core::DateTime time) {
    // The lower hour is included, the upper one is not.
    if (time.Hour() >= Constants::NotificationsMinHour && time.Hour() < Constants::NotificationsMaxHour) return time;
    // Either difference may be negative. If the preferred time were 19:30, 02:50 would gain 17
    // hours and lose 20 minutes.
    return time.AddHours(Constants::NotificationsPreferredHours - time.Hour())
        .AddMinutes(Constants::NotificationsPreferredMinutes - time.Minute());
}

}  // namespace quillora::daily
