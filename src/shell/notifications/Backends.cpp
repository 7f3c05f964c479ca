/*
 * Packs the channel and each notification into values and passes them to the platform's
 * notification center by static calls over the native bridge. The constructor registers the
 * channel, and every later notification names it by the id kept here. Nothing that was sent is
 * remembered on this side, so a caller who wants to cancel a single one must keep the id.
 */
#include "shell/notifications/Backends.h"

#include "core/native/NativeBridge.h"
#include "shell/Constants.h"

namespace quillora::shell {

using core::NativeBridge;
using engine::Value;

namespace {

constexpr char Center[] = "com.quillora.notifications.NotificationCenter";
constexpr int DefaultImportance = 3, PrivateOnLockScreen = 0;

}  // namespace

LocalNotificationSchedulerAndroid::LocalNotificationSchedulerAndroid(std::string channelId, const std::string& name,
                                                                     const std::string& description)
    : _channelId(std::move(channelId)) {
    const Value channel = Value::object({{"id", _channelId},
                                         {"name", name},
                                         {"description", description},
                                         {"importance", DefaultImportance},
                                         {"can_show_badge", true},
                                         {"can_bypass_do_not_disturb", false},
                                         {"lights", false},
                                         {"vibration", false},
                                         {"lock_screen_visibility", PrivateOnLockScreen}});
    // Since Android 8 a notification on an unregistered channel isn't shown, so this has to come
    // before the first Send.
    NativeBridge::CallStatic(Center, "RegisterChannel", {channel});
}

std::uint32_t LocalNotificationSchedulerAndroid::ScheduleNotification(const NotificationData& data) {
    // The text of the fire time ends in Z, so the time must be universal: 20:00 local time at two
    // hours ahead goes out as 18:00:00Z.
    const Value notification =
        Value::object({{"channel", _channelId},
                       {"title", data.Title},
                       {"text", data.Body},
                       {"small_icon", NotificationConstants::SmallIcon},
                       {"large_icon", data.LargeIcon},
                       {"fire_time", data.TimeToShow.ToUniversalTime().Format("yyyy-MM-ddTHH:mm:ssZ")},
                       {"number", 1}});
    // A negative id such as -5 becomes 4294967291 here and turns back into -5 when it is passed to
    // CancelNotification as an int.
    return static_cast<std::uint32_t>(NativeBridge::CallStatic(Center, "Send", {notification}).asInteger());
}

void LocalNotificationSchedulerAndroid::CancelNotification(int id) {
    NativeBridge::CallStatic(Center, "Cancel", {Value(id)});
}

void LocalNotificationSchedulerAndroid::CancelAll() {
    NativeBridge::CallStatic(Center, "CancelAll");
}

}  // namespace quillora::shell
