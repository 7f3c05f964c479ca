/*
 * Answers the game's calls for banners, full-screen advertisements and a cross promotion with test
 * ones, and reports what becomes of them as messages. The Enable and Disable calls set switches in
 * one component, which also holds what is on the screen and is reached through State(). A
 * full-screen call checks its own switch or fact first, then Show() checks CanShow(), and the
 * answer is false when nothing was started. A banner needs EnableBanner before ShowBanner, which
 * otherwise does nothing.
 */
#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/platform/Device.h"
#include "platform/ads/IAdsManager.h"
#include "platform/standin/Advertisement.h"
#include "platform/standin/Plugin.h"
#include "platform/standin/Sheet.h"
#include "platform/standin/StandIn.h"

namespace quillora::platform::standin {

namespace {

// The countdown of interstitials and rewarded videos. The cross promotion passes 0 instead and has
// no wait.
constexpr int Seconds = 5;
// In points. BannerHeight() turns them into pixels, so a screen with 3 pixels to the point gives
// 150.
constexpr float BannerPoints = 50;

/// What is switched on and what is on the screen.
struct Advertising : engine::Component {
    bool banner = false, interstitial = false, rewarded = false;
    // In pixels. 0 means not measured yet, and ShowBanner() then measures without a limit.
    int bannerHeight = 0;
    double lastShown = 0;  // real time
    engine::Ref<Banner> strip;
    // Nothing here resets the two references: the checks count on a Ref being empty once its
    // object is destroyed.
    engine::Ref<Advertisement> fullScreen;

