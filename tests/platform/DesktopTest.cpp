/*
 * Runs the program in a real window under openbox and drives it with xdotool, so that focus,
 * minimising, key repeat and processor use come from the system. Time is real here: input arrives
 * while the test sleeps, and the program sees it in the steps between the sleeps. The one test
 * follows a session through background and return, then measures what an idle screen costs.
 */
#include <ctime>
#include <thread>

#include "Display.h"
#include "core/app/ApplicationUtils.h"
#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "platform/Services.h"

namespace {

using namespace std::chrono_literals;

/// A display with a window manager, without which no window is ever minimised.
class Desktop {
protected:
    Desktop() {
        // Waits up to 3000 times 10 ms, or 30 seconds, for the file that openbox's startup command
        // creates.
        for (int i = 0; i < 3000 && !std::filesystem::exists(_home.path / "ready"); ++i)
            std::this_thread::sleep_for(10ms);
    }

private:
    // The order of these members matters: the command needs the folder's path, and the window
    // manager needs both the command and the display.
    TemporaryFolder _home;
    Display _display;
    std::string _announce = "touch " + (_home.path / "ready").string();
    Process _manager{{"openbox", "--startup", _announce.c_str()}};
};

/// The program in a real window, with a real mouse and keyboard.
class DesktopTest : Desktop, public ServicesTest {
protected:
    // Desktop is the first base, so the display and its window manager exist before ServicesTest
    // opens the window.
    DesktopTest() : ServicesTest(true) {}

    static void Player(const std::string& deeds) { ASSERT_EQ(std::system(("xdotool " + deeds).c_str()), 0) << deeds; }
    void Pass(std::chrono::milliseconds time) {
        for (; time > 0ms; time -= 10ms) {
            std::this_thread::sleep_for(10ms);
            _app.step(0.01f);
        }
    }
    bool Soon(const std::function<bool()>& condition) {
        // Gives up after about 20 seconds. The condition is asked again for the result, so it must
        // not change anything.
        for (int i = 0; i < 2000 && !condition(); ++i) Pass(10ms);
        return condition();
    }
};

TEST_F(DesktopTest, TheBackKeyEndsASessionAndTheReturnStartsOneOnAScreenThatCostsNothing) {
    WriteDeviceFile("facts.jsonc", R"({"session_seconds":0.5,"consent":"accepted"})");
    std::vector<std::string> heard;
    const auto hear = [&](auto state) { heard.emplace_back(engine::enumName(state)); };
    _controller->AppStateChanged().subscribe(hear);
    _controller->SessionStateChanged().subscribe(hear);
    const auto expect = [&](std::vector<std::string> expected) {
        Soon([&] { return heard.size() >= expected.size(); });
        EXPECT_EQ(std::exchange(heard, {}), expected);
    };
    engine::Object& screen = engine::Object::create("Screen");
    screen.add<engine::Canvas>();
    screen.add<engine::Image>();
    int clicks = 0, backs = 0;
    screen.add<engine::Button>().onClick.subscribe([&] { ++clicks; });
    _app.routines().start([&]() -> engine::Routine {
        // Escape is held for a second below and may count once, so repeats of a held key are no
        // new presses.
        for (;; co_await engine::nextFrame()) backs += _app.input().wasPressed(engine::Key::Back);
    });
    Start();
    expect({"foreground", "started"});

    Pass(500ms);  // a click that comes with the focus only brings the window forward
    Player("mousemove 640 400 click 1 keydown Escape");
    Pass(1s);
    Player("keyup Escape mousedown 1");
    ASSERT_TRUE(Soon([&] { return clicks == 1 && _app.input().isTouching(); }));
    EXPECT_EQ(backs, 1);

    utils::ApplicationUtils::GoToBackground();
    expect({"background", "may_stop"});
    EXPECT_NE(std::system("xdotool search --onlyvisible --name quillora"), 0);
    // The button is released while the window is hidden, so the program must let go of the touch
    // by itself, and this click must not be counted.
    Player("mouseup 1 click 1");
    // Longer than the 0.5 seconds set as session_seconds, so the return starts a second session.
    Pass(600ms);
    Player("search --name quillora windowactivate");
    expect({"stopped", "foreground", "started"});
    EXPECT_EQ(_controller->SessionNumber(), 2);
    EXPECT_FALSE(_app.input().isTouching());
    Pass(500ms);
    EXPECT_EQ(clicks, 1);

    _app.routines().start([&]() -> engine::Routine {
        co_await engine::realSeconds(1);
        _app.quit();
    });
    // std::clock counts processor time, not elapsed time. One second of run() may use at most a
    // quarter of a second of it.
    const std::clock_t before = std::clock();
    _app.run();
    EXPECT_LT(static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC, 0.25);
}

}  // namespace
