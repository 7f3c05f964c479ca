/*
 * Carries the advertising calls to the Android plug-ins and brings their messages back as typed
 * events. Outgoing calls name a method of an enum and pass through `AndroidInvoker`; incoming ones
 * reach `OnNativeMessage`, which reads the name and the state from text and raises the event on
 * the main thread. The switches are remembered here, so asking for them needs no call to the
 * plug-in. `Initialize` has to come first, as it registers for the messages.
 */
#include "platform/ads/AdsProviderAndroid.h"

#include "core/screen/ScreenUtils.h"
#include "platform/ads/AdsManager.h"
#include "platform/native/AndroidInvoker.h"
#include "platform/native/NativeMessage.h"
#include "platform/native/NimboDispatcher.h"

namespace quillora::platform {

namespace {

enum class Methods {
    AdsInit,
    EnableBanner,
    DisableBanner,
    EnableInterstitial,
    DisableInterstitial,
    EnableRewarded,
    DisableRewarded,
    ShowBanner,
    HideBanner,
    GetBannerHeight,
    ShowInterstitial,
    IsInterstitialReady,
    IsRewardedCached,
    ShowRewarded,
    SetLevelAttempt,
    TrackUserAction,
    ShowMaxMediationDebugger
};
ENUM_NAMES(Methods, AdsInit, EnableBanner, DisableBanner, EnableInterstitial, DisableInterstitial, EnableRewarded,
           DisableRewarded, ShowBanner, HideBanner, GetBannerHeight, ShowInterstitial, IsInterstitialReady,
           IsRewardedCached, ShowRewarded, SetLevelAttempt, TrackUserAction, ShowMaxMediationDebugger)

enum class CrossPromoMethods { CrossPromoInit, CrossPromoShow };
ENUM_NAMES(CrossPromoMethods, CrossPromoInit, CrossPromoShow)

enum class Callbacks {
    VASdkInitialized,
    VAInterstitialStateChanged,
    VARewardedStateChanged,
    VCrossPromoCallbackChanged
};
// Incoming messages are matched against these names, so renaming an entry makes its message go
// unnoticed.
ENUM_NAMES(Callbacks, VASdkInitialized, VAInterstitialStateChanged, VARewardedStateChanged, VCrossPromoCallbackChanged)

template <class Result = void, class... Arguments>
Result Call(Methods method, Arguments&&... arguments) {
    return AndroidInvoker::CallStatic<Result>(AndroidModule::Ads, method, AdsManager::Tag, arguments...);
}

/// Tells the plug-in of real changes only.
void Switch(bool& flag, bool isEnable, Methods enable, Methods disable) {
    // The old value decides. All switches start as false, so switching a kind off first sends
    // nothing, while on, on, off sends one enable and one disable.
    if (std::exchange(flag, isEnable) != isEnable) Call(isEnable ? enable : disable);
}

}  // namespace

void AdsProviderAndroid::Initialize(bool isLog) {
    // Registered before `AdsInit`, so that the plug-in's answer finds its listener.
    NimboDispatcher::RegisterListener(this, &AdsProviderAndroid::OnNativeMessage);
    Call(Methods::AdsInit, AndroidInvoker::LogsOption(isLog));
}

void AdsProviderAndroid::OnNativeMessage(const std::string& message, const std::string& data) {
    const auto callback = engine::enumValue<Callbacks>(message);
    // A name that is not in `Callbacks` is ignored.
    if (!callback) return;
    const auto tell = [&](auto& event, auto state) {
        // A state that cannot be read raises nothing. The value is copied into the posted call, as
        // `state` is gone by the time that runs.
        if (state) PostToMain(this, [&event, state] { event.raise(*state); });
    };
    switch (*callback) {
        case Callbacks::VASdkInitialized:
            // Set before `Initialized` is raised, because a listener from
            // `SetBannerNormalizedRect` calls that again and must now take the branch that asks
            // the plug-in.
            _isInitialized = true;
            PostToMain(this, [this] { Initialized.raise(); });
            break;
        case Callbacks::VAInterstitialStateChanged:
            tell(InterstitialStateChanged, ReadState<AdState>(data));
            break;
        case Callbacks::VARewardedStateChanged:
            tell(RewardedStateChanged, ReadState<AdState>(data));
            break;
        case Callbacks::VCrossPromoCallbackChanged:
            tell(CrossPromoStateChanged, ReadState<CrossPromoState>(data));
            break;
    }
}

void AdsProviderAndroid::SetBannerEnable(bool isEnable) {
    Switch(_isBannerEnable, isEnable, Methods::EnableBanner, Methods::DisableBanner);
}
void AdsProviderAndroid::SetInterstitialEnable(bool isEnable) {
    Switch(_isInterstitialEnable, isEnable, Methods::EnableInterstitial, Methods::DisableInterstitial);
}
void AdsProviderAndroid::SetRewardedEnable(bool isEnable) {
    Switch(_isRewardedEnable, isEnable, Methods::EnableRewarded, Methods::DisableRewarded);
}
void AdsProviderAndroid::SetCrossPromoEnable(bool isEnable) {
    _isCrossPromoEnable = isEnable;
    // Initializes the cross promotion once, when it is first switched on. Switching it off changes
    // the flag alone, and `&&` keeps that from counting as the initialization.
    if (isEnable && !std::exchange(_isCrossPromoInitialized, true))
        AndroidInvoker::CallStatic(AndroidModule::CrossPromo, CrossPromoMethods::CrossPromoInit, AdsManager::Tag);
}

void AdsProviderAndroid::ShowBanner(NimboBannerPosition position, const std::string& placement) {
    const bool isInset = _safeAreaBannerEnabled && position == NimboBannerPosition::bottom;
    // Rounded up, so that a part of a pixel cannot leave the banner inside the margin: 47.2
    // becomes 48. Top banners get 0.
    ShowBanner(position, placement, isInset ? static_cast<int>(std::ceil(core::ScreenUtils::SafeArea().y)) : 0);
}

void AdsProviderAndroid::ShowBanner(NimboBannerPosition position, const std::string& placement, int insetPx) {
    Call(Methods::ShowBanner, placement, position == NimboBannerPosition::top ? "TOP" : "BOTTOM", insetPx);
    // No message of the plug-in stands behind this event; it is raised here, before the call
    // returns.
    BannerShowHideCall.raise(true);
}

void AdsProviderAndroid::HideBanner() {
    Call(Methods::HideBanner);
    BannerShowHideCall.raise(false);
}

void AdsProviderAndroid::SetBannerNormalizedRect(engine::Rect rect, bool force) {
    // The share of the screen's height in whole pixels. Halves go to the even number in the
    // default rounding mode: 0.0625 of 1000 is 62.5 and gives 62.
    const int limit = static_cast<int>(std::nearbyint(rect.height * core::ScreenUtils::ScreenSize().y));
    if (_isInitialized) {
        _maxBannerHeight = Call<int>(Methods::GetBannerHeight, limit);
        return;
    }
    // Until the plug-in can be asked, the limit itself serves as the height; the same rectangle is
    // applied again when it is ready.
    _maxBannerHeight = limit;
    Initialized.subscribe(this, [this, rect, force] { SetBannerNormalizedRect(rect, force); });
}

int AdsProviderAndroid::GetBannerHeight() {
    // A height from `SetBannerNormalizedRect` goes first, even if it is 0. Without one the plug-in
    // is asked, and before it is ready the answer is 0.
    if (_maxBannerHeight) return *_maxBannerHeight;
    return _isInitialized ? Call<int>(Methods::GetBannerHeight) : 0;
}

bool AdsProviderAndroid::IsInterstitialReady(const std::string& placement) {
    return Call<bool>(Methods::IsInterstitialReady, placement);
}
bool AdsProviderAndroid::ShowInterstitial(const std::string& placement) {
    // On true, `AdsManager` reports `showing` itself.
    return Call<bool>(Methods::ShowInterstitial, placement);
}
bool AdsProviderAndroid::IsRewardedReady(const std::string& placement) {
    return Call<bool>(Methods::IsRewardedCached, placement);
}
bool AdsProviderAndroid::ShowRewardedVideo(const std::string& placement) {
    return Call<bool>(Methods::ShowRewarded, placement);
}
bool AdsProviderAndroid::ShowCrossPromo() {
    // Goes to the module of the cross promotion, so it cannot use `Call`, which is bound to `Ads`.
    return AndroidInvoker::CallStatic<bool>(AndroidModule::CrossPromo, CrossPromoMethods::CrossPromoShow,
                                            AdsManager::Tag);
}
void AdsProviderAndroid::SetLevelAttempt(int levelAttempt) {
    Call(Methods::SetLevelAttempt, levelAttempt);
}
void AdsProviderAndroid::TrackUserAction() {
    // Avoids `Call`, which would pass the tag of the advertisements instead of `NoLogTag`.
    AndroidInvoker::CallStatic(AndroidModule::Ads, Methods::TrackUserAction, AndroidInvoker::NoLogTag);
}
void AdsProviderAndroid::ShowMaxMediationDebugger() {
    Call(Methods::ShowMaxMediationDebugger);
}

}  // namespace quillora::platform
