/*
 * Ties the shared stages banner to this event type by its id, timer keys and controller; the
 * controller's instance must exist before Controller is called.
 */
#include "modules/events_preparation/ui/EventPreparationBanner.h"

#include "modules/events_preparation/Constants.h"
#include "modules/events_preparation/EventPreparationController.h"

namespace quillora::preparation {

EventPreparationBanner::EventPreparationBanner() : StagesBanner(Constants::Type.Id, Constants::Keys().TimerKeys()) {}

stages::StagesController& EventPreparationBanner::Controller() const {
    return *EventPreparationController::Instance();
}

}  // namespace quillora::preparation
