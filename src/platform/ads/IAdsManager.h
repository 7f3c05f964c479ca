#pragma once

#include <functional>
#include <string>

#include "core/di/Initialize.h"
#include "engine/base/Math.h"

namespace quillora::platform {

/// Of an interstitial or a rewarded video. `completed` comes before `closed` when the player has earned the reward.
enum class AdState { noads, showing, shown, cached, clicked, completed, closed, idle };
ENUM_NAMES(AdState, noads, showing, shown, cached, clicked, completed, closed, idle)

enum class CrossPromoState { noAds, showing, shown, closed };
ENUM_NAMES(CrossPromoState, noAds, showing, shown, closed)

enum class NimboBannerPosition { bottom, top };
ENUM_NAMES(NimboBannerPosition, bottom, top)

using AdStateEventHandler = std::function<void(AdState)>;
using CrossPromoEventHandler = std::function<void(CrossPromoState)>;

/// What can be asked of the advertising. The show operations answer whether the advertisement will be seen. A placement
/// names the spot in the game; the plug-in reports by it.
class IAdsImplementation {
public:
    virtual ~IAdsImplementation() = default;

    // Each kind is off until somebody switches it on.
    virtual bool IsBannerEnable() const = 0;
    virtual void SetBannerEnable(bool isEnable) = 0;
    virtual bool IsInterstitialEnable() const = 0;
    virtual void SetInterstitialEnable(bool isEnable) = 0;
    virtual bool IsRewardedEnable() const = 0;
    virtual void SetRewardedEnable(bool isEnable) = 0;
    virtual bool IsCrossPromoEnable() const = 0;
    virtual void SetCrossPromoEnable(bool isEnable) = 0;

    /// Keeps bottom banners above the screen's rounded edge and gesture bar.
    virtual bool SafeAreaBannerEnabled() const = 0;
    virtual void SetSafeAreaBannerEnabled(bool isEnabled) = 0;
    /// The banner gets no higher than the rectangle, which is a part of the screen from 0 to 1.
    virtual void SetBannerNormalizedRect(engine::Rect rect, bool force) = 0;
    /// In pixels.
    virtual int GetBannerHeight() = 0;
    virtual void ShowBanner(NimboBannerPosition position, const std::string& placement) = 0;
    /// So many pixels away from the edge of the screen.
    virtual void ShowBanner(NimboBannerPosition position, const std::string& placement, int insetPx) = 0;
    virtual void HideBanner() = 0;
    virtual bool IsInterstitialReady(const std::string& placement) = 0;
    virtual bool ShowInterstitial(const std::string& placement) = 0;
    virtual bool IsRewardedReady(const std::string& placement) = 0;
    virtual bool ShowRewardedVideo(const std::string& placement) = 0;
    virtual bool ShowCrossPromo() = 0;
    virtual void SetLevelAttempt(int levelAttempt) = 0;
    virtual void TrackUserAction() = 0;
    virtual void ShowMaxMediationDebugger() = 0;

    REFLECT(IAdsImplementation, ())
};

class IAdsManager : public IAdsImplementation, public virtual core::IVInitialize {
public:
    virtual engine::Event<AdState>& InterstitialStateChanged() = 0;
    virtual engine::Event<AdState>& RewardedStateChanged() = 0;
    virtual engine::Event<CrossPromoState>& CrossPromoStateChanged() = 0;
    /// Whether the banner was shown or hidden.
    virtual engine::Event<bool>& BannerShowHideCall() = 0;

    // From the call that shows an advertisement until it is closed.
    virtual bool IsInterstitialShown() const = 0;
    virtual bool IsRewardedShown() const = 0;
    virtual bool IsBannerShown() const = 0;
    virtual bool IsCrossPromoShown() const = 0;

    using IAdsImplementation::ShowCrossPromo;
    using IAdsImplementation::ShowInterstitial;
    using IAdsImplementation::ShowRewardedVideo;
    /// The callback gets every state up to `closed`, or `noads` at once when nothing will be seen. While it waits,
    /// others are refused.
    virtual void ShowInterstitial(const std::string& placement, AdStateEventHandler callback) = 0;
    virtual void ShowRewardedVideo(const std::string& placement, AdStateEventHandler callback) = 0;
    virtual void ShowCrossPromo(CrossPromoEventHandler callback) = 0;

    REFLECT(IAdsManager, (IAdsImplementation, core::IVInitialize))
};

}  // namespace quillora::platform
