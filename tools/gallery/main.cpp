// Shows each thing the program can draw in a small scene of its own: in a window to try by hand, or as PNG files.
//
//   gallery [scene]                       a window; the arrows at its top take the next scene
//   gallery --pictures <folder> [scene]   the files, without a display
//   gallery --check                       loads every template and settings record there is, and names the bad ones
//
// With any of these: --device <name>, such as "tablet sideways", --language <code>, such as ar, and
// --theme <name>, such as Night.

#include <cstdio>
#include <filesystem>

#include "Film.h"
#include "Language.h"
#include "Look.h"
#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/object/Object.h"
#include "engine/platform/Device.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace {

using namespace engine;

constexpr char Folder[] = "gallery/scenes/";

std::vector<std::string> sceneNames(const std::string& wanted) {
    std::vector<std::string> names;
    for (const std::string& file : app().assets().files().files())
        if (file.starts_with(Folder) && file.find(wanted, std::size(Folder) - 1) != std::string::npos)
            names.push_back(file.substr(std::size(Folder) - 1, file.rfind('.') - std::size(Folder) + 1));
    return names;
}

/// The gallery's frame with one scene in it.
class Frame {
public:
    explicit Frame(std::vector<std::string> names) : _names(std::move(names)) {
        _frame = &app().assets().get<Template>("gallery/frame").instantiate();
        _frame->find("Area/Bar/Back")->get<Button>()->onClick.subscribe([this] { Turn(-1); });
        _frame->find("Area/Bar/Next")->get<Button>()->onClick.subscribe([this] { Turn(1); });
        Turn(0);
    }
    ~Frame() {
        if (_frame) _frame->destroy();
        app().step();
    }

    Object& Scene() { return *_scene; }
    void Turn(int by) {
        _index = (_index + by + _names.size()) % _names.size();
        if (_scene) _scene->destroy();
        _frame->find("Area/Bar/Name")->get<Label>()->setText(_names[_index]);
        _scene = &app().assets().get<Template>(Folder + _names[_index]).instantiate(_frame->find("Area/Stage"));
    }

private:
    std::vector<std::string> _names;
    std::size_t _index = 0;
    Ref<Object> _frame, _scene;
};

Picture besideEachOther(const std::vector<Picture>& pictures) {
    Picture strip{{0, pictures.front().size.y}, {}};
    for (const Picture& picture : pictures) strip.size.x += picture.size.x;
    strip.pixels.reserve(static_cast<std::size_t>(strip.size.x) * strip.size.y);
    for (int y = 0; y < strip.size.y; ++y)
        for (const Picture& picture : pictures) {
            const auto row = picture.pixels.begin() + static_cast<std::ptrdiff_t>(y) * picture.size.x;
            strip.pixels.insert(strip.pixels.end(), row, row + picture.size.x);
        }
    return strip;
}

void savePictures(const std::filesystem::path& folder, const std::vector<std::string>& names) {
    std::filesystem::create_directories(folder);
    for (const std::string& name : names) {
        Frame frame({name});
        const auto* film = frame.Scene().get<gallery::Film>();
        const std::vector<float> times = film ? film->Times() : std::vector<float>{0.5f};
        std::vector<Picture> pictures;
        float now = 0;
        for (const float time : times) {
            app().stepFor(time - now);
            now = time;
            pictures.push_back(app().renderer().capture());
        }
        const auto file = folder / (name + ".png");
        besideEachOther(pictures).save(file);
        std::printf("%s\n", file.c_str());
    }
}

/// How many data files are bad: they can't be read, or log an error when a copy is made and destroyed.
int check() {
    int bad = 0, good = 0;
    bool hasFailed = false;
    const Subscription errors = Log::onEntry().subscribe(
        [&](const LogEntry& entry) { hasFailed |= entry.type != LogType::Log && entry.type != LogType::Warning; });
    for (const std::string& file : app().assets().files().files()) {
        if (!file.ends_with(".json")) continue;
        if (file == "ProjectContext.json" || file.starts_with("scenes/")) continue;  // these would start the game
        const std::string name = file.substr(0, file.rfind('.'));
        guarded([&] {
            if (auto* asset = app().assets().find<Template>(name))
                asset->instantiate().destroy();
            else
                app().assets().get<Settings>(name);
        });
        app().step();
        if (hasFailed) std::printf("FAILED %s\n", file.c_str());
        ++(std::exchange(hasFailed, false) ? bad : good);
    }
    std::printf("%d passed, %d failed\n", good, bad);
    return bad;
}

}  // namespace

int main(int argc, char** argv) try {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    const auto option = [&](std::string_view name) {
        const auto at = std::ranges::find(arguments, name);
        if (arguments.end() - at < 2) return std::string();
        std::string value = at[1];
        arguments.erase(at, at + 2);
        return value;
    };
    const std::string device = option("--device"), language = option("--language"), theme = option("--theme");
    const std::string pictures = option("--pictures"), wanted = arguments.empty() ? "" : arguments[0];
    ApplicationSettings settings;
    settings.name = "quillora-gallery";
    const bool checks = wanted == "--check";
    settings.window = pictures.empty() && !checks && !wanted.starts_with("--");
    if (!pictures.empty()) settings.size = {720, 1560}, settings.density = 280;
    Application application(settings);
    if (!device.empty()) app().device().use(DeviceProfile::named(device));
    gallery::Speak(language);
    gallery::Dress(theme);
    if (checks) return check() == 0 ? 0 : 1;
    const auto names = sceneNames(wanted);
    if (names.empty()) {
        fmt::print(stderr, "There is no scene \"{}\" among {}\n", wanted, fmt::join(sceneNames(""), ", "));
        return 2;
    }
    if (!pictures.empty()) {
        savePictures(pictures, names);
        return 0;
    }
    Frame frame(names);
    application.run();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
