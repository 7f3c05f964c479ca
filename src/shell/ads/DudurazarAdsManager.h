#pragma once

#include "platform/ads/AdsManager.h"
#include "shell/locks/Locker.h"

namespace quillora::shell {

/// The game's advertising. Its banner shows in scenes that want one, as long as nobody keeps it away.
class DudurazarAdsManager : public platform::AdsManager {
public:
    DudurazarAdsManager();

    /// The banner is away until the answer goes.
    [[nodiscard]] engine::AtEnd KeepBannerAway() { return _bannerLocker.Hold(); }
    /// Forgets all who keep it away.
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
