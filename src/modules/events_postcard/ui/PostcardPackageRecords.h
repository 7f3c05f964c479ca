#pragma once

// The tables of contents of an event's packages. A path is the name of an asset in the same package.

#include "core/screen/ScreenUtils.h"
#include "engine/draw/Texture.h"
#include "engine/object/RefReader.h"

namespace quillora::postcard {

class PostcardEventBundleData : public engine::Settings {
public:
    std::string UiSceneSettingsPath, EventScreenSettingsPath, ThemesPath, SoundsPath, TutorialsPath, RewardsPath,
        PostcardsPath, FinishContentLosePath, FinishContentWinPath;
    bool UseCustomActionSheet = false;  ///< the event's theme colours the game's sheet of choices

    REFLECT(PostcardEventBundleData, (engine::Settings), UiSceneSettingsPath, EventScreenSettingsPath, ThemesPath,
            SoundsPath, TutorialsPath, RewardsPath, PostcardsPath, FinishContentLosePath, FinishContentWinPath,
            UseCustomActionSheet)
};

class PostcardEventBannerData : public engine::Settings {
public:
    std::string BannerPhonePath, BannerTabletPath, LocalizationsPath, ThemesPath;

    const std::string& GetBannerPath() const {
        return core::ScreenUtils::IsTablet() && !BannerTabletPath.empty() ? BannerTabletPath : BannerPhonePath;
    }

    REFLECT(PostcardEventBannerData, (engine::Settings), BannerPhonePath, BannerTabletPath, LocalizationsPath,
            ThemesPath)
};

struct QualityAward {
    std::int32_t Quality = 0;  ///< the stage
    engine::Ref<engine::Sprite> Sprite;

    REFLECT(QualityAward, (), Quality, Sprite)
};

/// The pictures of the postcards.
class PostcardEventPostcardSpritesScriptable : public engine::Settings {
public:
    std::vector<QualityAward> AwardsSprites;

    REFLECT(PostcardEventPostcardSpritesScriptable, (engine::Settings), AwardsSprites)
};

}  // namespace quillora::postcard
