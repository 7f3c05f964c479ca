#include "Monkey.h"

#include "engine/platform/Device.h"
#include "engine/platform/Tasks.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/Books.h"
#include "player/Calendar.h"
#include "player/Holidays.h"
#include "player/PaperPlanes.h"
#include "player/Postcards.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameWindowView.h"

using namespace quillora;
using engine::Vec2;

namespace {

constexpr std::size_t TrailLength = 30;

}  // namespace

Monkey::Monkey(std::uint64_t seed) : _random(seed) {
    setSeed(seed);
    allowError("Remote resources: parse_error");  // as it should, of an answer or a file that makes no sense
    allowError("Remote resources: no_data");      // or is empty
    allowError("Can't write");                    // to a full disk
}

void Monkey::beginLife() {
    // A life is too short for the shipped pace of asking.
    setConfig("rate_us_impression", "1,2");
    setConfig("rate_us_interval", 1);
    setConfig("rate_us_days_after_rate", 0);
    for (int i = 0; i < 8; ++i) changeConfig();
    setDate(date().AddDays(_random.between(0, 100)));  // each event and tournament has its time
    if ((_hasFriends = oneIn(3))) {
        setInAsset("multiplayer/settings.json", "isFeatureEnabled", true);
        setConfig("multiplayer_update_interval", 2);
    }
    chooseSurroundings();
    const bool isNew = oneIn(4);
    setFact("consent", isNew ? "ask" : "accepted");
    if (isNew)
        start();
    else if (oneIn(4))
        startWithPrizesDue();
    else
        startWithMatchesBehind(oneOf<std::uint32_t>({0, 5, 40}));
}

/// Enough of them bring the live events.
void Monkey::startWithMatchesBehind(std::uint32_t matches) {
    startInMenu();
    auto& progress = service<game::SaveDataManager>().ProgressAnalytics;
    progress.SetTotalMatches(matches);
    progress.Save(true);
    restart();
}

/// No life is long enough to earn them: last month's cup, a place in a tournament that soon ends, and an event that is
/// half done or all but won.
void Monkey::startWithPrizesDue() {
    const bool isNearlyWon = oneIn(2);
    const char* event = oneOf<const char*>({"owl_post", "treehouse", "moon_clock", "sky_race"});
    _hasServices = true;
    setOnline(true);
    setServices(Services::Up);
    services().tournaments().start({.levelsToCalibrate = 1}, oneOf<int>({1, 6}) * 86'400);
    const auto id = beginEvent(*this, event, 14);
    note(event);
    if (event == std::string_view("owl_post")) {
        postcards::complete(postcards::waitUntilReady(*this, id), isNearlyWon ? 34 : 9);
    } else if (event == std::string_view("treehouse")) {
        holidays::waitUntilReady(*this, id);
        holidays::complete(id, isNearlyWon ? 11 : 4);
    } else if (event == std::string_view("moon_clock")) {
        books::waitUntilReady(*this, id);
        books::complete(id, isNearlyWon ? 25 : 6);
    } else {
        planes::waitUntilReady(*this, id);
        for (int level = 0; level < (isNearlyWon ? 40 : 4); ++level) planes::reportLevel(true);
    }
    const core::DateTime lastMonth = date().AddMonths(-1);
    const int days = core::DateTime::DaysInMonth(lastMonth.Year(), lastMonth.Month());
    calendar::remember(lastMonth.AddDays(1 - lastMonth.Day()), days);
    finishAGame();
}

/// Unless the player has had them deleted. A damaged file may cost what it was written for.
void Monkey::countWonDays() {
    using namespace quillora::daily;
    const auto module = DailyChallengeContext::GetInstance<DailyChallengeController>();
    if (!isRunning() || !module || !module->IsInitialized()) return;
    int won = 0;
    for (const auto& [month, days] : module->DataController().GetAllMonthProgress()) won += days;
    if (won < _wonDays - _damagedFiles && Journal::Calls("ConsentPlugin.DeleteUserDataFinished").empty())
        throw std::runtime_error(fmt::format("Of {} won days {} are left", _wonDays, won));
    _wonDays = won;
    _damagedFiles = 0;
}

void Monkey::act() {
    if (engine::app().isPaused()) comeBack();  // the back key has sent the game away
    const Deed& deed = chooseDeed();
    ++_visits[screen()];
    note(deed.name);
    (this->*deed.perform)();
    linger();
    countWonDays();
}

const Monkey::Deed& Monkey::chooseDeed() {
    const bool atBoard = isAtBoard();
    const auto weightOf = [&](const Deed& deed) { return atBoard ? deed.weightAtBoard : deed.weightElsewhere; };
    int total = 0;
    for (const Deed& deed : deeds()) total += weightOf(deed);
    int lot = _random.between(0, total - 1);
    return *std::ranges::find_if(deeds(), [&](const Deed& deed) { return (lot -= weightOf(deed)) < 0; });
}

void Monkey::note(std::string_view deed) {
    _trail.push_back(fmt::format("{} on {}", deed, screen()));
    if (_trail.size() > TrailLength) _trail.pop_front();
}

/// Often not at all, so that deeds meet in the middle of motions; else in frames as long as a slow phone's.
void Monkey::linger() {
    for (int frames = oneOf<int>({0, 0, 1, 2, 4, 8}); frames > 0; --frames) {
        engine::app().step(1.f / 15);
        engine::app().tasks().finish();
    }
}

bool Monkey::isAtBoard() const {
    return screen() == "game_screen" && find<session::GameWindowView>() && session().IsGameStarted();
}

Vec2 Monkey::anywhere() {
    const engine::Vec2i size = engine::app().device().screenSize();
    return {_random.between(0.f, float(size.x)), _random.between(0.f, float(size.y))};
}

Vec2 Monkey::anyButton() {
    const std::vector<Vec2> places = sight::touchable();
    return places.empty() ? anywhere() : oneOf(places);
}

Monkey::Tile& Monkey::anyTile() {
    return tile(_random.below(session().UserLetterHandBehaviour->Letters().size()));
}

Vec2 Monkey::anyCell() {
    const auto& slots = session().GridView->LetterSlots();
    return slots.empty() ? anywhere() : sight::middleOf(*slots[_random.below(slots.size())]);
}

void Monkey::stroke(std::vector<std::pair<Vec2, Vec2>> fingers, int frames) {
    const auto touchAll = [&](float part, engine::TouchPhase phase) {
        int id = 0;
        for (const auto& [from, to] : fingers) engine::app().input().touch(id++, from + (to - from) * part, phase);
        step();
    };
    touchAll(0, engine::TouchPhase::Began);
    for (int i = 1; i <= frames; ++i) touchAll(float(i) / float(frames), engine::TouchPhase::Moved);
    touchAll(1, oneIn(30) ? engine::TouchPhase::Cancelled : engine::TouchPhase::Ended);
}
