/*
 * Runs the game inside a test, frame by frame, on a temporary folder that holds its changed
 * assets, its data and the local services' files. Settings are written into that folder or kept in
 * members, and start() hands them to a new program. Every wait goes through waitAtMost() and so
 * through frame(), which steps the game, lets its tasks finish and brings the services' clock
 * along. Looking and tapping work on what is visible, and a tap first waits until its target is at
 * rest. The date and the data outlive the program, so that a restart goes on from both.
 */
#include "player/GamePlayer.h"

#include <fstream>
#include <thread>

#include "app/Program.h"
#include "core/time/VTime.h"
#include "engine/base/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Device.h"
#include "engine/platform/Tasks.h"
#include "game_data/saves/SaveDataManager.h"
#include "localization/ILocalizationController.h"
#include "net/queue/VNetwork.h"
#include "platform/standin/Sheet.h"
#include "services/LocalServices.h"
#include "shell/Constants.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/IWindowController.h"

namespace fs = std::filesystem;
using namespace quillora;

namespace {

constexpr float FrameTime = 1.f / 60;
// Real time, unlike Patience, which counts the game's.
constexpr std::chrono::seconds LeastPatience{20};
constexpr char ServicesInAssets[] = "http://127.0.0.1:8640", Nobody[] = "http://127.0.0.1:1";
constexpr const char* AssetsThatNameServices[] = {"awards/settings.json",
                                                  "contexts/remote_resources.json",
                                                  "daily/settings.json",
                                                  "events/network.json",
                                                  "events/paper_plane_settings.json",
                                                  "multiplayer/network.json",
                                                  "network/tournaments.json",
                                                  "vexa/network.json"};

// mkdtemp writes the unique ending over the six X's, so it needs a string of its own that can be
// changed.
fs::path temporaryFolder() {
    std::string name = (fs::temp_directory_path() / "player-XXXXXX").string();
    return mkdtemp(name.data());
}

std::string readFile(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Leaves a file with the same content untouched, so a start at which no address has changed writes
// nothing.
void writeFile(const fs::path& path, const std::string& content) {
    if (fs::exists(path) && readFile(path) == content) return;
    fs::create_directories(path.parent_path());
    std::ofstream(path) << content;
}

std::string shipped(const fs::path& asset) {
    for (const fs::path& folder : engine::defaultAssetFolders())
        if (fs::exists(folder / asset)) return readFile(folder / asset);
    throw std::runtime_error("There is no asset " + asset.string());
}

// The first match that a finger reaches wins. If none is reachable, the last match is returned, so
// the caller still learns that it is visible: of three covered ones, the third. Null only when
// nothing matches.
template <class T, class Matches>
T* nearest(const std::vector<T*>& visible, Matches matches) {
    T* found = nullptr;
    for (T* each : visible) {
        if (!matches(*each)) continue;
        if (sight::isReachable(*each)) return each;
        found = each;
    }
    return found;
}

}  // namespace

GamePlayer::GamePlayer() : _folder(temporaryFolder()) {
    // Plain messages and warnings pass. Anything graver fails the test, unless it contains one of
    // the allowed parts.
    _log = engine::Log::onEntry().subscribe([this](const engine::LogEntry& entry) {
        if (entry.type == engine::LogType::Log || entry.type == engine::LogType::Warning) return;
        for (const std::string& part : _allowedErrors)
            if (entry.message.find(part) != std::string::npos) return;
        _errors.push_back(entry.message);
        ADD_FAILURE() << "The game logged: " << entry.message << "\n" << entry.stackTrace;
    });
    setenv("TZ", "UTC", 1);  // wherever the tests run
    setFact("interstitial_pause_seconds", 0);
    pointToServices();  // now, as the first start may find the disk full
}

// The program ends while the log is still heard, so errors during its shutdown count too. Only
// then is the folder removed from under it.
GamePlayer::~GamePlayer() {
    quit();
    _log.end();
    std::error_code ignored;
    fs::remove_all(_folder, ignored);
}

// Down drops the services altogether, while Up and Silent keep an existing object. Healing comes
// first, so that an earlier silence ends with Up and the new one isn't undone.
void GamePlayer::setServices(Services state) {
    if (state == Services::Down) return _services.reset();
    if (!_services)
        _services = std::make_unique<services::LocalServices>(engine::defaultAssetFolders(), 0, _folder / "services");
    _services->clock().set(date() + _servicesAhead);
    _services->heal();
    if (state == Services::Silent) _services->spoil("/", services::Fault::Silence);
}

// Another program's address goes before the local services, and without either the assets point to
// Nobody.
void GamePlayer::pointToServices() {
    const std::string address = !_foreignServices.empty() ? _foreignServices : _services ? _services->url("") : Nobody;
    for (const char* asset : AssetsThatNameServices) {
        std::string content = shipped(asset);
        // Goes from the end to the beginning: a replacement of another length then shifts only
        // what has been dealt with, and the new address is never searched again. The size less one
        // leaves out the closing zero, which makes 21 characters.
        for (auto at = content.rfind(ServicesInAssets); at != std::string::npos;
             at = content.rfind(ServicesInAssets, at - 1))
            content.replace(at, std::size(ServicesInAssets) - 1, address);
        writeFile(_folder / "assets" / asset, content);
    }
}

void GamePlayer::change(const std::string& deviceFile, const std::string& key, engine::Value value) {
    setInAsset(fs::path("device") / deviceFile, key, std::move(value));
}

// The first change starts from the shipped asset, later ones from the folder's own copy, so that
// changes to several keys add up.
void GamePlayer::setInAsset(const fs::path& asset, const std::string& key, engine::Value value) {
    const fs::path own = _folder / "assets" / asset;
    auto content = engine::Value::parse(fs::exists(own) ? readFile(own) : shipped(asset));
    content.set(key, std::move(value));
    writeFile(own, content.text());
}

void GamePlayer::setOnline(bool online) {
    _online = online;
    if (isRunning())
        engine::app().device().setReachability(online ? engine::Reachability::LocalNetwork
                                                      : engine::Reachability::None);
}

// A tick is 100 nanoseconds, hence the division by 10: one second is 10,000,000 ticks and
// 1,000,000 microseconds.
void GamePlayer::setDate(core::DateTime date) {
    _date = date;
    if (_services) _services->clock().set(date + _servicesAhead);
    if (isRunning()) engine::app().clock().setUtcMicroseconds((date.Ticks() - core::DateTime::UnixEpochTicks) / 10);
}

// While the game runs its clock is the truth; _date only bridges the time between two runs.
core::DateTime GamePlayer::date() const {
    return isRunning() ? core::VTime::UtcNow() : _date;
}

fs::path GamePlayer::dataFolder() const {
    return _folder / fmt::format("data{}", _kills);
}

void GamePlayer::start() {
    pointToServices();
    app::ProgramOptions options{.Device = _device, .Language = _language};
    options.Settings.data = dataFolder();
    // Each start gets the next seed, so a restart doesn't repeat the run before it, yet the whole
    // test can be repeated: with the seed 1, the starts get 1, 2, 3.
    options.Settings.seed = _seed + _starts++;
    options.Settings.assets.insert(options.Settings.assets.begin(), _folder / "assets");
    tzset();  // reads TZ anew
    _program = std::make_unique<app::Program>(options);
    // The date and the network reach only a program that exists, and must be set before Start() so
    // that its first scene finds them.
    setDate(_date);
    setOnline(_online);
    _program->Start();
    frame();
}

void GamePlayer::startInMenu() {
    start();
    // The tutorial's progress can be changed only once the saves are loaded.
    waitUntil("the saves", [] {
        const auto saves = core::ProjectContext::GetInstance<game::SaveDataManager>();
        return saves && saves->IsInitialized();
    });
    auto& tutorial = service<game::SaveDataManager>().TutorialProgress;
    tutorial.SetTutorialCompleted(true);
    tutorial.SetHintButtonTutorialCompleted(true);
    tutorial.Save(true);
    waitForScreen(shell::Constants::ScreenId::MainScreen);
}

void GamePlayer::quit() {
    // Must come before the reset: afterwards date() would answer the old _date, and the time
    // played would be lost.
    _date = date();
    _program.reset();
}

void GamePlayer::kill() {
    engine::app().tasks().finish();  // or the copy would mix files of different moments
    const fs::path now = _folder / "killed";
    copyData(now);
    killAsOf(now);
}

// Copied files would carry the time of copying, so each gets the time of its original. A file that
// has vanished since then keeps the one it has.
void GamePlayer::copyData(const fs::path& copy) const {
    fs::create_directories(copy);
    fs::copy(dataFolder(), copy, fs::copy_options::recursive);
    for (const auto& entry : fs::recursive_directory_iterator(copy)) {
        std::error_code gone;  // a worker's file
        const auto time = fs::last_write_time(dataFolder() / entry.path().lexically_relative(copy), gone);
        if (!gone) fs::last_write_time(entry, time);
    }
}

// Whatever quitting still writes lands in the old folder, which is then deleted. The count goes up
// before the renaming, so the copy becomes the folder of the next start: data0 gives way to data1.
void GamePlayer::killAsOf(const fs::path& copy) {
    quit();
    fs::remove_all(dataFolder());
    ++_kills;
    fs::rename(copy, dataFolder());
}

void GamePlayer::forgetEverything() {
    quit();
    fs::remove_all(dataFolder());
}

void GamePlayer::leave() {
    engine::app().setFocused(false);
    engine::app().setPaused(true);
    frame();
}

void GamePlayer::comeBack() {
    engine::app().setPaused(false);
    engine::app().setFocused(true);
    frame();
}

// What watch() sees is the state before the step. The services' clock follows after it, and the
// real millisecond is spent only when there are services that may need it.
void GamePlayer::frame() {
    watch();
    step(FrameTime);
    // The stepped clock runs much faster than other threads and the network, which would seem to hang.
    engine::app().tasks().finish();
    if (_services) _services->clock().set(date() + _servicesAhead);
    if (_services || !_foreignServices.empty()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

void GamePlayer::wait(float seconds) {
    waitAtMost(seconds, [] { return false; });
}

// The condition is asked before each frame and once more after the last, so zero seconds still ask
// once without a frame. At 60 frames a second, 0.3 seconds make 18 frames.
bool GamePlayer::waitAtMost(float seconds, const std::function<bool()>& condition) {
    for (long frames = std::lround(seconds / FrameTime); frames > 0; --frames) {
        if (condition()) return true;
        frame();
    }
    return condition();
}

void GamePlayer::waitUntil(const std::string& what, const std::function<bool()>& condition, float seconds) {
    if (waitAtMost(seconds, condition)) return;
    throw std::runtime_error(
        fmt::format("Waited in vain for {}. The screen \"{}\" shows: {}", what, screen(), fmt::join(texts(), " | ")));
}

engine::Label& GamePlayer::waitForText(const std::string& text, float seconds) {
    waitUntil("the text \"" + text + "\"", [&] { return sees(text); }, seconds);
    // No frame passes between the last look and this one, so the text is still there.
    return *findText(text);
}

// The first 0.3 seconds let the game send its requests. Then rounds of up to 10 game seconds
// repeat until nothing is in process or 20 real seconds are over; the last wait throws if answers
// are still due.
void GamePlayer::settle() {
    wait(0.3f);
    const auto areAnswered = [&] { return service<net::VNetwork>().RequestsInProcessNow() == 0; };
    // On a busy machine the game's time may be over before the services have had any.
    const auto end = std::chrono::steady_clock::now() + LeastPatience;
    while (!waitAtMost(Patience, areAnswered) && std::chrono::steady_clock::now() < end) {
    }
    waitUntil("the answers", areAnswered);
}

void GamePlayer::waitForScreen(const std::string& screenId, float seconds) {
    // The id is compared first: once it matches a real id there is a top window to ask.
    const auto answers = [&] { return screen() == screenId && shell::SceneHelper::TopWindow()->IsSubscribed(); };
    waitUntil("the screen \"" + screenId + "\"", answers, seconds);
}

std::string GamePlayer::screen() const {
    const auto* top = shell::SceneHelper::TopWindow();
    return top ? top->ScreenId() : "";
}

std::vector<std::string> GamePlayer::texts() const {
    std::vector<std::string> all;
    for (const engine::Label* label : sight::labels()) all.push_back(label->plainText());
    return all;
}

engine::Label* GamePlayer::findText(const std::string& text) const {
    return nearest(sight::labels(),
                   [&](const engine::Label& label) { return label.text() == text || label.plainText() == text; });
}

engine::Image* GamePlayer::findPicture(const std::string& name) const {
    return nearest(sight::images(), [&](const engine::Image& image) { return image.sprite()->name() == name; });
}

// An empty answer counts as a missing key and throws, so a test can't go on to look for an empty
// text.
std::string GamePlayer::text(std::string_view key) const {
    std::string found = service<localization::ILocalizationController>().GetValueByKey(key);
    if (found.empty()) throw std::runtime_error(fmt::format("There is no text \"{}\"", key));
    return found;
}

std::vector<std::string> GamePlayer::reported(std::string_view event, std::string_view parameter,
                                              std::optional<std::string_view> second) {
    std::vector<std::string> all;
    for (const engine::Value& each : Journal::Events(event)) {
        // A parameter that an event lacks reads as empty, so the event still has its place in the
        // list: "first/" when the second is missing.
        const auto read = [&](std::string_view name) { return each.find(name) ? each.find(name)->asString() : ""; };
        all.push_back(second ? read(parameter) + "/" + read(*second) : read(parameter));
    }
    return all;
}

void GamePlayer::savePicture(const fs::path& pngFile) const {
    // A bare file name has no parent; made absolute, it has the working directory.
    fs::create_directories(fs::absolute(pngFile).parent_path());
    engine::app().renderer().capture().save(pngFile);
}

void GamePlayer::tapText(const std::string& text) {
    tapWhenAtRest("the text \"" + text + "\"", [&] { return findText(text); });
}

void GamePlayer::tapPicture(const std::string& name) {
    tapWhenAtRest("the picture \"" + name + "\"", [&] { return findPicture(name); });
}

void GamePlayer::go(std::string_view key, const std::string& screenId) {
    tapText(text(key));
    waitForScreen(screenId);
}

void GamePlayer::openSettings() {
    tapPicture("kit/icons/settings");
    waitForScreen(shell::Constants::ScreenId::Options);
}

// The answer rests on the list taken before the tap, as the tap may close the sheet.
bool GamePlayer::answerSheet() {
    const auto sheets = sight::active<platform::standin::Sheet>();
    if (!sheets.empty()) tap(sheets.back()->getInChildren<engine::Button>());
    return !sheets.empty();
}

// Looks anew before every frame and taps after two looks in a row that find the target reachable
// and less than a pixel apart. From (100, 200) to (100.6, 200.5) is about 0.78, which is rest; to
// (103, 200) is not. A look that finds it gone or covered clears the place, and the count begins
// again. When time runs out waitUntil() throws, so the place is set at the tap.
void GamePlayer::tapWhenAtRest(const std::string& what, const std::function<engine::Graphic*()>& look) {
    constexpr float Still = 1;  // pixels in a frame
    std::optional<engine::Vec2> place;
    waitUntil(what + " within reach", [&] {
        const engine::Graphic* target = look();
        const auto before = std::exchange(place, std::nullopt);
        if (target && sight::isReachable(*target)) place = sight::middleOf(*target);
        return place && before && std::hypot(place->x - before->x, place->y - before->y) < Still;
    });
    tap(*place);
}
