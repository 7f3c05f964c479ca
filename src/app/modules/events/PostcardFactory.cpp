/*
 * Builds the controller of the postcard event in two steps: the initialization data is put
 * together and validated, and the controller is then made from that same data.
 */
#include "app/modules/events/PostcardFactory.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_postcard/PostcardController.h"

namespace quillora::app {

std::shared_ptr<events::IEventTypeController> PostcardFactory::Create(
    const events::EventsControllerInitializationManagers& game, storage::LocalStorage& localStorage) const {
    const postcard::PostcardControllerInitializationData data{.Settings = _settings,
                                                              .ConfigController = game.ConfigController,
                                                              .LocalStorage = &localStorage,
                                                              .IsEnabledByDefault = true};
    // Has to stay ahead of make_shared, so that the data is checked before a controller gets it.
    data.Validate();
    return std::make_shared<postcard::PostcardController>(data);
}

}  // namespace quillora::app
