#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::postcard {

class PostcardController;

/// The reminders of the running events: on their first and second day, and five days, three days and one day before
/// their end.
class PostcardFeatureNotifications : public events::IEventTypeFeatureNotifications {
public:
    explicit PostcardFeatureNotifications(PostcardController& controller) : _controller(controller) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    PostcardController& _controller;
};

}  // namespace quillora::postcard
