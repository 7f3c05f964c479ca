// Local notifications. None is ever shown; those that wait are remembered as "notifications".
#include "platform/standin/Plugin.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

// An empty list until something is sent.
engine::Value Waiting() {
    return Remembered("notifications", engine::Value::array());
}

// Ids rise from 1 and are not reset by CancelAll, so an old id can't cancel a newer notification.
int Send(engine::Value notification) {
    const int id = Remembered("last_notification", 0) + 1;
    Remember("last_notification", id);
    // Replaces an id that the game may have put in, so the stored one matches the answer.
    notification.set("id", id);
    engine::Value waiting = Waiting();
    waiting.add(std::move(notification));
    Remember("notifications", std::move(waiting));
    return id;
}

// Writes back all but the one with this id, in their order; an unknown id changes nothing.
void Cancel(int id) {
    const engine::Value waiting = Waiting();
    auto others = engine::Value::array();
    for (const engine::Value& notification : waiting.items())
        if (notification.at("id").asInteger() != id) others.add(notification);
    Remember("notifications", std::move(others));
}

// Each handler reads and writes the remembered list itself, so waiting notifications outlast the
// run.
const Plugin center = Plugin("com.quillora.notifications.NotificationCenter")
                          .On("RegisterChannel", [](const engine::Value&) {})
                          .On("Send", Send)
                          .On("Cancel", Cancel)
                          .On("CancelAll", [] { Remember("notifications", engine::Value::array()); });

}  // namespace

}  // namespace quillora::platform::standin
