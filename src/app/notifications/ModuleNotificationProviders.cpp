/*
 * Gives the scheduler the notifications of two features, each with priorities of its own. The
 * daily challenge is asked through a callback: its module fills a list by `AddNotifications`, and
 * a copy of that list is returned. The live events are read from their service at each request,
 * and nothing is kept in between.
 */
#include "app/notifications/ModuleNotificationProviders.h"

#include "core/di/ProjectContext.h"
#include "core/extensions/Dates.h"
#include "localization/packages/HashValue.h"

namespace quillora::app {

using core::ProjectContext;
using shell::NotificationData;

namespace {

constexpr int DailyChallengePriority = 3, EventPriority = 5, PostcardPriority = 8;
constexpr std::uint32_t PostcardEvent = 107;

}  // namespace

void DailyChallengeNotificationProvider::Initialize(shell::LocalNotificationScheduler& scheduler,
                                                    engine::Ref<IDailyChallenge> wrapper,
                                                    std::function<void()> notificationsRequest) {
    _wrapper = std::move(wrapper);
    _notificationsRequest = std::move(notificationsRequest);
    // Comes last, so that the scheduler can't meet a provider without its wrapper and its request.
    scheduler.Add(this);
}

void DailyChallengeNotificationProvider::AddNotifications(std::vector<NotificationData> notifications) {
    for (NotificationData& notification : notifications) {
        // Replaces whatever priority the module has set.
        notification.Priority = DailyChallengePriority;
        _notifications.push_back(std::move(notification));
    }
}

std::vector<NotificationData> DailyChallengeNotificationProvider::GetNotifications() {
    // Without this, each request would add to the answers of the one before. It also leaves the
    // list empty while the feature is hidden.
    _notifications.clear();
    if (_wrapper && _wrapper->IsFeatureShown()) _notificationsRequest();
    return _notifications;
}

void EventsCoreNotificationProvider::OnInitialize() {
    ProjectContext::GetInstance<shell::LocalNotificationScheduler>()->Add(this);
    SetInitialized();
}

int EventsCoreNotificationProvider::GetPriority(std::uint32_t eventType) {
    // Type 107 gets 8, and every other type gets 5.
    return eventType == PostcardEvent ? PostcardPriority : EventPriority;
}

std::vector<NotificationData> EventsCoreNotificationProvider::GetNotifications() {
    const auto events = ProjectContext::GetInstance<ILiveEvents>();
    if (!events || !events->IsEnabled() || !events->IsVisible()) return {};
    std::vector<NotificationData> notifications;
    for (const EventNotificationData& event : events->GetNotifications()) {
        NotificationData& notification = notifications.emplace_back();
        notification.Id = packages::HashValue::Hash(event.NotificationId);
        notification.Title = event.Title;
        notification.Body = event.Text;
        // Unix time counts from a moment in UTC, so the date is marked as such and not taken for
        // local time.
        notification.TimeToShow = extensions::FromUnixTimestamp(event.TimeUnixSec).As(core::DateTimeKind::Utc);
        notification.Priority = GetPriority(event.EventType);
    }
    return notifications;
}

}  // namespace quillora::app
