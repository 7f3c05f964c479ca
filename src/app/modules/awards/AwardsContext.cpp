/*
 * Declares the services that the awards need and, once they are ready, gathers them into one setup
 * for the awards manager. Two small adapters let the awards reach the game: one opens the
 * calendar, the other plays sounds. The wrapper receives the setup with a fresh manager, starts
 * that manager itself, and is then bound for other modules.
 */
#include "app/modules/awards/AwardsContext.h"

#include "app/features/ModuleInterfaces.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "core/data/DataProvider.h"
#include "game_data/profile/UserProfileManager.h"
#include "localization/LocalizationController.h"
#include "net/queue/VNetwork.h"
#include "net/resources/ResourcesProvider.h"
#include "platform/config/NimboAbController.h"
#include "screens/menus/TabBarManager.h"
#include "shell/services/SoundManager.h"

namespace quillora::app {

using namespace platform;
using core::ProjectContext;
using data_management::IDataProvider;
using localization::LocalizationControllerBase;

namespace {

class AwardsAdapterChallenges : public awards::IAwardsAdapterChallenges {
    bool OpenCalendar(int year, int month) override {
        // The daily challenge is not among the declared dependencies and may be absent, so each
        // call looks it up again and tests it.
        const auto dailyChallenge = ProjectContext::GetInstance<IDailyChallenge>();
        // The awards service names it, and may name none.
        const auto openMonth = core::DateTime::ParseExact(fmt::format("{:04}-{:02}", year, month), "yyyy-MM");
        // Year 2024 and month 3 arrive here as "2024-03". False means that no calendar was opened.
        if (!openMonth || !dailyChallenge || !dailyChallenge->IsFeatureShown()) return false;
        const menus::CalendarRequest request{
            .Placement = menus::ShowCalendarPlacement::awards, .OpenMonth = *openMonth, .ResetSelectedMonth = true};
        ProjectContext::GetInstance<menus::TabBarManager>()->OpenDc(nullptr, request);
        return true;
    }
};

class AwardsAdapterSounds : public awards::IAwardsAdapterSounds {
public:
    explicit AwardsAdapterSounds(engine::Ref<shell::SoundManager> sounds) : _sounds(std::move(sounds)) {}

private:
    void SoundRequest(awards::AwardsSoundPlacements placement) override {
        // Placements other than a click make no sound.
        if (placement == awards::AwardsSoundPlacements::click) _sounds->PlayButtonClick();
    }

    engine::Ref<shell::SoundManager> _sounds;
};

}  // namespace

AwardsContext::AwardsContext() {
    // The list must cover each type that the build passes to Get, because Get throws for an
    // undeclared one.
    DependOn<qgas::ResourcesProvider, game::UserProfileManager, LocalizationControllerBase, INimboAppController,
             shell::SoundManager, INimboAbController, IConfigController, net::VNetwork, IDataProvider,
             json::IJsonProvider>();
}

void AwardsContext::OnContainerInitialize() {
    awards::AwardsManagerSetup setup{
        .DataProvider = Get<IDataProvider>(),
        .JsonProvider = Get<json::IJsonProvider>(),
        .NimboAppController = Get<INimboAppController>(),
        .AwardsAdapterSounds = std::make_shared<AwardsAdapterSounds>(Get<shell::SoundManager>()),
        .AdapterChallenges = std::make_shared<AwardsAdapterChallenges>(),
        .Network = Get<net::VNetwork>(),
        .LocalizationController = Get<LocalizationControllerBase>(),
        .AbController = Get<INimboAbController>()};
    const auto wrapper = std::make_shared<AwardsWrapper>(std::move(setup), std::make_unique<awards::AwardsManager>(),
                                                         _androidAwardsManagerSettings, Get<INimboAbController>(),
                                                         Get<game::UserProfileManager>());
    // Initialize runs before Bind, so whoever receives the wrapper finds its start already made or
    // waiting for the test groups.
    wrapper->Initialize();
    Container().Bind(wrapper);
}

}  // namespace quillora::app
