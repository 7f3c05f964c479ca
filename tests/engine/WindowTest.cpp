#include "engine/platform/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>

#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"

namespace {

using namespace engine;

/// A display in memory, which ends with its last window; `name` is empty where there is no such program.
class Display {
public:
    Display() {
        int ends[2];
        if (pipe(ends) != 0) return;
        const std::string number = std::to_string(ends[1]);
        const char* command[] = {"Xvfb", "-displayfd",  number.c_str(), "-screen",
                                 "0",    "1280x800x24", "-terminate",   nullptr};
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        for (const int output : {1, 2}) posix_spawn_file_actions_addopen(&quiet, output, "/dev/null", O_WRONLY, 0);
        if (posix_spawnp(&_process, command[0], &quiet, nullptr, const_cast<char**>(command), environ) != 0)
            _process = 0;
        posix_spawn_file_actions_destroy(&quiet);
        close(ends[1]);
        char line[16] = {};
        if (_process && read(ends[0], line, sizeof(line) - 1) > 0) name = ":" + std::to_string(std::atoi(line));
        close(ends[0]);
    }
    ~Display() {
        if (!_process) return;
        kill(_process, SIGTERM);
        waitpid(_process, nullptr, 0);
    }
    std::string name;

private:
    pid_t _process = 0;
};

TEST(WindowTest, PlaysTheDevice) {
    const Display display;
    if (display.name.empty()) GTEST_SKIP() << "Xvfb is missing";
    // A picture in memory keeps the graphics driver loaded, so that the leak check knows what it leaves behind.
    Application().renderer().capture();
    setenv("DISPLAY", display.name.c_str(), 1);
    setenv("SDL_VIDEODRIVER", "x11", 1);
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
        EXPECT_NEAR(static_cast<float>(size.x) / size.y, 1080.f / 2340, 0.002f);

        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
        Color32 pixel;
        glReadPixels(size.x / 2, size.y / 2, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
        EXPECT_EQ(pixel, Color32(255, 128, 0));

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
        EXPECT_NEAR(application.input().touches()[0].position.y, 1755, 4);
        EXPECT_TRUE(application.input().wasPressed(Key::Back));

        application.device().use(DeviceProfile::named("tablet sideways"));
        application.step();
        SDL_GetWindowSize(window, &size.x, &size.y);
        EXPECT_NEAR(static_cast<float>(size.x) / size.y, 1.6f, 0.01f);

        SDL_Event close{};
        close.type = SDL_QUIT;
        SDL_PushEvent(&close);
        application.run();
    }
    std::filesystem::remove_all(data);
}

}  // namespace
