/*
 * Holds what the monkey can do to the game and the odds of each deed. act draws a row of the table
 * by weight, calls its method and then lets a few frames pass or none, so the next deed may meet a
 * motion half done. Deeds share _held, the place of a finger that stays down between them, and
 * several let go of it first. Those that end a run of the game keep one order: stop it, alter
 * files if at all, choose new surroundings, start again.
 */
#include <fstream>

#include "FullDisk.h"
#include "Monkey.h"
#include "engine/platform/Device.h"
#include "platform/app/INimboAppController.h"
#include "player/FolderWatch.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "services/LocalServices.h"

using namespace quillora;
using engine::Value;
using engine::Vec2;

namespace {

struct Choice {
    const char* key;
    std::vector<int> values;
};

// A value listed twice is drawn twice as often: the first key gets 0 in 2 of 5 draws.
const std::vector<Choice> Configuration = {
    {"gsui2_style", {0, 0, 1, 2, 3}},
    {"letter_hand_size", {5, 6}},
    {"zoom_enabled", {0, 1}},
    {"tile_highlight_enabled", {0, 1}},
    {"dynamic_offset_enabled", {0, 1}},
    {"deckbonus_enabled", {0, 1}},
    {"new_swap_enabled", {0, 1}},
    {"swap_smart_enabled", {0, 1}},
    {"pseudorandom_refill_enabled", {0, 1}},
    {"pseudorandom_refill_letters_count", {0, 2}},
    {"reaction_type", {0, 1, 2, 3}},
    {"reaction_reload_time", {1, 20}},
    {"playbutton_title_mode", {0, 1, 2}},
    {"main_menu_timeout", {30, 900}},
    {"gsinter_min_solved", {0, 3}},
    {"gsinter_delay", {10, 200}},
    {"immediate_cash_attempt", {0, 1}},
    {"rate_us_custom_ui", {0, 1}},
};

const std::vector<const char*> Switches = {"rewarded_videos", "store",     "notifications_allowed",
                                           "haptics",         "dark_mode", "cross_promo"};

// Apart from the numbers 0 and 1 that strokes and drags use, so their touches don't end this one.
constexpr int RestingFinger = 5;

}  // namespace

// The first number is the weight at the board, the second elsewhere. At the board they add up to
// 923, so a tile is dragged to its cell in 250 of 923 deeds, about 27 percent. Deeds that need
// cells or tiles have 0 elsewhere, and chooseDeed can't draw a weight of 0.
const std::vector<Monkey::Deed>& Monkey::deeds() {
    static const std::vector<Deed> all = {
        {"tap a button", 70, 400, &Monkey::tapButton},
        {"tap a button twice", 10, 60, &Monkey::tapButtonTwice},
        {"tap two buttons at once", 15, 40, &Monkey::tapTwoButtons},
        {"tap anywhere", 50, 60, &Monkey::tapAnywhere},
        {"drag anywhere", 40, 40, &Monkey::dragAnywhere},
        {"pinch", 50, 10, &Monkey::pinch},
        {"hold or let go", 20, 15, &Monkey::holdOrLetGo},
        {"back key", 5, 60, &Monkey::pressBack},
        {"do the sensible thing", 10, 120, &Monkey::takeNextStep},
        {"wait", 25, 15, &Monkey::waitAWhile},
        {"tap a cell", 80, 0, &Monkey::tapCell},
        {"drag a tile anywhere", 200, 0, &Monkey::dragTileAnywhere},
        {"drag a tile to its cell", 250, 0, &Monkey::dragTileToItsCell},
        {"play a right move", 60, 0, &Monkey::playRightMove},
        {"finish a game", 1, 1, &Monkey::finishAGame},
        {"go away", 10, 10, &Monkey::goAway},
        {"restart", 1, 1, &Monkey::startAgain},
        {"kill", 1, 2, &Monkey::getKilled},
        {"lose power", 1, 2, &Monkey::losePower},
        {"spoil the services", 4, 4, &Monkey::spoilServices},
        {"switch the network", 4, 4, &Monkey::switchNetwork},
        {"change a fact", 3, 3, &Monkey::changeFact},
        {"change the configuration", 4, 4, &Monkey::changeConfig},
        {"turn the device", 2, 2, &Monkey::turnDevice},
        {"travel", 3, 5, &Monkey::travel},
        {"play on a full disk", 1, 1, &Monkey::playOnAFullDisk},
        {"hear from a friend", 3, 5, &Monkey::hearFromAFriend},
    };
    return all;
}

