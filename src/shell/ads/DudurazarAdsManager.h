#pragma once

#include "platform/ads/AdsManager.h"
#include "shell/locks/Locker.h"

namespace quillora::shell {

/// The game's advertising. Its banner shows in scenes that want one, as long as nobody hides it.
class DudurazarAdsManager : public platform::AdsManager {
public:
    DudurazarAdsManager();

    using AdsManager::HideBanner;
    using AdsManager::ShowBanner;
    void HideBanner(Holder requester) { _bannerLocker.Lock(requester); }
    void ShowBanner(Holder requester) { _bannerLocker.Unlock(requester); }
    /// Forgets all who hide it.
    void ClearBannerState() { _bannerLocker.Clear(); }
    void TryShowBanner();

    /// Whether the current scene wants one.
    bool ShouldDisplayBanner = false;

protected:
    void OnInitialize() override;
    void OnInitialized() override;

private:
    Locker _bannerLocker{"DudurazarAdsManager"};

    REFLECT(DudurazarAdsManager, (platform::AdsManager))
};

}  // namespace quillora::shell
