/*
 * Lets the postcard event be created through the common EventTypeFactory interface, with a new
 * controller for each call of Create.
 */
#pragma once

#include "app/modules/events/EventTypeFactory.h"
#include "modules/events_postcard/PostcardSettings.h"

namespace quillora::app {

class PostcardFactory : public EventTypeFactory {
public:
    std::shared_ptr<events::IEventTypeController> Create(const events::EventsControllerInitializationManagers& game,
                                                         storage::LocalStorage& localStorage) const override;

private:
    // Goes into the data that Create validates before it makes the controller.
    engine::Ref<postcard::PostcardSettingsScriptable> _settings;

    REFLECT(PostcardFactory, (EventTypeFactory), _settings)
};

}  // namespace quillora::app