void Monkey::tapButton() {
    const Vec2 button = anyButton();
    stroke({{button, button}}, 0);
}

void Monkey::tapButtonTwice() {
    const Vec2 button = anyButton();
    for (int i = 0; i < 2; ++i) stroke({{button, button}}, 0);
}

void Monkey::tapTwoButtons() {
    const Vec2 first = anyButton(), second = anyButton();
    stroke({{first, first}, {second, second}}, 0);
}

void Monkey::tapAnywhere() {
    const Vec2 place = anywhere();
    stroke({{place, place}}, 0);
}

void Monkey::dragAnywhere() {
    const Vec2 from = oneIn(2) ? anyButton() : anywhere(), to = anywhere();
    stroke({{from, to}}, _random.between(1, 5));
}

void Monkey::pinch() {
    const Vec2 middle = isAtBoard() ? anyCell() : anywhere();
    // The second finger mirrors the first about the middle. From an offset of (50, 0) to (200, 0)
    // their distance grows from 100 to 400. At least 10 sideways keeps both ends of the motion 20
    // or more apart.
    const auto reach = [&] { return Vec2{_random.between(10.f, 300.f), _random.between(-200.f, 200.f)}; };
    const Vec2 before = reach(), after = reach();
    stroke({{middle + before, middle + after}, {middle - before, middle - after}}, 4);
}

/// The finger stays down, on a button or with a tile in the air, while the next deeds are done.
void Monkey::holdOrLetGo() {
    if (_held) return letGo();
    const bool takesTile = isAtBoard() && oneIn(2);
    _held = takesTile ? Vec2(Spot(anyTile())) : anyButton();
    press(*_held, RestingFinger);
    if (!takesTile) return;
    // The new place is kept because letGo lifts the finger where _held says.
    _held = anywhere();
    engine::app().input().touch(RestingFinger, *_held, engine::TouchPhase::Moved);
    step();
}

void Monkey::letGo() {
    if (!_held) return;
    engine::app().input().touch(RestingFinger, *std::exchange(_held, std::nullopt), engine::TouchPhase::Ended);
    step();
}

void Monkey::tapCell() {
    const Vec2 cell = anyCell();
    for (int taps = _random.between(1, 2); taps > 0; --taps) stroke({{cell, cell}}, 0);
}

void Monkey::dragTileAnywhere() {
    const Vec2 from = Spot(anyTile()), to = oneIn(4) ? anywhere() : anyCell();
    stroke({{from, to}}, _random.between(1, 4));
}

void Monkey::dragTileToItsCell() {
    // A reference that can turn empty, for the tile may be gone after the steps below.
    const engine::Ref<Tile> dragged = &anyTile();
    const auto cell = cellFor(*dragged);
    if (!cell) return;
    const auto touch = [&](Vec2 place, engine::TouchPhase phase, float seconds) {
        engine::app().input().touch(0, place, phase);
        engine::app().step(seconds);
    };
    // The tile rises above the finger, so the aim is put right once.
    const Vec2 target = middleOf(*cell);
    Vec2 finger = target;
    touch(Spot(dragged), engine::TouchPhase::Began, 1.f / 60);
    for (int i = 0; i < 3; ++i) touch(finger, engine::TouchPhase::Moved, 1.f / 15);
    // If the tile shows at a height of 460 and the target is at 400, the finger goes from 400 to
    // 340, which brings the tile onto the cell.
    if (dragged) finger = finger + (target - Spot(dragged));
    touch(finger, engine::TouchPhase::Moved, 1.f / 15);
    touch(finger, engine::TouchPhase::Ended, 1.f / 60);
}

