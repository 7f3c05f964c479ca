#pragma once

#include "app/modules/ModuleContext.h"
#include "modules/tournaments/TournamentsSettings.h"

namespace quillora::app {

/// Builds the tournaments and joins them to the game.
class TournamentsContext : public ModuleContext {
public:
    TournamentsContext();

private:
    void OnContainerInitialize() override;

    engine::Ref<tournaments::TournamentsSettings> _androidTournamentsSettings, _iosTournamentsSettings;

    REFLECT(TournamentsContext, (ModuleContext), _androidTournamentsSettings, _iosTournamentsSettings)
};

}  // namespace quillora::app
