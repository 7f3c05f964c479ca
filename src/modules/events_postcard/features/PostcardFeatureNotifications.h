#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::postcard {

class SubControllerLocalization;
class SubControllerProcessor;

/// The reminders of the running events: on their first and second day, and five days, three days and one day before
/// their end.
class PostcardFeatureNotifications : public events::IEventTypeFeatureNotifications {
public:
    PostcardFeatureNotifications(const SubControllerProcessor& processor, const SubControllerLocalization& texts)
        : _processor(processor), _texts(texts) {}

    std::vector<events::EventNotificationData> GetNotifications() override;

private:
    const SubControllerProcessor& _processor;
    const SubControllerLocalization& _texts;
};

}  // namespace quillora::postcard
