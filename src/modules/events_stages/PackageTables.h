#pragma once

// The tables of contents of an event's bundles. A path is the name of an asset in the same package. Each type derives
// its own tables, and says in `FindErrors` what is wrong with one.

#include "core/screen/ScreenUtils.h"
#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"

namespace quillora::stages {

class StagedBannerData : public engine::Settings {
public:
    std::string BannerPhonePath;
    std::string BannerTabletPath;  ///< may be empty
    std::string LocalizationTextFilesPath, ThemesProviderPath;

    const std::string& GetBanner() const {
        return core::ScreenUtils::IsTablet() && !BannerTabletPath.empty() ? BannerTabletPath : BannerPhonePath;
    }
    /// All in one text; empty for a good one.
    virtual std::string FindErrors() const = 0;

    REFLECT(StagedBannerData, (engine::Settings), BannerPhonePath, BannerTabletPath, LocalizationTextFilesPath,
            ThemesProviderPath)
};

/// What invites a player who hasn't seen the event yet.
enum class PromoPopupType { None, Default, DefaultWithCloseButton, WithGradient };
ENUM_NAMES(PromoPopupType, None, Default, DefaultWithCloseButton, WithGradient)

class StagedResourcesData : public engine::Settings {
public:
    std::string UiSceneSettingsPath;  ///< the catalog of the event's windows
    std::string TutorialsPath, FinishContentLosePath, LocalizationTextFilesPath, ThemesProviderPath;
    std::string WinScreenWidgetBasePath, WinScreenWidgetContentPath, WinScreenPromoWidgetScriptablePath;
    std::string PromoContentPath, PromoWithGradientContentPath;
    stages::PromoPopupType PromoPopupType = stages::PromoPopupType::None;

    virtual std::string FindErrors() const = 0;
    /// Of the assets that the package must have.
    virtual std::vector<std::string> Paths() const;

    REFLECT(StagedResourcesData, (engine::Settings), UiSceneSettingsPath, TutorialsPath, FinishContentLosePath,
            LocalizationTextFilesPath, ThemesProviderPath, WinScreenWidgetBasePath, WinScreenWidgetContentPath,
            WinScreenPromoWidgetScriptablePath, PromoContentPath, PromoWithGradientContentPath, PromoPopupType)
};

/// The picture and the colours of the invitation on the game-end window.
class StagedPromoWidgetScriptable : public engine::Settings {
public:
    engine::Ref<engine::Sprite> Sprite, Background;
    engine::Color TitleColor{1, 1, 1, 1}, TextColor{1, 1, 1, 0.8f};

    REFLECT(StagedPromoWidgetScriptable, (engine::Settings), Sprite, Background, TitleColor, TextColor)
};

/// "x_null_or_empty" for each path that is.
std::string FindEmptyPaths(std::initializer_list<std::pair<const std::string&, const char*>> paths);

}  // namespace quillora::stages
