/*
 * Runs the game from the command line. It reads options in pairs of name and value, makes the
 * program, sets the clock if a date was given, loads the first scene and stays in the engine's
 * loop until that ends. Exit codes are 0 for a normal end or a call for help, 2 for wrong options
 * and 1 for an exception.
 */
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "app/Program.h"
#include "core/extensions/DateOption.h"
#include "engine/platform/Window.h"

namespace {

constexpr char Usage[] = R"(usage: quillora [--data <folder>] [--device <name>] [--language <code>] [--date <date>]

  --data       where the game keeps what it saves; a new folder starts it fresh
  --device     phone, "small phone", "narrow phone", "wide phone" or tablet
  --language   of the device, such as fr or en-GB
  --date       at which the clock starts, in local time: 2026-03-31, or "2026-03-31 23:58"
)";

/// And so without a terminal that shows what it writes. A script must not wait for somebody who closes a message.
bool isFromMenu() {
    // Desktop launchers set these for what they start. A terminal opened from a menu can pass them
    // on to its own programs, so they count only when errors don't go to a terminal.
    constexpr const char* Signs[] = {"DESKTOP_STARTUP_ID", "XDG_ACTIVATION_TOKEN", "GIO_LAUNCHED_DESKTOP_FILE"};
    const auto isSet = [](const char* name) { return std::getenv(name) != nullptr; };
    return !isatty(STDERR_FILENO) && std::ranges::any_of(Signs, isSet);
}

}  // namespace

int main(int count, char** arguments) try {
    // Or the room in which large pictures were unpacked stays with the program for good.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);
    quillora::app::ProgramOptions options;
    options.Settings.window = true;
    std::optional<quillora::core::DateTime> date;
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = arguments[i];
        // An empty value counts as none: both "--data" at the very end and "--language" followed
        // by "" lead to the usage text.
        const bool hasValue = i + 1 < count && *arguments[i + 1];
        if (hasValue && name == "--data")
            options.Settings.data = std::filesystem::absolute(arguments[i + 1]);
        else if (hasValue && name == "--device")
            options.Device = arguments[i + 1];
        else if (hasValue && name == "--language")
            options.Language = arguments[i + 1];
        else if (hasValue && name == "--date")
            date = quillora::extensions::ParseDateOption(arguments[i + 1]);
        else {
            std::fputs(Usage, stderr);
            // No branch above knows "--help", so it arrives here as well.
            return name == "--help" ? 0 : 2;
        }
    }
    quillora::app::Program program(options);
    // A tick is a tenth of a microsecond: 10,000,000 ticks after the epoch become 1,000,000
    // microseconds. This needs the application that the program has just made, and comes before
    // the first scene can read the clock.
    if (date) engine::app().clock().setUtcMicroseconds((date->Ticks() - date->UnixEpochTicks) / 10);
    program.Start();
    engine::app().run();
} catch (const std::exception& error) {
    // The program, if it was made, has already been destroyed here, as a function's locals go
    // before its handler runs.
    std::fprintf(stderr, "%s\n", error.what());
    if (isFromMenu()) engine::Window::showError("Quillora", error.what());
    return 1;
}
