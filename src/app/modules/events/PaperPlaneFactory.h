/*
 * Lets the paper plane tournament be created through the common EventTypeFactory interface, with a
 * new controller for each call of Create.
 */
#pragma once

#include "app/modules/events/EventTypeFactory.h"
#include "modules/events_paper_plane/PaperPlaneTournamentSettings.h"

namespace quillora::app {

class PaperPlaneFactory : public EventTypeFactory {
public:
    std::shared_ptr<events::IEventTypeController> Create(const events::EventsControllerInitializationManagers& game,
                                                         storage::LocalStorage& localStorage) const override;

private:
    // Shared by the controllers that Create makes; the factory itself doesn't change it.
    engine::Ref<paper_plane::PaperPlaneTournamentSettingsScriptable> _settings;

    REFLECT(PaperPlaneFactory, (EventTypeFactory), _settings)
};

}  // namespace quillora::app
