#pragma once

#include "app/modules/ModuleContext.h"
#include "modules/tournaments/TournamentsSettings.h"

namespace quillora::net {
class GameboxWebRequestProvider;
}

namespace quillora::app {

/// Builds the tournaments and joins them to the game.
class TournamentsContext : public ModuleContext {
public:
    TournamentsContext();
    ~TournamentsContext() override;

private:
    void OnContainerInitialize() override;

    engine::Ref<tournaments::TournamentsSettings> _androidTournamentsSettings, _iosTournamentsSettings;
    std::unique_ptr<net::GameboxWebRequestProvider> _requests;

    REFLECT(TournamentsContext, (ModuleContext), _androidTournamentsSettings, _iosTournamentsSettings)
};

}  // namespace quillora::app
