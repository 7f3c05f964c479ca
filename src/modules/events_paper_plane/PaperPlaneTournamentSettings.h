#pragma once

#include "engine/assets/Asset.h"
#include "localization/fonts/TmpFontFile.h"
#include "modules/events_core/GameContracts.h"

namespace quillora::net {
class VNetwork;
}

namespace quillora::platform {
class IConfigController;
class INimboAbController;
class INimboAppController;
}  // namespace quillora::platform

namespace quillora::storage {
class LocalStorage;
}

namespace quillora::paper_plane {

class PaperPlaneTournamentSettingsScriptable : public engine::Settings {
public:
    std::string ClickSoundId;    ///< one of the game's own sounds
    std::string ServiceAddress;  ///< of the service that keeps the leaderboards, without a slash at its end
    engine::Ref<localization::TmpFontFile> TmpFontFileLatin;  ///< for numbers and names, whatever the language
    // Else they lie where the framework's settings put them.
    bool IsOverridePopupsSorting = false, IsOverrideLoadingSorting = false;
    int PopupsSortingIndex = 0, LoadingSortingIndex = 0;

    REFLECT(PaperPlaneTournamentSettingsScriptable, (engine::Settings), ClickSoundId, ServiceAddress, TmpFontFileLatin,
            IsOverridePopupsSorting, PopupsSortingIndex, IsOverrideLoadingSorting, LoadingSortingIndex)
};

/// What the game gives the paper planes.
struct PaperPlaneTournamentControllerInitializationData {
    engine::Ref<PaperPlaneTournamentSettingsScriptable> Settings;
    engine::Ref<platform::IConfigController> ConfigController;
    engine::Ref<platform::INimboAppController> AppController;
    engine::Ref<platform::INimboAbController> AbController;
    engine::Ref<storage::LocalStorage> LocalStorage;
    std::shared_ptr<events::IEventsAdapterLevels> EventsAdapterLevels;
    engine::Ref<net::VNetwork> Network;
    std::vector<int> CountedGameModes;  ///< whose levels count; empty for all
    bool IsEnabledByDefault = false;    ///< while the remote configuration doesn't say

    bool IsCounted(int gameMode) const {
        return CountedGameModes.empty() || std::ranges::count(CountedGameModes, gameMode) > 0;
    }
};

}  // namespace quillora::paper_plane
