#pragma once

// The tables of contents of an event's packages. A path names an asset of the same package.

#include "core/screen/ScreenUtils.h"
#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"

namespace quillora::postcard {

class PostcardEventBannerData : public engine::Settings {
public:
    std::string BannerPhonePath, BannerTabletPath, LocalizationsPath, ThemesPath;

    const std::string& GetBannerPath() const {
        return core::ScreenUtils::IsTablet() && !BannerTabletPath.empty() ? BannerTabletPath : BannerPhonePath;
    }

    REFLECT(PostcardEventBannerData, (engine::Settings), BannerPhonePath, BannerTabletPath, LocalizationsPath,
            ThemesPath)
};

class PostcardEventBundleData : public engine::Settings {
public:
    std::string UiSceneSettingsPath, EventScreenSettingsPath, ThemesPath, SoundsPath, TutorialsPath, RewardsPath,
        PostcardsPath, FinishContentLosePath, FinishContentWinPath;
    bool UseCustomActionSheet = false;  ///< the event gives the game's sheet of choices its own colours

    REFLECT(PostcardEventBundleData, (engine::Settings), UiSceneSettingsPath, EventScreenSettingsPath, ThemesPath,
            SoundsPath, TutorialsPath, RewardsPath, PostcardsPath, FinishContentLosePath, FinishContentWinPath,
            UseCustomActionSheet)
};

struct QualityAward {
    int Quality = 0;  ///< the stage
    engine::Ref<engine::Sprite> Sprite;

    REFLECT(QualityAward, (), Quality, Sprite)
};

class PostcardEventPostcardSpritesScriptable : public engine::Settings {
public:
    std::vector<QualityAward> AwardsSprites;

    REFLECT(PostcardEventPostcardSpritesScriptable, (engine::Settings), AwardsSprites)
};

}  // namespace quillora::postcard
