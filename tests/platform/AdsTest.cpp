#include "core/screen/ScreenUtils.h"
#include "engine/platform/Device.h"
#include "engine/ui/Canvas.h"
#include "platform/Services.h"
#include "platform/ads/AdsManager.h"

namespace {

class AdsTest : public ServicesTest {
protected:
    AdsTest() {
        WriteDeviceFile("facts.jsonc", "{}");  // there is always an advertisement of each kind
        _ads->InterstitialStateChanged().subscribe([this](AdState state) { Hear("interstitial", state); });
        _ads->RewardedStateChanged().subscribe([this](AdState state) { Hear("rewarded", state); });
        _ads->CrossPromoStateChanged().subscribe([this](CrossPromoState state) { Hear("promo", state); });
    }
    void StartAds() {
        // The manager must be bound before the start, so that the services run this object and not
        // another one.
        _context.BindWithImplementation<IAdsManager>(_ads);
        Start();
        _app.stepFor(0.2f);
        EXPECT_TRUE(_ads->IsInitialized());
    }
    // A template because cross promotion has a state type of its own.
    template <class State>
    void Hear(const std::string& who, State state) {
        _heard.push_back(who + " " + std::string(engine::enumName(state)));
    }
    // Empties the list, so each comparison covers what happened since the last one.
    void Expect(const std::vector<std::string>& heard) { EXPECT_EQ(std::exchange(_heard, {}), heard); }
    AdStateEventHandler Caller() {
        return [this](AdState state) { Hear("caller", state); };
    }
    static std::size_t Calls(const std::string& method) { return Journal::Calls("AdsPlugin." + method).size(); }

