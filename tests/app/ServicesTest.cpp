#include "LiveEvents.h"
#include "app/features/EventsCoreDeeplinkController.h"
#include "engine/platform/Device.h"
#include "game/flow/GameController.h"
#include "game_data/profile/UserProfileManager.h"
#include "platform/standin/StandIn.h"
#include "player/GamePlayer.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/scenes/SceneHelper.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "shell/services/ZendeskWrapper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/motion/CoroutineUtils.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::app {
namespace {

using Texts = std::vector<std::string>;

class ServicesTest : public GameTest {
protected:
    // A test that wants an interstitial at once has to lower this pause to 0 first.
    ServicesTest() { setFact("interstitial_pause_seconds", 600); }

    void StartGame() {
        service<game::GameController>().RequestGameStart(game::GameMode::Default, "main_screen", std::nullopt, true);
        waitForScreen("game_screen");
    }
    // The date moves between leaving and returning, so the game sees the whole time as absence.
    // The half second afterwards gives the screens time to react.
    void StayAway(int seconds) {
        leave();
        setDate(date().AddSeconds(seconds));
        comeBack();
        wait(0.5f);
    }
    bool SeesBanner() const { return sees("Test banner"); }
};

TEST_F(ServicesTest, ALinkOpensItsTargetFromTheMainMenuOnly) {
    // The link is set while the game is away, so it is there when the return looks for it.
    const auto arriveBy = [this](const char* link) {
        leave();
        setFact("deeplink", link);
        comeBack();
    };
    setFact("deeplink", "game://at_launch");
    startInMenu();
    quit();
    start();
    LiveEvents events;
    // The feature is added after start() but before the menu is reached. With startInMenu() the
    // menu would be there first, and the launch link would have had no one to open it.
    service<shell::DeeplinkHandler>().AddFeature(std::make_shared<EventsCoreDeeplinkController>(&events));
    waitForScreen("main_screen");
    EXPECT_EQ(events.opened, Texts{"game://at_launch"});

    kit::CommonPopups::OpenNoInternetPopupStatic();
    arriveBy("game://over_a_popup");
    tapText(text("common_ok"));
    waitForScreen("main_screen");
    // One more return to the free menu: the link that came over the popup is dropped and not kept
    // for later, as the final list shows.
    StayAway(1);
    arriveBy("game://in_the_menu");
    StartGame();
    arriveBy("game://in_a_game");
    EXPECT_EQ(events.opened, (Texts{"game://at_launch", "game://in_the_menu"}));
}

TEST_F(ServicesTest, TheProfileDecidesOnSoundVibrationAndTheScreensLock) {
    // Asks for one vibration and returns the number played since the test began, so an unchanged
    // number means that the request was silent.
    const auto vibrations = [this] {
        service<shell::IVibrationManager>().Vibrate(shell::VibrationType::Success);
        return Journal::Calls("Haptics.Play").size();
    };
    startInMenu();
    EXPECT_EQ(vibrations(), 1u);
    EXPECT_TRUE(engine::app().device().isKeptAwake());
    EXPECT_FALSE(service<shell::SoundManager>().SoundMute());

    auto& profile = service<game::UserProfileManager>();
    profile.SetVibration(false);
    // Autolock is the opposite of being kept awake: switching it on lets the device lock its
    // screen.
    profile.SetAutolock(true);
    profile.SetSound(false);
    EXPECT_EQ(vibrations(), 1u);
    EXPECT_FALSE(engine::app().device().isKeptAwake());

    quit();
    startInMenu();
    // The Journal outlives the restart, so the one vibration from before is still counted and no
    // second one has joined it.
    EXPECT_EQ(vibrations(), 1u);
    EXPECT_TRUE(service<shell::SoundManager>().SoundMute());
}

TEST_F(ServicesTest, RepliesOfTheSupportDeskAreCountedOnComingBack) {
    startInMenu();
    auto& desk = service<shell::ZendeskWrapper>();
    std::vector<int> counts;
    desk.MessagesCountChanged.subscribe([&](int count) { counts.push_back(count); });
    // The second 3 changes nothing and isn't announced, so three visits give two calls, with 3 and
    // 0.
    for (const int replies : {3, 3, 0}) {
        setFact("unread_replies", replies);
        desk.ShowUserTickets(0);
        tapText("Back to the game");
        wait(1);
        StayAway(120);
    }
    EXPECT_EQ(counts, (std::vector{3, 0}));
    // This stays true after the count has gone back to 0.
    EXPECT_TRUE(desk.IsMessageReceivedAtLeastOnce());
}

TEST_F(ServicesTest, OtherGamesAreShownMutedAndOnceASession) {
    setFact("cross_promo", true);
    startInMenu();
    waitForText("Test advertisement");
    wait(0.1f);
    EXPECT_TRUE(service<shell::SoundManager>().SoundMute());
    tapText("Close");
    wait(1);
    EXPECT_FALSE(service<shell::SoundManager>().SoundMute());

    // An absence that ends over a popup shows no advertisement, not even after the popup is
    // closed. The next one, which ends in the free menu, does.
    kit::CommonPopups::OpenNoInternetPopupStatic();
    StayAway(60);
    tapText(text("common_ok"));
    wait(1);
    EXPECT_FALSE(sees("Test advertisement"));
    StayAway(60);
    EXPECT_TRUE(sees("Test advertisement"));
}

TEST_F(ServicesTest, TheBannerKeepsToTheGameAndOutOfTheWayOfAdvertisements) {
    startInMenu();
    EXPECT_FALSE(SeesBanner());
    StartGame();
    waitUntil("the banner", [this] { return SeesBanner(); });

    setFact("interstitial_pause_seconds", 0);
    service<shell::DudurazarAdsManager>().ShowInterstitial("game_over");
    wait(1);
    // The back key is pressed while the advertisement covers the game; it must not leave the game
    // underneath.
    back();
    EXPECT_EQ(screen(), "game_screen");
    EXPECT_FALSE(SeesBanner());
    tapText("Close");
    wait(1);
    EXPECT_TRUE(SeesBanner());

    back();
    waitForScreen("main_screen");
    wait(1);
    EXPECT_FALSE(SeesBanner());

    // Left after a frame.
    setFact("interstitial_pause_seconds", 600);
    StartGame();
    waitUntil("the banner", [this] { return SeesBanner(); });
    kit::CoroutineUtils::DoAfterFrame(&service<ui::WindowsManager>(),
                                      [this] { service<game::GameController>().OpenMainScreen(); });
    waitForScreen("main_screen");
    // The extra second would let a banner that arrives late show itself in the menu.
    wait(1);
    EXPECT_FALSE(SeesBanner());
}

TEST_F(ServicesTest, AQuarterOfAnHourAwayLeadsFromAGameToTheMenu) {
    startInMenu();
    StartGame();
    // The limit is 15 × 60 = 900 seconds. 899 keeps the game open and 901 leads to the menu; each
    // absence is counted on its own, not added to the last.
    StayAway(899);
    EXPECT_EQ(screen(), "game_screen");
    StayAway(901);
    EXPECT_EQ(screen(), "main_screen");
}

// Show and Hide fail in the same check on a null reference but are separate callers, which is what
// has to keep their two reports apart.
void Show(engine::Ref<engine::Object> object) {
    object->setActive(true);
}
void Hide(engine::Ref<engine::Object> object) {
    object->setActive(false);
}

TEST_F(ServicesTest, ErrorsThatTheSameCheckOfTheEngineFindsAreReportedEach) {
    allowError("MissingReference");
    start();
    // Each call is guarded by itself, so the first failure doesn't keep the second from running.
    for (const auto fault : {Show, Hide}) engine::guarded([&] { fault(nullptr); });
    const auto reports = Journal::Calls("Crashlytics.LogGameboxException");
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_TRUE(reports[1].items().at(0).at("message").asString().starts_with("MissingReference"));
}

}  // namespace
}  // namespace quillora::app
