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
    bool HasAvatarSupport = false;       ///< its assets know avatars, which no book grants

    std::string FindErrors() const override;
    std::string FindErrors(bool needsAvatars) const {
        return needsAvatars && !HasAvatarSupport ? "no_avatar_support" : "";
    }
    std::vector<std::string> Paths() const override;

    REFLECT(EventsBookStoryData, (stages::StagedResourcesData), StoryPicturesPath, RewardsPagesPath,
            TutorialsAnyLevelsPath, HasAvatarSupport)
};

/// The chapters' pictures, in their order.
class EventsBookStorySpritesScriptable : public engine::Settings {
public:
    std::vector<engine::Ref<engine::Sprite>> Sprites;

    REFLECT(EventsBookStorySpritesScriptable, (engine::Settings), Sprites)
};

}  // namespace quillora::book
