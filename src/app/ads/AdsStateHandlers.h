#pragma once

#include "engine/motion/Motion.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/services/SoundManager.h"
#include "ui/kit/screen/OverlayTransitionScreen.h"
#include "ui/kit/screen/SafeAreaUpdateLocker.h"

namespace quillora::app {

/// Keeps the game still and covered while a full-screen advertisement comes, stays and goes.
class BaseAdsStateHandler : public core::VInitializeBase {
public:
    BaseAdsStateHandler();

protected:
    void OnInitialize() override;
    virtual void Subscribe() = 0;

    /// For interstitials and rewarded videos, which also take the banner down.
    void OnAdStateChanged(platform::AdState state);
    void Cover();
    void Uncover();

    engine::Ref<shell::DudurazarAdsManager> _adsManager;
    engine::Ref<shell::SoundManager> _soundManager;

private:
    engine::Ref<kit::OverlayTransitionScreen> _overlayTransitionScreen;
    engine::Ref<kit::SafeAreaUpdateLocker> _safeAreaUpdateLocker;
    engine::Animation _bannerHideTween, _transitionScreenHideTween;
    engine::AtEnd _withoutBanner, _safeArea, _cover;  // while an advertisement has the screen

    REFLECT(BaseAdsStateHandler, (core::VInitializeBase))
};

class InterstitialStateHandler : public BaseAdsStateHandler {
    void Subscribe() override;

    REFLECT(InterstitialStateHandler, (BaseAdsStateHandler))
};

class RewardedStateHandler : public BaseAdsStateHandler {
    void Subscribe() override;

    REFLECT(RewardedStateHandler, (BaseAdsStateHandler))
};

/// Mutes the game, and leaves the banner alone.
class CrossPromoStateHandler : public BaseAdsStateHandler {
    void Subscribe() override;

    REFLECT(CrossPromoStateHandler, (BaseAdsStateHandler))
};

}  // namespace quillora::app
