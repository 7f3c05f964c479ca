/*
 * Creates the controller of the book story event from its settings, the shared config and local
 * storage, with games of the default mode as the ones that count.
 */
#include "app/modules/events/BookStoryFactory.h"

#include "game/model/GameTypes.h"
#include "modules/events_core/EventsController.h"

namespace quillora::app {

std::shared_ptr<events::IEventTypeController> BookStoryFactory::Create(
    const events::EventsControllerInitializationManagers& game, storage::LocalStorage& localStorage) const {
    return std::make_shared<book::EventsBookStoryController>(
        _settings, stages::StagesGame{.ConfigController = game.ConfigController,
                                      .LocalStorage = &localStorage,
                                      .CountedGameModes = {static_cast<int>(game::GameMode::Default)},
                                      .ReportsAnyLevels = _settings->AdditionalAnalyticsForAnyLevelsMode});
}

}  // namespace quillora::app