    // One full-screen advertisement at a time, and none without a network.
    bool CanShow() const { return !fullScreen && engine::app().device().reachability() != engine::Reachability::None; }
    bool HasInterstitial() const {
        // The pause counts from the start of the last full-screen advertisement of whatever kind,
        // since Show() sets the time for all of them. With a pause of 30 and a rewarded video
        // begun at 100, an interstitial is ready from 130.
        return interstitial && engine::app().clock().realTime() - lastShown >= Fact("interstitial_pause_seconds", 0.0);
    }
    bool HasRewarded() const { return rewarded && Fact("rewarded_videos", true); }
    // On false, tell is not called, so the caller's answer is the only sign. On true, at least one
    // state has been told before this returns.
    bool Show(const std::string& caption, int seconds, AdStateEventHandler tell) {
        if (!CanShow()) return false;
        lastShown = engine::app().clock().realTime();
        // Plays a network that has nothing to show: the call succeeds and the failure comes as a
        // state. The pause has begun by then, as after a real showing.
        if (Fact<std::string>("advertisements", "") == "fail") {
            tell(AdState::noads);
            return true;
        }
        // Advertisement::Show() itself tells `shown`, so that state goes out before fullScreen is
        // set.
        fullScreen = &Advertisement::Show(caption, seconds, std::move(tell));
        return true;
    }
    void HideBanner() {
        if (strip) strip->object().destroy();
    }

protected:
    void onCreated() override {
        // A height measured for the old screen no longer fits; with 0 the next ShowBanner()
        // measures again.
        engine::app().device().onScreenChanged.subscribe(this, [this] { bannerHeight = 0; });
    }
};
Advertising& State() {
    return Living<Advertising>();
}

bool ShowInterstitial(const std::string& /*placement*/) {
    return State().HasInterstitial() &&
           State().Show(Translated("A real one would run here."), Seconds, [](AdState state) {
               // The end of the countdown is kept back here, so the game hears of an interstitial
               // only that it was shown, clicked, closed or not available.
               if (state != AdState::completed) SendMessage("VAInterstitialStateChanged", StateData(state));
           });
}

bool ShowRewarded(const std::string& /*placement*/) {
    // Every state is passed on. `completed` comes before `closed`, because the close button works
    // only after the countdown.
    return State().HasRewarded() &&
           State().Show(Translated("A real one would earn a reward here."), Seconds,
                        [](AdState state) { SendMessage("VARewardedStateChanged", StateData(state)); });
}

bool ShowCrossPromo() {
    if (!Fact("cross_promo", true)) return false;
    // The states are translated one by one into those of the cross promotion; a click and the end
    // of the countdown have no counterpart here and are dropped.
    return State().Show(Translated("The maker would show another game here."), 0, [](AdState state) {
        if (state == AdState::shown) SendMessage("VCrossPromoCallbackChanged", StateData(CrossPromoState::shown));
        if (state == AdState::noads) SendMessage("VCrossPromoCallbackChanged", StateData(CrossPromoState::noAds));
        if (state == AdState::closed) SendMessage("VCrossPromoCallbackChanged", StateData(CrossPromoState::closed));
    });
}

/// As high as banners are, or lower where the game has less room.
int BannerHeight(std::optional<int> limit) {
    const int height = static_cast<int>(std::round(engine::app().device().pixels(BannerPoints)));
    // Keeps the height the game was told, so that a later ShowBanner() uses the same. A height of
    // 150 with a limit of 120 gives 120; without a limit it stays 150.
    return State().bannerHeight = std::min(height, limit.value_or(height));
}

void ShowBanner(const std::string& /*placement*/, const std::string& position, int inset) {
    if (!State().banner) return;
    if (State().bannerHeight == 0) BannerHeight({});
    // A banner that is still there is used again and only placed anew, so there are never two.
    if (!State().strip) {
        State().strip = &engine::app().assets().get<engine::Template>("device/banner").instantiate<Banner>();
        State().strip->object().keepAcrossScenes();
    }
    // Every position other than "TOP" means the bottom edge.
    State().strip->Place(Translated("Test banner"), position == "TOP", State().bannerHeight, inset);
}

void ShowDebugger() {
    const auto onOff = [](const char* kind, bool isOn) {
        return fmt::format("{}: {}\n", Translated(kind), Translated(isOn ? "on" : "off"));
    };
    Sheet::Show("Advertising",
                onOff("Banner", State().banner) + onOff("Interstitials", State().interstitial) +
                    onOff("Rewarded videos", State().rewarded) +
                    Translated("No network behind them: these are test advertisements."),
                {Sheet::WayBack("Close")});
}

// Built during static initialization, so State() may be called only inside the handlers, not while
// the table is being filled.
const Plugin ads =
    Plugin(AndroidModule::Ads)
        .On("AdsInit", [](const std::string&) { SendMessage("VASdkInitialized"); })
        .On("EnableBanner", [] { State().banner = true; })
        .On("DisableBanner",
            [] {
                // Switching on again doesn't bring the banner back; that takes another ShowBanner.
                State().banner = false;
                State().HideBanner();
            })
        .On("EnableInterstitial", [] { State().interstitial = true; })
        .On("DisableInterstitial", [] { State().interstitial = false; })
        .On("EnableRewarded", [] { State().rewarded = true; })
        .On("DisableRewarded", [] { State().rewarded = false; })
        .On("ShowBanner", ShowBanner)
        .On("HideBanner", [] { State().HideBanner(); })
        .On("GetBannerHeight", BannerHeight)
        .On("IsInterstitialReady", [](const std::string&) { return State().HasInterstitial() && State().CanShow(); })
        .On("ShowInterstitial", ShowInterstitial)
        .On("IsRewardedCached", [](const std::string&) { return State().HasRewarded() && State().CanShow(); })
        .On("ShowRewarded", ShowRewarded)
        .On("SetLevelAttempt", [](int) {})
        .On("TrackUserAction", [] {})
        .On("ShowMaxMediationDebugger", ShowDebugger)
        .On("SetAppScreen", [](const std::string&) {})
        .On("GetLastAnrTimeInterval", [] { return Fact<std::int64_t>("seconds_since_anr", -1); })
        .On("GetLastCrashTimeInterval", [] { return Fact<std::int64_t>("seconds_since_crash", -1); });
const Plugin crossPromo =
    Plugin(AndroidModule::CrossPromo).On("CrossPromoInit", [] {}).On("CrossPromoShow", ShowCrossPromo);

}  // namespace

}  // namespace quillora::platform::standin