void Monkey::playRightMove() {
    letGo();
    // The board is asked for anew before each tile, since the steps of a drag can bring another
    // screen.
    for (int tiles = _random.between(1, 5); tiles > 0 && isAtBoard(); --tiles) dragTileToItsCell();
    step(0.1f);
    if (isAtBoard()) submit();
}

void Monkey::waitAWhile() {
    letGo();
    engine::app().stepFor(oneIn(20) ? 25 : _random.between(0.5f, 3.f), 1.f / 15);
}

void Monkey::goAway() {
    leave();
    // From a blink to almost seven days, in one step; 90,000 seconds are 25 hours and thus reach
    // another date.
    const float seconds = oneOf<float>({0.1f, 5, 40, 1000, 90'000, 600'000});
    engine::app().step(seconds);
    comeBack();
}

void Monkey::startAgain() {
    quit();
    // The files are altered while the game is down, so that it can't write over them.
    if (oneIn(3)) spoilLanguage();
    chooseSurroundings();
    start();
}

void Monkey::getKilled() {
    kill();
    if (oneIn(2)) damageAFile();
    chooseSurroundings();
    start();
}

/// Between two changes of the names in the data folder, most of all of those that a game's end brings.
void Monkey::losePower() {
    // In three of four cases just the changes made with a finished game on the board count.
    const bool isAtAnEnd = !oneIn(4);
    int changes = _random.between(1, 60);
    const auto copy = dataFolder().parent_path() / "copy";
    {
        const FolderWatch watch(dataFolder(), [&] {
            // Counts down to a single copy: with 3, the third change that counts makes it, and
            // later ones go below zero and make none.
            const bool counts = !isAtAnEnd || (isAtBoard() && game().IsGameCompleted());
            if (counts && --changes == 0) copyData(copy);
        });
        playUntil([&] { return changes <= 0; });
    }
    killAsOf(copy);
    chooseSurroundings();
    start();
}

/// To another day, earlier or later, or to another country.
void Monkey::travel() {
    letGo();
    leave();
    // Quarter hours from -12 to +14 hours: 23 of them give 20,700 seconds, or 5:45.
    if (oneIn(3))
        engine::app().clock().setZoneOffsetSeconds(_random.between(-12 * 4, 14 * 4) * 15 * 60);
    else
        setDate(date().AddDays(oneOf<int>({-400, -31, -7, -1, 1, 1, 7, 31, 400})));
    comeBack();
}

/// Until the player makes room.
void Monkey::playOnAFullDisk() {
    {
        // The disk stays full through leave, so what is saved on going away meets it as well.
        const FullDisk disk;
        for (int deeds = _random.between(5, 40); deeds > 0; --deeds) {
            if (engine::app().isPaused()) comeBack();
            isAtBoard() ? playRightMove() : tapButton();
            linger();
        }
        letGo();
        leave();
    }
    comeBack();
}

/// One of the game's own, as a failing disk or another program may leave it.
void Monkey::damageAFile() {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(dataFolder()))
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with("native"))
            files.push_back(entry.path());
    if (files.empty()) return;
    std::ranges::sort(files);  // a folder lists them in any order
    // Without the sorting, one seed could pick different files on two runs.
    const auto file = oneOf(files);
    const int size = static_cast<int>(file_size(file));
    note("damage " + file.lexically_relative(dataFolder()).string());
    // At most half is left: 100 bytes become 50, 25 or 16. An empty file also comes here, as it
    // has no byte to overwrite.
    if (oneIn(3) || size == 0) {
        resize_file(file, size / _random.between(1, 3) / 2);
    } else {
        // Opened for reading as well, since writing alone would empty the file first.
        std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(_random.between(0, size - 1));
        stream.put(static_cast<char>(_random.between(0, 255)));
    }
    // countWonDays forgives one lost day for each damaged file.
    ++_damagedFiles;
}

