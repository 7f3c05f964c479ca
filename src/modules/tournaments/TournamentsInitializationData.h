#pragma once

#include "modules/tournaments/GameContracts.h"
#include "modules/tournaments/data/Files.h"
#include "ui/widgets/WidgetSelectionHelper.h"

namespace quillora::awards {
class AwardsManager;
}
namespace quillora::data_management {
class IDataProvider;
}
namespace quillora::net {
class IWebRequestProvider;
}
namespace quillora::platform {
class IConfigController;
class INimboAbController;
class INimboAppController;
class NimboZendesk;
}  // namespace quillora::platform
namespace quillora::qgas {
class ResourcesProvider;
}

namespace quillora::tournaments {

struct TournamentsEventProgress;
using GetLegacyProgress = std::function<std::optional<TournamentsEventProgress>(const std::string& uuid)>;

/// What the game gives the module. It all stays the game's.
struct TournamentsInitializationData {
    engine::Ref<ITournamentsAppStateSender> AppStateSender;
    engine::Ref<ITournamentsUiAdapter> UiAdapter;
    engine::Ref<platform::INimboAbController> AbController;
    engine::Ref<ITournamentsSoundsAdapter> SoundsAdapter;
    engine::Ref<data_management::IDataProvider> DataProvider;  ///< with what older versions have left there
    engine::Ref<storage::LocalStorage> LocalStorage;
    engine::Ref<net::IWebRequestProvider> RequestsProvider;
    engine::Ref<qgas::ResourcesProvider> ResourcesProvider;
    engine::Ref<awards::AwardsManager> AwardsManager;
    engine::Ref<platform::INimboAppController> AppController;
    engine::Ref<platform::IConfigController> ConfigController;
    engine::Ref<platform::NimboZendesk> Zendesk;
    // These may be absent.
    engine::Ref<IPlayerAvatarController> PlayerAvatarController;
    GetLegacyProgress LegacyProgressGetter;
    std::optional<widgets::NimboWidgetSetup> WidgetSetup;

    bool EnabledAutorotation = false;  ///< the module may keep the screen from turning
    bool IsNeedRoundBanner = false;
    std::string BannerType;  ///< of the banner that a tournament's content must have; empty for its usual one

    /// Throws with the first thing that is missing.
    void Validate() const;
};

}  // namespace quillora::tournaments
