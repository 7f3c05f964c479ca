#pragma once

#include "modules/events_core/toolkit/EventNotificationPlanner.h"
#include "modules/events_core/types/Features.h"

namespace quillora::stages {

class StagesController;

/// A type's reminders. Of two that want one day, the one further up is sent.
struct StagesReminderKinds {
    events::EventReminder Start;    ///< on the first day, until the player has seen the event's screen
    events::EventReminder LastDay;  ///< on the last evening
    events::EventReminder SecondDay;
    events::EventReminder ThreeDaysLeft, FiveDaysLeft;
    core::TimeSpan Evening;  ///< the time of day of all but the first
};

/// The reminders of the events that are played and not yet won.
class StagesReminders : public events::IEventTypeFeatureNotifications {
public:
    explicit StagesReminders(StagesController& controller) : _controller(controller) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    StagesController& _controller;
};

}  // namespace quillora::stages