/// The saved one is no language of the game any more.
void Monkey::spoilLanguage() {
    for (const auto& entry : std::filesystem::directory_iterator(dataFolder() / "files/save")) {
        if (!entry.path().filename().string().starts_with("UserProfileData")) continue;
        std::fstream stream(entry.path(), std::ios::in | std::ios::out | std::ios::binary);
        const std::string profile(std::istreambuf_iterator<char>(stream), {});
        // Two letters replace two, as in xx-US, so the bytes after them keep their places.
        for (const char* language : {"en-US", "en-GB", "fr-FR", "de-DE"})
            if (const auto at = profile.find(language); at != profile.npos) stream.seekp(at) << "xx";
    }
    note("spoil the language");
}

/// Somebody accepts an invitation, or makes a move.
void Monkey::hearFromAFriend() {
    if (!_hasFriends || !_hasServices) return;
    const std::string me = service<platform::INimboAppController>().Quid();
    try {
        oneIn(3) ? void(services().friends().join(me, "Ada")) : services().friends().moveNow(me);
    } catch (const std::exception&) {
        // They don't know the player yet.
    }
}

void Monkey::chooseSurroundings() {
    // No Ended is sent, as the finger belonged to the run that is over.
    _held.reset();
    setDevice(oneOf(engine::DeviceProfile::all()).name);
    setLanguage(oneOf<std::string>({"en-US", "en-GB", "fr-FR", "de-DE", "ja"}));
    setOnline(!oneIn(5));
    offerLanguages();
    // In its notation a zone lies west of Greenwich.
    setenv("TZ", fmt::format("X{}:{}", _random.between(-14, 12), oneOf<const char*>({"00", "30", "45"})).c_str(), 1);
    // Set before spoilServices, which does nothing without services.
    _hasServices = !oneIn(3);
    setServices(_hasServices ? Services::Up : Services::Down);
    if (oneIn(2)) spoilServices();
}

/// All of them, or without the player's own.
void Monkey::offerLanguages() {
    setInAsset("locales/locales.json", "languageGroups",
               engine::Value::parse(oneIn(5) ? R"([
        { "Code": "fr", "IsDefault": true, "MainLocaleSettings": "locales/fr_fr" } ])"
                                             : R"([
        { "Code": "en", "IsDefault": true, "MainLocaleSettings": "locales/en_us",
          "LocaleVariations": [ { "LocaleSettings": "locales/en_gb", "Countries": ["GB", "IE"] } ] },
        { "Code": "fr", "MainLocaleSettings": "locales/fr_fr" },
        { "Code": "de", "MainLocaleSettings": "locales/de_de" } ])"));
}

void Monkey::spoilServices() {
    if (!_hasServices) return;
    using enum ::services::Fault;
    // Clears the earlier fault, so that faults don't add up from deed to deed.
    services().heal();
    if (oneIn(4)) return services().renewCatalogs();
    const auto fault = oneOf<::services::Fault>({Status, Silence, Stall, CutOff, WrongChecksum, Empty, GZip});
    services().spoil("/", fault, oneOf<int>({1, 3, 1000}));
}

void Monkey::changeFact() {
    if (oneIn(6)) return setFact("unread_replies", _random.between(0, 120));
    // Reached in 5 of 6 cases, so this fact gets 5/18 of all changes and each of the six switches
    // 5/54.
    if (oneIn(3)) return setFact("advertisements", oneOf<const char*>({"", "fail", "vanish"}));
    const char* name = oneOf(Switches);
    setFact(name, oneIn(2));
}

void Monkey::changeConfig() {
    const Choice choice = oneOf(Configuration);
    setConfig(choice.key, oneOf(choice.values));
}

void Monkey::turnDevice() {
    // The numbers go straight to the enum, so its numbering decides what can be drawn.
    engine::app().device().turn(engine::ScreenOrientation(_random.between(1, 4)));
}
