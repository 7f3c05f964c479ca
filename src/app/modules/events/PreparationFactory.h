/*
 * Lets the preparation event be created through the common EventTypeFactory interface, with a new
 * controller for each call of Create.
 */
#pragma once

#include "app/modules/events/EventTypeFactory.h"
#include "modules/events_preparation/EventPreparationController.h"

namespace quillora::app {

class PreparationFactory : public EventTypeFactory {
public:
    std::shared_ptr<events::IEventTypeController> Create(const events::EventsControllerInitializationManagers& game,
                                                         storage::LocalStorage& localStorage) const override;

private:
    // Used twice by Create: handed to the controller whole, and read for its analytics flag.
    engine::Ref<preparation::EventPreparationSettings> _settings;

    REFLECT(PreparationFactory, (EventTypeFactory), _settings)
};

}  // namespace quillora::app
