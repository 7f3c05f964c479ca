/*
 * Gathers the notifications of all providers when the game loses the focus, thins them out and
 * hands the rest to a platform backend. The backend is created only once the player has granted
 * permission, and its existence is what counts as enabled. The same grant subscribes to focus
 * changes, each of which first cancels what was scheduled, so that schedules don't pile up.
 */
#include "shell/notifications/LocalNotificationScheduler.h"

#include "core/di/ProjectContext.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "game_data/profile/NotificationsProfileManager.h"
#include "shell/notifications/RemoteNotificationsWrapper.h"

namespace quillora::shell {

using core::ProjectContext;

namespace {

constexpr auto MinimumInterval = core::TimeSpan::FromMinutes(10);
constexpr char ProductName[] = "Quillora";

// Brings local and universal times to one scale, so that they can be compared with each other.
core::DateTime Moment(const NotificationData& notification) {
    return notification.TimeToShow.ToUniversalTime();
}

/// Leaves those that are still to come, the earliest first, and of two that are too close the more important or
/// earlier.
void Thin(std::vector<NotificationData>& list) {
    // The present is read once, so all are judged by the same instant; one that is due exactly now
    // goes too.
    std::erase_if(list, [now = core::VTime::UtcNow()](const auto& each) { return Moment(each) <= now; });
    std::ranges::stable_sort(list, {}, Moment);
    // Behind i all are already ten minutes apart, and dropping either of a close pair keeps it so.
    // With minutes 0, 6 and 20 and priorities 0, 1 and 0, the last two stay, as they are 14 apart,
    // and then 0 gives way to the more important 6. A list of one or none skips the loop.
    for (auto i = std::ssize(list) - 2; i >= 0; --i) {
        const auto earlier = list.begin() + i, later = earlier + 1;
        if (Moment(*later) - Moment(*earlier) < MinimumInterval)
            list.erase(later->Priority > earlier->Priority ? earlier : later);
    }
}

}  // namespace

LocalNotificationScheduler::LocalNotificationScheduler() {
    DependOn<game::NotificationsProfileManager, RemoteNotificationsWrapper, platform::INimboUtils>();
}

bool LocalNotificationScheduler::Remove(const engine::Ref<ILocalNotificationProvider>& provider) {
    const auto found = std::find(_providers.begin(), _providers.end(), provider);
    if (found == _providers.end()) return false;
    _providers.erase(found);
    return true;
}

void LocalNotificationScheduler::RequestPermissions() {
    const auto utils = ProjectContext::GetInstance<platform::INimboUtils>();
    // Ends the wait of an earlier request, so that one answer isn't handled twice.
    _permission.end();
    _permission = utils->RequestForNotificationsResult().subscribe(this, [this](bool granted) {
        _permission.end();
        // The answer may come on the plug-in's thread.
        engine::app().post([self = engine::Ref(this), granted] {
            if (self) self->OnPermissionAnswered(granted);
        });
    });
    // Asked only after subscribing, or an answer that comes at once would be missed.
    utils->RequestPermissionForNotifications();
}

void LocalNotificationScheduler::OnPermissionAnswered(bool granted) {
    // A repeated grant stops here, or it would replace the backend and subscribe to the focus a
    // second time.
    if (!granted || IsEnabled()) return;
    _implementation = CreateImplementation();
    // What the run before has left would come while the player is here.
    CancelNotifications();
    engine::app().onFocusChanged.subscribe(this, &LocalNotificationScheduler::OnGameboxFocusChanged);
}

std::unique_ptr<ILocalNotificationScheduler> LocalNotificationScheduler::CreateImplementation() {
    return std::make_unique<LocalNotificationSchedulerAndroid>(engine::app().settings().identifier, ProductName,
                                                               ProductName);
}

void LocalNotificationScheduler::OnGameboxFocusChanged(bool hasFocus) {
    if (hasFocus)
        for (const auto& provider : _providers)
            if (provider) provider->UpdateAppStartTime();
    CancelNotifications();
    if (!hasFocus) ScheduleNotifications();
}

void LocalNotificationScheduler::ScheduleNotifications() {
    if (!IsEnabled()) return;
    std::vector<NotificationData> notifications;
    for (const auto& provider : _providers)
        if (provider) std::ranges::move(provider->GetNotifications(), std::back_inserter(notifications));
    // Done on the merged list, so that the interval also holds between notifications of different
    // providers.
    Thin(notifications);
    const auto profile = ProjectContext::GetInstance<game::NotificationsProfileManager>();
    for (NotificationData& notification : notifications) {
        notification.Id = _implementation->ScheduleNotification(notification);
        // Only a reminder that survived the thinning moves its group on; the text of a dropped one
        // stays due.
        if (notification.GroupId) profile->IncrementCurrentNotificationIndexInGroup(*notification.GroupId);
    }
}

void LocalNotificationScheduler::CancelNotifications() {
    if (IsEnabled()) _implementation->CancelAll();
}

}  // namespace quillora::shell
