#pragma once

#include "modules/events_stages/PackageTables.h"

namespace quillora::book {

class EventsBookStoryBannerData : public stages::StagedBannerData {
public:
    std::string FindErrors() const override;

    REFLECT(EventsBookStoryBannerData, (stages::StagedBannerData))
};

class EventsBookStoryData : public stages::StagedResourcesData {
public:
    std::string StoryPicturesPath, RewardsPagesPath;
    std::string TutorialsAnyLevelsPath;  ///< in place of `TutorialsPath`, for a book that counts ordinary levels

    std::string FindErrors() const override;
    std::vector<std::string> Paths() const override;

    REFLECT(EventsBookStoryData, (stages::StagedResourcesData), StoryPicturesPath, RewardsPagesPath,
            TutorialsAnyLevelsPath)
};

/// The chapters' pictures, in their order.
class EventsBookStorySpritesScriptable : public engine::Settings {
public:
    std::vector<engine::Ref<engine::Sprite>> Sprites;

    REFLECT(EventsBookStorySpritesScriptable, (engine::Settings), Sprites)
};

}  // namespace quillora::book
