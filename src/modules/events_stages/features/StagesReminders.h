#pragma once

#include "modules/events_core/toolkit/EventNotificationPlanner.h"
#include "modules/events_core/types/Features.h"

namespace quillora::events {
class SubControllerLocalization;
}

namespace quillora::stages {

class SubControllerProcessor;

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
    StagesReminders(const SubControllerProcessor& processor, const events::SubControllerLocalization& texts,
                    StagesReminderKinds kinds)
        : _processor(processor), _texts(texts), _kinds(std::move(kinds)) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    const SubControllerProcessor& _processor;
    const events::SubControllerLocalization& _texts;
    const StagesReminderKinds _kinds;
};

}  // namespace quillora::stages
