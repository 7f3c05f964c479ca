/*
 * Decides whether the content record of a bundle is complete enough to be shown, with the banner
 * check as a step of its own because its outcome depends on the type that is asked for.
 */
#include "modules/tournaments/content/TournamentsBundleData.h"

namespace quillora::tournaments {

bool TournamentsBundleData::IsValid(const std::string& requiredBannerType) const {
    // The order matters: each reference is tested before its list is read.
    return UiScreenSettings && AwardPagePrefab && AwardPagePrefabAvatar && TutorialPages &&
           !TutorialPages->Pages.empty() && Localization && !Localization->FilesList.empty() &&
           AreBannersValid(requiredBannerType) && IsPromoWidgetScriptableValid();
}

bool TournamentsBundleData::AreBannersValid(const std::string& requiredBannerType) const {
    if (requiredBannerType.empty()) return true;
    for (const TournamentsBundleBannerData& banner : Banners) {
        // An incomplete entry fails the check if it stands before the match; entries after the
        // match aren't looked at.
        if (!banner.IsValid()) return false;
        if (banner.BannerType == requiredBannerType) return true;
    }
    return false;
}

}  // namespace quillora::tournaments
