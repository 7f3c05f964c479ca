#include <cstdio>

#include "app/Program.h"

namespace {

constexpr char Usage[] = R"(usage: quillora [--data <folder>] [--device <name>] [--language <code>]

  --data       where the game keeps what it saves; a new folder starts it fresh
  --device     phone, "small phone" or tablet
  --language   of the device, such as fr or en-GB
)";

}  // namespace

int main(int count, char** arguments) try {
    quillora::app::ProgramOptions options;
    options.Settings.window = true;
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = arguments[i];
        const bool hasValue = i + 1 < count;
        if (hasValue && name == "--data")
            options.Settings.data = std::filesystem::absolute(arguments[i + 1]);
        else if (hasValue && name == "--device")
            options.Device = arguments[i + 1];
        else if (hasValue && name == "--language")
            options.Language = arguments[i + 1];
        else {
            std::fputs(Usage, stderr);
            return name == "--help" ? 0 : 2;
        }
    }
    quillora::app::Program program(options);
    program.Start();
    engine::app().run();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
