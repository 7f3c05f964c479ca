/*
 * Builds the controller of the preparation event from the factory's settings and a description of
 * the game's side.
 */
#include "app/modules/events/PreparationFactory.h"

#include "game/model/GameTypes.h"
#include "modules/events_core/EventsController.h"

namespace quillora::app {

std::shared_ptr<events::IEventTypeController> PreparationFactory::Create(
    const events::EventsControllerInitializationManagers& game, storage::LocalStorage& localStorage) const {
    // The settings are dereferenced here for the analytics flag, so they must be set before Create
    // is called. Default is the one counted mode, cast because the list takes plain numbers.
    return std::make_shared<preparation::EventPreparationController>(
        _settings, stages::StagesGame{.ConfigController = game.ConfigController,
                                      .LocalStorage = &localStorage,
                                      .CountedGameModes = {static_cast<int>(game::GameMode::Default)},
                                      .ReportsAnyLevels = _settings->AdditionalAnalyticsForAnyLevelsMode});
}

}  // namespace quillora::app
