#pragma once

// The tables of contents of an event's bundles. A path is the name of an asset in the same package.

#include "core/screen/ScreenUtils.h"
#include "engine/assets/Asset.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEventBannerData : public engine::Settings {
public:
    std::string BannerPhonePath;
    std::string BannerTabletPath;  ///< may be empty
    std::string LocalizationsPath, ThemesPath;

    const std::string& GetBannerPath() const {
        return core::ScreenUtils::IsTablet() && !BannerTabletPath.empty() ? BannerTabletPath : BannerPhonePath;
    }

    REFLECT(PaperPlaneTournamentEventBannerData, (engine::Settings), BannerPhonePath, BannerTabletPath,
            LocalizationsPath, ThemesPath)
};

class PaperPlaneTournamentEventBundleData : public engine::Settings {
public:
    std::string UiSceneSettingsPath;  ///< the catalog of the event's windows
    std::string ThemesPath, TutorialPagesPath, FinishContentLosePath, RewardSliderPagePath, MedalSettingsPath,
        WidgetContentPath, WidgetPath, WalletsWidgetSettingsPath, ScreenSettingsPath, ProgressBarSettingsPath,
        PromoPopupSettingsPath;

    REFLECT(PaperPlaneTournamentEventBundleData, (engine::Settings), UiSceneSettingsPath, ThemesPath, TutorialPagesPath,
            FinishContentLosePath, RewardSliderPagePath, MedalSettingsPath, WidgetContentPath, WidgetPath,
            WalletsWidgetSettingsPath, ScreenSettingsPath, ProgressBarSettingsPath, PromoPopupSettingsPath)
};

}  // namespace quillora::paper_plane
