/*
 * Ties the banner to its locker, so that locking hides it and unlocking tries to show it again.
 * The ad kinds are switched on just before the base class's `OnInitialized` runs.
 */
#include "shell/ads/DudurazarAdsManager.h"

#include "game_data/profile/UserProfileManager.h"
#include "shell/Constants.h"

namespace quillora::shell {

DudurazarAdsManager::DudurazarAdsManager() {
    DependOn<game::UserProfileManager>();
}

void DudurazarAdsManager::OnInitialize() {
    _bannerLocker.OnLock.subscribe([this] { HideBanner(); });
    _bannerLocker.OnUnlock.subscribe([this] { TryShowBanner(); });
    AdsManager::OnInitialize();
}

void DudurazarAdsManager::OnInitialized() {
    SetSafeAreaBannerEnabled(true);
    SetBannerEnable(true);
    SetInterstitialEnable(true);
    SetRewardedEnable(true);
    SetCrossPromoEnable(true);
    AdsManager::OnInitialized();
}

void DudurazarAdsManager::TryShowBanner() {
    // Unlocking alone is not enough: the scene must want a banner and banners must be enabled.
    if (_bannerLocker.IsLocked() || !ShouldDisplayBanner || !IsBannerEnable()) return;
    ShowBanner(platform::NimboBannerPosition::bottom, Constants::AdsPlacements::GameScreenBanner);
}

}  // namespace quillora::shell
