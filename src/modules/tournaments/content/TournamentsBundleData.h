#pragma once

#include "engine/draw/Texture.h"
#include "localization/texts/LocalizationFiles.h"
#include "ui/framework/popups/SlidedPopUp.h"
#include "ui/framework/templates/UiSceneSettingsBase.h"

namespace quillora::tournaments {

class TournamentsAwardPageBaseView;

/// A banner for games that want one of another kind.
struct TournamentsBundleBannerData {
    std::string BannerType;
    std::string BannerPath;  ///< the name of its template in the bundle

    bool IsValid() const { return !BannerType.empty() && !BannerPath.empty(); }

    REFLECT(TournamentsBundleBannerData, (), BannerType, BannerPath)
};

/// How a game-end window invites to the tournament. The paths are names of pictures in the bundle.
class TournamentsPromoWidgetScriptable : public engine::Settings {
public:
    std::string SpritePath, SpriteArabicPath;
    engine::Ref<engine::Sprite> Background;
    engine::Color TitleColor{1, 1, 1, 1}, TextColor{1, 1, 1, 0.8f};

    bool IsValid() const { return Background && !SpritePath.empty() && !SpriteArabicPath.empty(); }

    REFLECT(TournamentsPromoWidgetScriptable, (engine::Settings), SpritePath, SpriteArabicPath, Background, TitleColor,
            TextColor)
};

/// All that a tournament shows. It comes as a bundle, in which this record has the name of its class.
class TournamentsBundleData : public engine::Settings {
public:
    static constexpr char Name[] = "TournamentsBundleData";

    engine::Ref<ui::UiSceneSettingsBase> UiScreenSettings;  ///< the module's windows, and the banner
    engine::Ref<ui::SlidedPages> TutorialPages;
    engine::TemplateOf<TournamentsAwardPageBaseView> AwardPagePrefab, AwardPagePrefabAvatar;  ///< of the last popups
    engine::Ref<localization::LocalizationTextFiles> Localization;
    std::vector<TournamentsBundleBannerData> Banners;
    engine::Ref<TournamentsPromoWidgetScriptable> PromoWidgetScriptable;  ///< may be absent

    /// Complete, also with a banner of that type unless it is empty.
    bool IsValid(const std::string& requiredBannerType) const;
    bool AreBannersValid(const std::string& requiredBannerType) const;
    bool IsPromoWidgetScriptableValid() const { return !PromoWidgetScriptable || PromoWidgetScriptable->IsValid(); }

    REFLECT(TournamentsBundleData, (engine::Settings), UiScreenSettings, TutorialPages, AwardPagePrefab,
            AwardPagePrefabAvatar, Localization, Banners, PromoWidgetScriptable)
};

}  // namespace quillora::tournaments
