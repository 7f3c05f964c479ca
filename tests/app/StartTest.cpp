#include "player/GamePlayer.h"
#include "shell/scenes/SceneHelper.h"

namespace quillora::app {
namespace {

using StartTest = GameTest;

TEST_F(StartTest, AsksForConsentOnceAndInTheDevicesLanguage) {
    setFact("consent", "ask");
    setLanguage("de");
    start();
    wait(5);
    EXPECT_EQ(screen(), "");
    tapText("Ablehnen");
    waitForScreen("splash_window");

    quit();
    startInMenu();
    EXPECT_FALSE(sees("Ablehnen"));
}

TEST_F(StartTest, TheSplashTakesItsOwnTimeWhateverTheNetworkDoes) {
    const std::pair<Services, bool> networks[] = {
        {Services::Down, false}, {Services::Down, true}, {Services::Up, true}, {Services::Silent, true}};
    for (const auto& [services, online] : networks) {
        SCOPED_TRACE(fmt::format("services {}, online {}", static_cast<int>(services), online));
        setServices(services);
        setOnline(online);
        startInMenu();
        EXPECT_GT(engine::app().clock().realTime(), 0.9);
        EXPECT_LT(engine::app().clock().realTime(), 1.1);
        EXPECT_EQ(core::DependencyResolver::WhoWaits(), std::vector<std::string>());
        quit();
    }
}

}  // namespace
}  // namespace quillora::app
