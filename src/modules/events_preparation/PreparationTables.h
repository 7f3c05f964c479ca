#pragma once

#include "modules/events_stages/PackageTables.h"

namespace quillora::preparation {

class EventPreparationBannerData : public stages::StagedBannerData {
public:
    std::string SoundEngineSettingsPath;

    std::string FindErrors() const override;

    REFLECT(EventPreparationBannerData, (stages::StagedBannerData), SoundEngineSettingsPath)
};

class EventPreparationData : public stages::StagedResourcesData {
public:
    std::string FinishContentWinPath;
    std::string FieldSettingsPath;  ///< the decorated scene
    std::string SoundEngineSettingsPath;
    bool NeedCustomActionSheet = false;  ///< the event's theme colours the game's sheet of choices
    bool IsNewAnimations = true;         ///< how what was won appears on the scene
    bool HasAvatarsSupport = false;      ///< its assets know avatars, which no holiday grants

    std::string FindErrors() const override;
    std::vector<std::string> Paths() const override;

    REFLECT(EventPreparationData, (stages::StagedResourcesData), FinishContentWinPath, FieldSettingsPath,
            SoundEngineSettingsPath, NeedCustomActionSheet, IsNewAnimations, HasAvatarsSupport)
};

}  // namespace quillora::preparation
