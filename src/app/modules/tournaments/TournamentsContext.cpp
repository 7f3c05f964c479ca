/*
 * Builds the tournaments wrapper when its services are ready, initializes it and binds it. The
 * data it passes joins the wrapper's own adapters with services from the container. Initialization
 * comes before the bindings, so whoever gets the wrapper finds its data set, though the
 * tournaments themselves may not have started yet.
 */
#include "app/modules/tournaments/TournamentsContext.h"

#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/tournaments/TournamentsWrapper.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "net/resources/ResourcesProvider.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/NimboAbController.h"
#include "shell/services/SoundManager.h"
#include "shell/services/ZendeskWrapper.h"

namespace quillora::app {

using namespace platform;
using data_management::IDataProvider;

namespace {

// Handed to the base class as this module's delay, in frames.
constexpr int InitializationDelayInFrames = 4;

/// The progress after every game but those of live events, which have widgets of their own.
widgets::NimboWidgetSetup GetWidgetSetup() {
    // Mode 2 is the one left out between 0 and 6. The promo list is given, but empty.
    return {.GameModeForProgressWidget = {{0, 1, 3, 4, 5, 6}},
            .GameModeForPromoWidget = std::vector<int>(),
            .WidgetProviderMode = widgets::WidgetProviderMode::CheckGameMode};
}

}  // namespace

TournamentsContext::TournamentsContext() : ModuleContext(InitializationDelayInFrames) {
    // Each type fetched with `Get` below has to be listed here, so that it is there when the
    // container initializes.
    DependOn<AwardsWrapper, IConfigController, storage::LocalStorage, INimboAbController, shell::SoundManager,
             INimboAppController, shell::ZendeskWrapper, IDataProvider, game::GameController, game::SaveDataManager,
             qgas::ResourcesProvider>();
}

void TournamentsContext::OnContainerInitialize() {
    // Made before the data, because the adapters and the requests provider in it come from the
    // wrapper itself.
    const auto wrapper =
        std::make_shared<TournamentsWrapper>(Get<game::GameController>(), Get<game::SaveDataManager>());
    wrapper->Initialize({.AppStateSender = &wrapper->AppStateSender(),
                         .UiAdapter = &wrapper->UiAdapter(),
                         .AbController = Get<INimboAbController>(),
                         .SoundsAdapter = &wrapper->SoundsAdapter(),
                         .DataProvider = Get<IDataProvider>(),
                         .LocalStorage = Get<storage::LocalStorage>(),
                         .RequestsProvider = &wrapper->RequestsProvider(),
                         .ResourcesProvider = Get<qgas::ResourcesProvider>(),
                         .AwardsManager = &Get<AwardsWrapper>()->AwardsManager(),
                         .AppController = Get<INimboAppController>(),
                         .ConfigController = Get<IConfigController>(),
                         .Zendesk = &static_cast<NimboZendesk&>(*Get<shell::ZendeskWrapper>()),
                         .WidgetSetup = GetWidgetSetup()},
                        _androidTournamentsSettings);
    // The four bindings lead to one object, so the game, the banners and the popups see the same
    // tournament state. The last one binds the wrapper under its own class.
    Container().Bind<game::IGameTournaments>(wrapper);
    Container().Bind<ITournamentsBanners>(wrapper);
    Container().Bind<ITournamentsPopups>(wrapper);
    Container().Bind(wrapper);
}

}  // namespace quillora::app
