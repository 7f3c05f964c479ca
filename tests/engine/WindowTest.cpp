/*
 * Runs the application with a real SDL window and checks it from outside: pixels are read back
 * with OpenGL, and mouse, key and quit events go through SDL's queue to be taken up by the next
 * step. Two further tests start child processes, because what they check is how a process ends:
 * its exit code and its message on stderr.
 */
#include "engine/platform/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <sys/file.h>

#include "Display.h"
#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/platform/Tasks.h"

namespace {

using namespace engine;

TEST(WindowTest, PlaysTheDevice) {
    const Display display;
    const auto data = std::filesystem::temp_directory_path() / fmt::format("quillora-window-{}", getpid());
    {
        ApplicationSettings settings;
        settings.window = true;
        settings.data = data;
        Application application(settings);
        application.renderer().setClearColor({1, 0.5f, 0, 1});
        application.step();
        SDL_Window* window = SDL_GetWindowFromID(1);
        ASSERT_TRUE(window);
        Vec2i size;
        SDL_GetWindowSize(window, &size.x, &size.y);
        EXPECT_EQ(size.y, 760);
        // The width is in whole pixels: 760 * 1080 / 2340 is 350.8, and a window 351 wide gives
        // 0.4618 against 0.4615, within the tolerance.
        EXPECT_NEAR(static_cast<float>(size.x) / size.y, 1080.f / 2340, 0.002f);

        const auto pixel = [&] {
            Color32 read;
            glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
            glReadPixels(size.x / 2, size.y / 2, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &read);
            return read;
        };
        EXPECT_EQ(pixel(), Color32(255, 128, 0));

        // The last picture stays until the next scene is there.
        application.scenes().add("next", "");
        application.renderer().setClearColor({0, 0.5f, 1, 1});
        application.post([&] { application.scenes().loadLater(0); });
        application.step();
        EXPECT_EQ(pixel(), Color32(255, 128, 0));
        application.step();
        EXPECT_EQ(pixel(), Color32(0, 128, 255));

        // What the player does with mouse and keys reaches the game in the device's pixels.
        SDL_Event press{};
        press.type = SDL_MOUSEBUTTONDOWN;
        press.button.button = SDL_BUTTON_LEFT;
        press.button.x = size.x / 2;
        press.button.y = size.y / 4;
        SDL_PushEvent(&press);
        SDL_Event escape{};
        escape.type = SDL_KEYDOWN;
        escape.key.keysym.sym = SDLK_ESCAPE;
        SDL_PushEvent(&escape);
        application.step();
        ASSERT_EQ(application.input().touches().size(), 1u);
        EXPECT_NEAR(application.input().touches()[0].position.x, 540, 4);
        // The press lies a quarter down the window, yet y arrives as 1755 of 2340, three quarters,
        // because touches count from the bottom. One window pixel covers about 3 device pixels
        // (2340 / 760), which the tolerance of 4 allows for.
        EXPECT_NEAR(application.input().touches()[0].position.y, 1755, 4);
        EXPECT_TRUE(application.input().wasPressed(Key::Back));

        application.device().use(DeviceProfile::named("tablet sideways"));
        application.step();
        SDL_GetWindowSize(window, &size.x, &size.y);
        EXPECT_NEAR(static_cast<float>(size.x) / size.y, 1.6f, 0.01f);

        SDL_Event close{};
        close.type = SDL_QUIT;
        SDL_PushEvent(&close);
        // The quit event is queued first, so that run() has a reason to return.
        application.run();
    }
    // Done after the block, so that the application has been destroyed before its folder goes.
    std::filesystem::remove_all(data);
}

/// In another process, which ends with it.
void openWindow(const std::filesystem::path& data) {
    ApplicationSettings settings;
    settings.window = true;
    settings.data = data;
    try {
        Application application(settings);
    } catch (const std::exception& error) {
        std::fputs(error.what(), stderr);
        std::exit(1);
    }
    // Reached when the window did open; the code 0 then fails the test, which expects 1.
    std::exit(0);
}

TEST(WindowTest, AProgramThatCantBeSeenOrIsOpenAlreadySaysSoAndEnds) {
    // This style starts the binary anew and runs the test again up to the death statement, so the
    // child repeats the lines before it.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    unsetenv("SDL_VIDEODRIVER");
    setenv("DISPLAY", ":4711", 1);
    const auto folder = std::filesystem::temp_directory_path() / "quillora-open";
    std::filesystem::create_directories(folder);
    const int open = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Without LOCK_NB the child, repeating this line, would wait for the lock its parent holds
    // while the parent waits for the child.
    flock(open, LOCK_EX | LOCK_NB);  // as another game does
    // The display is out of reach here as well, so the lock has to be checked before the window is
    // opened.
    EXPECT_EXIT(openWindow(folder), testing::ExitedWithCode(1), "open already");
    close(open);
    EXPECT_EXIT(openWindow(folder), testing::ExitedWithCode(1), "no display can be reached");
    unsetenv("DISPLAY");
    std::filesystem::remove_all(folder);
}

TEST(WindowTest, ExitWaitsForNoWorker) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto exit = [] {
        Application application;
        application.tasks().run([] {}).wait();
        // std::exit doesn't unwind the stack, so the application isn't destroyed and its tasks
        // haven't been shut down when the process ends.
        std::exit(3);
    };
    EXPECT_EXIT(exit(), testing::ExitedWithCode(3), "");
}

}  // namespace
