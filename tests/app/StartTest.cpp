/*
 * Starts the game under unusual conditions: consent still open, various networks, a damaged
 * language setting and no connection at all. Conditions are set before start(), and the test then
 * waits for the screen that must appear.
 */
#include "engine/platform/Files.h"
#include "player/GamePlayer.h"

namespace quillora::app {
namespace {

using StartTest = GameTest;

TEST_F(StartTest, AsksForConsentOnceAndInTheDevicesLanguage) {
    setFact("consent", "ask");
    setLanguage("de");
    start();
    wait(5);
    // Five seconds on there is still no screen: the start waits for the answer.
    EXPECT_EQ(screen(), "");
    tapText("Ablehnen");
    waitForScreen("splash_window");

    quit();
    startInMenu();
    EXPECT_FALSE(sees("Ablehnen"));
}

TEST_F(StartTest, TheSplashTakesItsOwnTimeWhateverTheNetworkDoes) {
    startInMenu();
    const std::pair<Services, bool> networks[] = {
        {Services::Down, false}, {Services::Down, true}, {Services::Up, true}, {Services::Silent, true}};
    for (const auto& [services, online] : networks) {
        SCOPED_TRACE(fmt::format("services {}, online {}", static_cast<int>(services), online));
        quit();
        setServices(services);
        setOnline(online);
        start();
        waitUntil("the menu", [this] { return screen() == "main_screen"; });
        // The clock is close to one second in all four cases, so even silent services don't hold
        // the splash up.
        EXPECT_NEAR(engine::app().clock().realTime(), 1, 0.1);
        EXPECT_EQ(core::DependencyResolver::WhoWaits(), std::vector<std::string>());
    }
}

TEST_F(StartTest, ASavedLanguageThatTheGameDoesntOfferCountsAsNone) {
    startInMenu();
    quit();
    for (const auto& file : std::filesystem::directory_iterator(dataFolder() / "files/save")) {
        if (!file.path().filename().native().starts_with("UserProfileData")) continue;
        auto profile = engine::loadFile(file);
        const std::string_view text(reinterpret_cast<const char*>(profile.data()), profile.size());
        // Flipping the lowest bit turns "en-US" into "dn-US", a language of the same length that
        // isn't offered. If the text isn't found, at() throws instead of damaging another byte.
        profile.at(text.find("en-US")) ^= std::byte{1};
        engine::replaceFile(file, profile);
    }
    start();
    waitForScreen("main_screen");
    EXPECT_TRUE(sees(text("main_play")));
}

TEST_F(StartTest, TheVeryFirstStartNeedsNoNetwork) {
    setOnline(false);
    start();
    waitForScreen("game_screen", 5);
}

}  // namespace
}  // namespace quillora::app