    std::shared_ptr<AdsManager> _ads = std::make_shared<AdsManager>();
    std::vector<std::string> _heard;
};

TEST_F(AdsTest, AnInterstitialRunsFromItsCallToItsCloseButton) {
    _ads->SetInterstitialEnable(true);
    _ads->ShowInterstitial("early", Caller());
    // Before the start the caller is told at once that there is nothing, and the general listeners
    // hear nothing.
    Expect({"caller noads"});
    StartAds();
    ASSERT_TRUE(_ads->IsInterstitialReady("level_end"));

    _ads->ShowInterstitial("level_end", Caller());
    EXPECT_TRUE(_ads->IsInterstitialShown());
    _ads->ShowInterstitial("level_end", Caller());
    // The second call, made while the first is showing, gets "noads" for its own caller and leaves
    // the running advertisement alone.
    Expect({"interstitial showing", "caller showing", "caller noads"});
    _app.stepFor(2);
    // The button still counts down: 2 of the 5 seconds are over, so it reads "3" and a tap on it
    // closes nothing. After 5.5 seconds it reads "Close".
    Tap("3");  // too early
    Expect({"interstitial shown", "caller shown"});
    _app.stepFor(3.5f);
    Tap("Test advertisement");
    Tap("Close");
    _app.stepFor(0.1f);
    Expect({"interstitial clicked", "caller clicked", "interstitial closed", "caller closed"});
    EXPECT_FALSE(_ads->IsInterstitialShown());
    EXPECT_TRUE(_ads->IsInterstitialReady("level_end"));
    // A second message about closing, after the advertisement is over, must not reach the
    // listeners again.
    standin::SendMessage("VAInterstitialStateChanged", R"({"state":"Closed"})");
    _app.stepFor(0.1f);
    Expect({});
}

TEST_F(AdsTest, ARewardIsEarnedBeforeTheVideoCloses) {
    _ads->SetRewardedEnable(true);
    _ads->SetCrossPromoEnable(true);
    StartAds();
    // Interstitials were never switched on in this test, so the call is refused.
    EXPECT_FALSE(_ads->ShowInterstitial("switched off"));
    EXPECT_TRUE(_ads->ShowRewardedVideo("hint"));
    // Refused because the video is on the screen. The same call succeeds after the video has
    // closed.
    EXPECT_FALSE(_ads->ShowCrossPromo());
    _app.stepFor(5.1f);
    Tap("Close");
    _app.stepFor(0.1f);
    // "completed" has to come before "closed", because whoever gives the reward on closing must
    // already know that it was earned.
    Expect({"rewarded showing", "rewarded shown", "rewarded completed", "rewarded closed"});

    EXPECT_TRUE(_ads->ShowCrossPromo());
    _app.stepFor(0.1f);
    Tap("Close");
    _app.stepFor(0.1f);
    Expect({"promo showing", "promo shown", "promo closed"});

    // Without a network a video counts as not ready, even though the plugin has one.
    _app.device().setReachability(engine::Reachability::None);
    EXPECT_FALSE(_ads->IsRewardedReady("hint"));
    EXPECT_FALSE(_ads->ShowRewardedVideo("hint"));
}

TEST_F(AdsTest, AnAdvertisementThatFailsOrVanishesIsOver) {
    _ads->SetInterstitialEnable(true);
    _ads->SetRewardedEnable(true);
    StartAds();
    // Written after the start and still in effect, so the behaviour can change from one
    // advertisement to the next.
    WriteDeviceFile("facts.jsonc", R"({ "advertisements": "fail" })");
    _ads->ShowRewardedVideo("hint", Caller());
    EXPECT_TRUE(_ads->IsRewardedShown());
    _app.stepFor(0.1f);
    EXPECT_FALSE(_ads->IsRewardedShown());
    // The call itself only reports "showing". The failure follows with the next step and ends the
    // shown state.
    Expect({"rewarded showing", "caller showing", "rewarded noads", "caller noads"});

    WriteDeviceFile("facts.jsonc", R"({ "advertisements": "vanish" })");
    _ads->ShowInterstitial("level_end", Caller());
    _app.stepFor(9);  // 5 seconds of it, and some of silence
    // The plugin never reports the end of this one. After 9 seconds the manager still waits, and
    // by 11 it has given up and reports "closed" itself, so that the caller isn't left hanging.
    EXPECT_TRUE(_ads->IsInterstitialShown());
    _app.stepFor(2);
    EXPECT_FALSE(_ads->IsInterstitialShown());
    Expect({"interstitial showing", "caller showing", "interstitial shown", "caller shown", "interstitial closed",
            "caller closed"});
}

TEST_F(AdsTest, AVideoGoesOnWhenThereIsNoAdvertisementOfAnotherKind) {
    _ads->SetRewardedEnable(true);
    StartAds();
    _ads->ShowRewardedVideo("hint", Caller());
    _app.stepFor(0.1f);
    // News about interstitials arrives while a rewarded video runs. Its caller must not take this
    // "noads" for its own.
    standin::SendMessage("VAInterstitialStateChanged", R"({"state":"noads"})");
    _app.stepFor(0.1f);
    // What was heard up to here is covered by other tests. Only the proper end of the video
    // counts.
    _heard.clear();
    _app.stepFor(5);
    Tap("Close");
    _app.stepFor(0.1f);
    Expect({"rewarded completed", "caller completed", "rewarded closed", "caller closed"});
}

TEST_F(AdsTest, TheLatestSwitchHolds) {
    _ads->SetBannerEnable(true);
    // The listener switches the banner off during initialization, after the earlier wish to switch
    // it on. The later wish must win.
    _ads->Initialized().subscribe([this](auto&) { _ads->SetBannerEnable(false); });
    StartAds();
    EXPECT_FALSE(_ads->IsBannerEnable());
}

TEST_F(AdsTest, WhatIsAskedForEarlyHappensOnceThePluginIsReady) {
    // Three switches before the start come to one call of the plugin, since only the last one is
    // carried out.
    for (const bool enable : {true, false, true}) _ads->SetBannerEnable(enable);
    _ads->SetInterstitialEnable(false);
    _ads->SetSafeAreaBannerEnabled(true);
    _ads->ShowBanner(NimboBannerPosition::top, "first");
    _ads->ShowBanner(NimboBannerPosition::bottom, "game_screen");
    _ads->SetBannerNormalizedRect({0, 0, 1, 0.05f}, false);
    EXPECT_EQ(_ads->GetBannerHeight(), 117);
    // Reports what is in force, not what was wished for: the banner is requested but not yet
    // enabled.
    EXPECT_FALSE(_ads->IsBannerEnable());
    StartAds();
    EXPECT_EQ(Calls("EnableBanner"), 1u);
    // Interstitials are off to begin with, so switching them off needs no call.
    EXPECT_EQ(Calls("DisableInterstitial"), 0u);
    EXPECT_EQ(Calls("GetBannerHeight"), 1u);
    // The banner is moved by the safe area, rounded up to whole units so that it doesn't reach
    // into it.
    const auto inset = std::to_string(static_cast<int>(std::ceil(core::ScreenUtils::SafeArea().y)));
    ASSERT_EQ(Calls("ShowBanner"), 1u);
    // Of the two early calls only the second is carried out, with its own place and position.
    EXPECT_EQ(Journal::Calls("AdsPlugin.ShowBanner")[0].text(), "[\"game_screen\",\"BOTTOM\"," + inset + "]");
    EXPECT_TRUE(_ads->IsBannerShown());

    _ads->SetBannerEnable(false);
    _ads->HideBanner();
    // While banners are switched off, a request to show one has no visible effect.
    _ads->ShowBanner(NimboBannerPosition::bottom, "game_screen");
    EXPECT_FALSE(_ads->IsBannerShown());
}

TEST_F(AdsTest, ABannerRectangleIsAPartOfTheScreen) {
    engine::Object& canvas = engine::Object::create("Canvas");
    canvas.add<engine::Canvas>();
    auto& place = engine::Object::create("Place", &canvas).rect();
    place.setAnchors({0, 0}, {1, 0.25f});
    // With no extra size the rectangle is exactly the one between its anchors.
    place.setSizeDelta({0, 0});
    // The anchors count from the bottom and the result from the top: the lowest quarter begins at
    // 1 - 0.25 = 0.75.
    EXPECT_EQ(AdsManager::GetNativeAdPos(place), (engine::Rect{0, 0.75f, 1, 0.25f}));
    place.setAnchors({0.75f, 0}, {1, 0.25f});
    EXPECT_EQ(AdsManager::GetNativeAdPos(place), (engine::Rect{0, 0.75f, 1, 0.25f}));
}

}  // namespace
