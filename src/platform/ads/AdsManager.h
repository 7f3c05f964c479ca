#pragma once

#include <map>
#include <memory>

#include "core/log/Tag.h"
#include "engine/motion/Motion.h"
#include "engine/object/RectTransform.h"
#include "platform/ads/AdsProviderAndroid.h"

namespace quillora::platform {

/// Told before each full-screen advertisement and of its states, by a game that turns the screen for them.
class IAdsScreenRotator {
public:
    virtual ~IAdsScreenRotator() = default;
    virtual void BeforeShowCall() = 0;
    virtual void OnAdsStateChanged(AdState state) = 0;
};

/// Shows advertisements and tells how they go. What is asked for before the plug-in is ready, a banner or a kind
/// switched on, happens when it is.
class AdsManager : public core::VInitializeBase, public IAdsManager {
public:
    static inline const log::Tag Tag{"[ads]"};

    explicit AdsManager(std::shared_ptr<IAdsScreenRotator> rotator = nullptr);
    /// The part of the screen that a rectangle covers, from 0 to 1 and measured from the top. A narrow one counts as
    /// wide as the screen, as banners are.
    static engine::Rect GetNativeAdPos(const engine::RectTransform& rectTransform);

    engine::Event<AdState>& InterstitialStateChanged() override { return _interstitialStateChanged; }
    engine::Event<AdState>& RewardedStateChanged() override { return _rewardedStateChanged; }
    engine::Event<CrossPromoState>& CrossPromoStateChanged() override { return _crossPromoStateChanged; }
    engine::Event<bool>& BannerShowHideCall() override { return _bannerShowHideCall; }
    bool IsInterstitialShown() const override { return _isInterstitialShown; }
    bool IsRewardedShown() const override { return _isRewardedShown; }
    bool IsBannerShown() const override { return _isBannerShown; }
    bool IsCrossPromoShown() const override { return _isCrossPromoShown; }

    bool IsBannerEnable() const override { return _provider.IsBannerEnable(); }
    void SetBannerEnable(bool isEnable) override {
        WhenReady(Step::Banner, [=, this] { _provider.SetBannerEnable(isEnable); });
    }
    bool IsInterstitialEnable() const override { return _provider.IsInterstitialEnable(); }
    void SetInterstitialEnable(bool isEnable) override {
        WhenReady(Step::Interstitial, [=, this] { _provider.SetInterstitialEnable(isEnable); });
    }
    bool IsRewardedEnable() const override { return _provider.IsRewardedEnable(); }
    void SetRewardedEnable(bool isEnable) override {
        WhenReady(Step::Rewarded, [=, this] { _provider.SetRewardedEnable(isEnable); });
    }
    bool IsCrossPromoEnable() const override { return _provider.IsCrossPromoEnable(); }
    void SetCrossPromoEnable(bool isEnable) override {
        WhenReady(Step::CrossPromo, [=, this] { _provider.SetCrossPromoEnable(isEnable); });
    }

    bool SafeAreaBannerEnabled() const override { return _provider.SafeAreaBannerEnabled(); }
    void SetSafeAreaBannerEnabled(bool isEnabled) override { _provider.SetSafeAreaBannerEnabled(isEnabled); }
    void SetBannerNormalizedRect(engine::Rect rect, bool force) override {
        _provider.SetBannerNormalizedRect(rect, force);
    }
    int GetBannerHeight() override { return _provider.GetBannerHeight(); }
    void ShowBanner(NimboBannerPosition position, const std::string& placement) override;
    void ShowBanner(NimboBannerPosition position, const std::string& placement, int insetPx) override;
    void HideBanner() override;
    bool IsInterstitialReady(const std::string& placement) override;
    bool ShowInterstitial(const std::string& placement) override;
    void ShowInterstitial(const std::string& placement, AdStateEventHandler callback) override;
    bool IsRewardedReady(const std::string& placement) override;
    bool ShowRewardedVideo(const std::string& placement) override;
    void ShowRewardedVideo(const std::string& placement, AdStateEventHandler callback) override;
    bool ShowCrossPromo() override;
    void ShowCrossPromo(CrossPromoEventHandler callback) override;
    void SetLevelAttempt(int levelAttempt) override { _provider.SetLevelAttempt(levelAttempt); }
    void TrackUserAction() override { _provider.TrackUserAction(); }
    void ShowMaxMediationDebugger() override { _provider.ShowMaxMediationDebugger(); }

protected:
    void OnInitialize() override;
    // What the plug-in tells, first that it is ready. An override calls the one here too.
    virtual void OnInitialized();
    virtual void OnInterstitialStateChanged(AdState state);
    virtual void OnRewardedStateChanged(AdState state);
    virtual void OnCrossPromoStateChanged(CrossPromoState state);
    virtual void OnBannerShowHideCall(bool show) { _bannerShowHideCall.raise(show); }

private:
    /// What may wait for the plug-in, in the order in which it then happens.
    enum class Step { Banner, Interstitial, Rewarded, CrossPromo, ShowBanner };

    /// The latest action of each step counts.
    void WhenReady(Step step, std::function<void()> action);
    template <class... Arguments>
    void ShowBannerWhenReady(Arguments... arguments);
    template <class Show>
    bool BeginShow(bool isEnable, Show show);
    template <class State, class Show>
    void ShowFor(std::function<void(State)>& waiting, std::function<void(State)> callback, State refused, Show show);

    /// An advertisement may vanish without a word. When the game has the player again, and has heard nothing for some
    /// seconds, it counts as closed.
    void WatchForSilence();

    std::shared_ptr<IAdsScreenRotator> _screenRotator;
    AdsProviderAndroid _provider;
    bool _isInterstitialShown = false, _isRewardedShown = false, _isBannerShown = false, _isCrossPromoShown = false;
    AdStateEventHandler _currentAdsCallback;  // of interstitials and rewarded videos alike
    CrossPromoEventHandler _currentCrossPromoCallback;
    std::map<Step, std::function<void()>> _afterInit;
    bool _isAfterInitDone = false;
    bool _hasPlayer = true;  // the device's focus
    engine::Animation _silence{this};
    engine::Event<AdState> _interstitialStateChanged, _rewardedStateChanged;
    engine::Event<CrossPromoState> _crossPromoStateChanged;
    engine::Event<bool> _bannerShowHideCall;

    REFLECT(AdsManager, (core::VInitializeBase, IAdsManager))
};

/// Stands on the rectangle that the banner has to fit.
class BannerRectHandler : public engine::Component {
public:
    void Apply(IAdsManager& adsManager) {
        adsManager.SetBannerNormalizedRect(AdsManager::GetNativeAdPos(rect()), false);
    }

private:
    REFLECT(BannerRectHandler, (engine::Component))
};

}  // namespace quillora::platform
