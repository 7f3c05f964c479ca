/*
 * Declares the object that `AdsManager` owns and sends its calls through. Calls go down to the
 * plug-ins, and the public events bring the answers up. It does not check that the plug-in is
 * ready before most calls, nor that a kind is on before showing it; the manager does both.
 */
#pragma once

#include <optional>

#include "platform/ads/IAdsManager.h"

namespace quillora::platform {

/// The manager's way to the plug-ins for advertisements and cross promotion.
class AdsProviderAndroid : public engine::Tracked, public IAdsImplementation {
public:
    // Subscribe to the events first: the plug-in's answers may follow from here on.
    void Initialize(bool isLog);

    // All raised on the main thread.
    engine::Event<> Initialized;
    engine::Event<AdState> InterstitialStateChanged, RewardedStateChanged;
    engine::Event<CrossPromoState> CrossPromoStateChanged;
    // Raised by `ShowBanner` and `HideBanner` themselves, not by a message.
    engine::Event<bool> BannerShowHideCall;

    bool IsBannerEnable() const override { return _isBannerEnable; }
    void SetBannerEnable(bool isEnable) override;
    bool IsInterstitialEnable() const override { return _isInterstitialEnable; }
    void SetInterstitialEnable(bool isEnable) override;
    bool IsRewardedEnable() const override { return _isRewardedEnable; }
    void SetRewardedEnable(bool isEnable) override;
    bool IsCrossPromoEnable() const override { return _isCrossPromoEnable; }
    void SetCrossPromoEnable(bool isEnable) override;

    bool SafeAreaBannerEnabled() const override { return _safeAreaBannerEnabled; }
    void SetSafeAreaBannerEnabled(bool isEnabled) override { _safeAreaBannerEnabled = isEnabled; }
    void SetBannerNormalizedRect(engine::Rect rect, bool force) override;
    int GetBannerHeight() override;
    void ShowBanner(NimboBannerPosition position, const std::string& placement) override;
    // Uses the inset as given; only the overload without one looks at `_safeAreaBannerEnabled`.
    void ShowBanner(NimboBannerPosition position, const std::string& placement, int insetPx) override;
    void HideBanner() override;
    bool IsInterstitialReady(const std::string& placement) override;
    bool ShowInterstitial(const std::string& placement) override;
    bool IsRewardedReady(const std::string& placement) override;
    bool ShowRewardedVideo(const std::string& placement) override;
    bool ShowCrossPromo() override;
    void SetLevelAttempt(int levelAttempt) override;
    void TrackUserAction() override;
    void ShowMaxMediationDebugger() override;

private:
    void OnNativeMessage(const std::string& message, const std::string& data);

    bool _isInitialized = false, _isCrossPromoInitialized = false;
    // The last values asked for, not an answer of the plug-in.
    bool _isBannerEnable = false, _isInterstitialEnable = false, _isRewardedEnable = false, _isCrossPromoEnable = false;
    bool _safeAreaBannerEnabled = false;
    // Empty until `SetBannerNormalizedRect` is called, which is not the same as a height of 0.
    std::optional<int> _maxBannerHeight;
};

}  // namespace quillora::platform
