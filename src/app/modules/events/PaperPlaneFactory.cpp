/*
 * Builds the controller of the paper plane tournament from the factory's own settings, the
 * managers handed over at initialization and the caller's storage.
 */
#include "app/modules/events/PaperPlaneFactory.h"

#include "modules/events_core/EventsController.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"

namespace quillora::app {

std::shared_ptr<events::IEventTypeController> PaperPlaneFactory::Create(
    const events::EventsControllerInitializationManagers& game, storage::LocalStorage& localStorage) const {
    // The storage goes in by address, so the data refers to the caller's object and not to a copy.
    // The adapter for levels is passed here too, which the postcard and preparation factories
    // don't do.
    return std::make_shared<paper_plane::PaperPlaneTournamentController>(
        paper_plane::PaperPlaneTournamentControllerInitializationData{
            .Settings = _settings,
            .ConfigController = game.ConfigController,
            .AppController = game.AppController,
            .AbController = game.AbController,
            .LocalStorage = &localStorage,
            .EventsAdapterLevels = game.AdapterLevels,
            .Network = game.VNetwork,
            .CountedGameModes = {},  // any of them brings planes
            .IsEnabledByDefault = true});
}

}  // namespace quillora::app
