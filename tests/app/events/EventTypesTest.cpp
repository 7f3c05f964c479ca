// What passes between the game, the service and the event types, seen from types that only note what they are told.
#include <fstream>

#include "MadeAssets.h"
#include "app/events/ProbeEvents.h"
#include "app/modules/events/EventsCoreWrapper.h"
#include "core/extensions/Dates.h"
#include "core/extensions/Unicode.h"
#include "engine/assets/Assets.h"
#include "engine/base/Registration.h"
#include "game/flow/GameController.h"
#include "modules/daily_challenge/results/DailyChallengeWidgetAdapter.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "player/BoardPlayer.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "services/LocalServices.h"
#include "ui/framework/themes/ThemeManager.h"

namespace {

using namespace quillora;
using namespace quillora::events;
using Texts = std::vector<std::string>;

/// The locales have the first and lack the second; the third switches itself off.
enum : std::uint32_t { Postcard = 107, Preparation = 101, Off = 103 };

/// Shows its data as its name.
struct Ribbon : EventWinScreenWidgetBase {
    engine::CanvasGroup& Group() const override { return *get<engine::CanvasGroup>(); }
    engine::RectTransform& ContentParent() const override { return rect(); }
    // The data must hold a std::string; any_cast throws for any other type, a plain string literal
    // included. The text becomes the object's name, where a test can read it.
    void Initialize(const std::any& data) override { object().setName(std::any_cast<std::string>(data)); }
    engine::Event<>& OnShow() override { return shown; }
    engine::Event<>& OnHide() override { return hidden; }
    void Subscribe() override {}
    void Unsubscribe() override {}
    void Show() override {}
    void Hide() override {}

    engine::Event<> shown, hidden;

    REFLECT(Ribbon, (EventWinScreenWidgetBase))
};

// Stands in for a real event type and writes down what it is told: calls go into `heard` in order,
// event lists into `configs`. It refuses to open screens and links, so the game falls back on its
// own screens.
struct Witness final : probe::IdleType,
                       IEventTypeFeatureAnyLevels,
                       IEventTypeFeatureDeeplink,
                       IEventTypeFeatureWinScreenWidgets {
    // Holds the latest instance for each type id. A restart creates new ones that replace the old,
    // so counts read through witness() then begin again.
    static inline std::map<std::uint32_t, engine::Ref<Witness>> of;

    explicit Witness(std::uint32_t type) : type(type) { of[type] = this; }

    std::uint32_t EventTypeId() const override { return type; }
    std::string EventTypeName() const override { return fmt::format("type{}", type); }
    bool CheckIsEnabled() override { return type != Off; }
    CachedConfig OnInitialize() override {
        // The pointer has an empty deleter and owns nothing, so dropping a feature doesn't delete
        // the object. Its life depends on those who hold it elsewhere.
        const std::shared_ptr<Witness> self(this, [](auto*) {});
        AddFeature<IEventTypeFeatureAnyLevels>(self);
        AddFeature<IEventTypeFeatureDeeplink>(self);
        AddFeature<IEventTypeFeatureWinScreenWidgets>(self);
        return CachedConfig::Keep;
    }
    std::vector<std::uint32_t> GetCachedEvents() override { return cached; }
    std::vector<EventPlayInfo> GetEventsInfos() override { return running; }
    void SetEvents(const std::vector<MasterConfigEvent>& events) override { configs.push_back(events); }
    std::string GetEventTitle(std::uint32_t) override { return "Witnesses"; }
    bool OpenEventScreen(std::uint32_t, const std::string& placement, bool) override {
        return heard.push_back("open from " + placement), false;
    }
    bool TryOpenByDeeplink(const EventDeeplink& link) override { return heard.push_back(link.Target), false; }
    std::vector<WinScreenWidgetPair> GetWidgets(int) override { return widgets; }

    void AnyLevelStarted(const AnyLevel& level) override { heard.push_back(fmt::format("any in mode {}", level.Mode)); }
    void AnyLevelCompleted(const AnyLevel&, const std::any&) override { heard.push_back("any won"); }
    void AnyLevelLose(const AnyLevel&, const std::any&) override { heard.push_back("any lost"); }
    void EventLevelStarted(const EventPlayRequest&) override { heard.push_back("started"); }
    // Claims its five hints from inside the callback, so a test can compare the player's hints
    // before and after the win.
    void EventLevelCompleted(const EventPlayRequest&, std::uint32_t, const Boosters&, const std::any&) override {
        heard.push_back("won");
        CoreInitializationData().Rewards->ClaimReward({EventsRewardType::Hints, 5});
    }
    void EventLevelLose(const EventPlayRequest&, std::uint32_t, const Boosters&, const std::any&) override {
        heard.push_back("lost");
    }
    void EventLevelProgressChanged(const EventPlayRequest&, float value) override { progress = value; }

    const std::uint32_t type;
    // An event id that the type claims to know already, ten times its own number: type 107 gives
    // 1070. The game sends these ids along with its request.
    std::vector<std::uint32_t> cached{type * 10};
    std::vector<EventPlayInfo> running;
    std::vector<WinScreenWidgetPair> widgets;
    // One entry for each call of SetEvents(), even for an empty list. "Was told that there are no
    // events" and "was told nothing" can thus be told apart.
    std::vector<std::vector<MasterConfigEvent>> configs;
    Texts heard;
    // Starts below the range of real progress, so a report of 0 would differ from no report.
    float progress = -1;
};

struct WitnessFactory : app::EventTypeFactory {
    // Three assets use this one factory class; the id that each of them sets decides which type is
    // created.
    std::shared_ptr<IEventTypeController> Create(const EventsControllerInitializationManagers&,
                                                 storage::LocalStorage&) const override {
        return std::make_shared<Witness>(id);
    }

    std::uint32_t id = 0;

    REFLECT(WitnessFactory, (app::EventTypeFactory), id)
};

const engine::Registered<WitnessFactory> factory;
const engine::Registered<Ribbon> ribbonType;

class EventTypesTest : public BoardTest {
protected:
    // Everything the game reads at its start is prepared here, before a test starts it. The
    // regular schedule of events is suspended, so the two events started here are the ones that
    // the service has on offer.
    EventTypesTest() {
        probe::Type::saved.clear();
        setFact("session_seconds", 1);
        setInAsset("events/context.json", "eventTypes",
                   engine::Value::array({"events/103", "events/101", "events/107", "events/probe"}));
        // Enables type 107 and doesn't mention 101, which is how the tests get one type that is on
        // and one that is held back for now.
        setInAsset("locales/en_us.json", "EventsCoreSettings",
                   engine::Value::parse(R"({ "EventsSettings": [{ "EventType": 107, "Enabled": true }] })"));
        addAsset("probe", R"({ "type": "ProbeFactory" })");
        for (const std::uint32_t type : {Postcard, Preparation, Off})
            addAsset(std::to_string(type), fmt::format(R"({{ "type": "WitnessFactory", "id": {} }})", type));
        setServices(Services::Up);
        services().liveOps().suspendSchedule();
        // The event comes from the probe type, but the tests hand its id to the Postcard type and
        // play its levels under that name.
        levelsId = services().liveOps().start("probe", date(), 7);
        services().liveOps().start("owl_post", date(), 7);
    }

    void addAsset(const std::string& name, const std::string& json) {
        // The stream is a temporary that closes at the end of the statement, so the file is
        // complete when the next line runs.
        std::ofstream(dataFolder().parent_path() / "assets/events" / (name + ".json")) << json;
    }
    static Witness& witness(std::uint32_t type = Postcard) { return *Witness::of.at(type); }
    SubControllerPublicApi& api() const { return service<app::EventsCoreWrapper>().PublicApi(); }
    game::SaveDataManager& saves() const { return service<game::SaveDataManager>(); }
    /// Some parameters of each analytics event of that name whose `key` has that value.
    static Texts reports(const char* name, const char* key, const std::string& value, const Texts& parameters) {
        Texts lines;
        for (const engine::Value& report : Journal::Events(name)) {
            // Events that lack the key or have another value are passed over. Each of the others
            // gives one line with a semicolon after every parameter, such as "on;off;".
            if (!report.find(key) || report.at(key).asString() != value) continue;
            lines.emplace_back();
            for (const std::string& parameter : parameters) lines.back() += report.at(parameter).asString() + ";";
        }
        return lines;
    }

    void startWithLevels() {
        startPastFirstLevel();
        settle();
        // The id joins the cached events before the levels are declared valid, so the type already
        // vouches for the event when the game hears of its levels.
        witness().cached.push_back(levelsId);
        witness().EventLevelsValidated.raise(Postcard, levelsId, 0);
        settle();
    }
    // Asks as a type would, by raising the request. Level 2 leads to level id 210002, and
    // difficulty 3 to the hard opponent.
    void askForLevel(std::uint32_t number = 2) {
        witness().RequestLevelStart.raise(
            {.EventType = Postcard, .EventId = levelsId, .LevelNum = number, .Difficulty = 3});
    }
    /// The saved game gets all cells but one; the player goes on with it by way of the sheet.
    void skipToLastMove(int lead) {
        // The one cell left open is the one that tile 0 fits, so playing that tile ends the game.
        const GridPosition last = *cellFor(tile(0));
        std::vector<GridPosition> filled;
        for (const auto& cell : game().LevelConfig().Cells())
            if (cell.Letter && cell.Position != last) filled.push_back(cell.Position);
        // The hand keeps its full length. One slot has the letter and the others hold a zero
        // character, which marks them as empty.
        std::u16string hand(game().Setup.LetterHandSize, u'\0');
        hand[0] = tile(0).GetLetter();
        // Copied while the board is still open, because it is needed as a key after the board has
        // been left. The saved game may be changed only after the return to the main screen, and
        // the level is asked for again only after that.
        const auto level = game().LevelConfig().VexaData;
        back();
        waitForScreen("main_screen");
        game::GameInstanceData& saved = *saves().GamesInProgress.EventsCore.Get(level, {Postcard, levelsId});
        saved.SetOpenedPositions(filled);
        saved.UserHand = extensions::ToUtf8(hand);
        // `lead` is the player's advantage before the last move: 50 gives 150 to 100 and a win,
        // -90 gives 10 to 100 and a defeat that the last letter can't turn.
        saved.UserScore = 100 + lead;
        saved.OpponentScore = 100;
        askForLevel();
        tapText(text("common_button_continue_game"));
        waitForTurn();
    }

    std::uint32_t levelsId = 0;
};

TEST_F(EventTypesTest, EachTypeGetsItsOwnEventsFirstFromTheCacheAndKeepsThemWhenTheServiceTalksNonsense) {
    startInMenu();
    settle();
    ASSERT_FALSE(witness().configs.empty());
    EXPECT_EQ(witness().configs.back().size(), 1u);
    // The two silent types differ. The one that is held back is told that it has no events, while
    // the one that switched itself off isn't called at all.
    EXPECT_TRUE(witness(Preparation).configs.back().empty() && witness(Off).configs.empty());
    const auto request = services().requestsTo("/api/v2/event_core").back();
    // The cached ids of the two types that take part, 101 and 107, in ascending order. The type
    // that switched itself off adds neither an id here nor a version below.
    EXPECT_EQ(request.header("X-Nimbo-Cached"), "1010,1070");
    EXPECT_EQ(request.header("X-Nimbo-Submodule-Version"), "type101=1;type107=1;probe=1");
    EXPECT_EQ(request.header("X-Nimbo-Banner-Type"), "standard");
    EXPECT_EQ(request.header("user-agent"),
              fmt::format("{}/{}", request.header("X-Nimbo-QAID"), request.header("X-Nimbo-Version")));

    // The answer's checksum is now wrong. After the restart the type must still get its one event,
    // in a single call that comes from the cache, and the bad answer must be reported once and not
    // passed on.
    services().spoil("/api/v2/event_core", services::Fault::WrongChecksum);
    quit();
    startInMenu();
    settle();
    ASSERT_EQ(witness().configs.size(), 1u);
    EXPECT_EQ(witness().configs[0].size(), 1u);
    EXPECT_EQ(reports("game_handled_exception", "object", "config", {"module", "reason"}),
              Texts{"events.core;parse_error;"});
}

TEST_F(EventTypesTest, ATypeThatIsHeldBackStartsNothingNewAndAHiddenOneHearsNothing) {
    startInMenu();
    settle();
    const auto canStart = [] { return !witness().configs.back().at(0).Meta->StartConditions.contains(100); };
    // The repeated false checks that setting the same state again changes nothing and sends no
    // second report: the list below has three entries for type107, not four.
    for (const bool isEnabled : {false, false, true}) {
        api().Events.SetSubsDisabledNewEventsState({Postcard}, isEnabled);
        EXPECT_EQ(canStart(), isEnabled);
    }
    const auto states = [](const char* type) {
        return reports("lo_availability", "lo_type", type, {"state", "result"});
    };
    EXPECT_EQ(states("type107"), (Texts{"on;on;", "on;off;", "on;on;"}));
    EXPECT_EQ(states("type101"), (Texts{"on;on;", "off_temp;on;"}));

    api().Events.TryOpenByDeeplink("abc://Cards");
    // The target arrives in lower case although the link has a capital letter. The type that is
    // held back hears nothing of it.
    EXPECT_EQ(witness().heard, Texts{"cards"});
    EXPECT_EQ(witness(Preparation).heard, Texts{});
}

TEST_F(EventTypesTest, TheDailyPuzzlesResultCanShowAWidgetOfATypeWithItsData) {
    startInMenu();
    MadeAssets assets{{{"ribbon.json", R"({ "name": "Ribbon", "CanvasGroup": {}, "Ribbon": { "IsWallet": true } })"},
                       {"plain.json", R"({ "name": "Plain", "CanvasGroup": {}, "Ribbon": {} })"}}};
    for (const char* name : {"ribbon", "plain"})
        witness().widgets.push_back(
            {engine::TemplateOf<EventWinScreenWidgetBase>(assets.get<engine::Template>(name)), std::string("Blue")});
    // Only the first prefab sets IsWallet, so the two offers also show that the flag is read from
    // each prefab and that the order is kept.
    const auto offered = api().Ui.GetWinScreenWidgets(0);
    ASSERT_EQ(offered.size(), 2u);
    EXPECT_TRUE(offered[0].IsWallet() && !offered[1].IsWallet());
    EXPECT_EQ(offered[0].EventTypeId, Postcard);

    daily::DailyChallengeWidgetLegacyAdapter widget(
        {0, engine::TemplateOf<ui::AbstractWidgetController>(offered[0].WidgetPrefab.asset()), offered[0].Data});
    widget.CreateInstance(engine::Object::create("Result"));
    widget.Initialize();
    // The prefab's own name is "Ribbon". "Blue" can come only from the data, which has therefore
    // passed through the adapter into the widget's Initialize().
    EXPECT_EQ(widget.GetInstanceGameObject()->name(), "Blue");
}

TEST_F(EventTypesTest, SwitchedOffTheyAskForNothing) {
    // Set before the start, since it is the start itself that must send no request to the service.
    setConfig("events_core_enabled", 0);
    startGame();
    EXPECT_TRUE(services().requestsTo("/liveops/").empty());
    EXPECT_TRUE(witness().heard.empty() && !witness().IsEnabled());
}

TEST_F(EventTypesTest, AnEventsLevelIsLeftGoneOnWithAndWonAndItsRewardStays) {
    startWithLevels();
    askForLevel();
    waitForTurn();
    EXPECT_TRUE(sees("Witnesses"));
    EXPECT_EQ(game().Bot.Type(), game::BotType::Hard);
    const auto level = game().LevelConfig().VexaData;
    EXPECT_EQ(level.LevelId, 210002u);

    // Leaves the board, prepares the saved game and goes on with it. That is why the list below
    // has two starts, with "open from game_screen" between them.
    skipToLastMove(50);
    const int hints = saves().ConsumableItems.Hints();
    playToEnd();
    EXPECT_EQ(witness().progress, 1);
    tapText(text("dc_banner_continue"));
    waitForScreen("main_screen");
    // The order matters: a type hears about the level in general before it hears about its own,
    // both at the start and at the win, and it is asked to open its screen last.
    EXPECT_EQ(witness().heard, (Texts{"any in mode 3", "started", "open from game_screen", "any in mode 3", "started",
                                      "any won", "won", "open from win_screen"}));
    EXPECT_EQ(saves().ConsumableItems.Hints(), hints + 5);
    EXPECT_FALSE(saves().GamesInProgress.EventsCore.Get(level, {Postcard, levelsId}));
    EXPECT_EQ(gameReports().size(), 0u);
}

TEST_F(EventTypesTest, ALevelOutlivesItsEventAndOneThatIsMissingGivesAMessage) {
    startWithLevels();
    askForLevel();
    waitForTurn();
    skipToLastMove(-90);
    // The event ends while its level is on the board. The game must go on to its end, and the type
    // must still hear the result.
    witness().EventFinished.raise(Postcard, levelsId, 0);
    playToEnd();
    EXPECT_EQ(witness().heard.back(), "lost");
    tapText(text("dc_banner_continue"));
    waitForScreen("main_screen");

    // There is no level with this number. The player must get a message and stay on the main
    // screen.
    askForLevel(4);
    waitForText("Something went wrong");
    tapText("OK");
    waitForScreen("main_screen");
}

TEST_F(EventTypesTest, WhatATypeGivesUpWithoutAWordGoesWhenItsTimeIsOver) {
    startWithLevels();
    // The type names an end time two hours ahead. After its cached ids are emptied below, this
    // time is what still protects the saved game.
    witness().running = {{Postcard, levelsId, extensions::ToUnixTimestamp(date().AddHours(2))}};
    askForLevel();
    waitForTurn();
    const auto level = game().LevelConfig().VexaData;
    const auto isSaved = [&] { return saves().GamesInProgress.EventsCore.Get(level, {Postcard, levelsId}) != nullptr; };
    back();
    waitForScreen("main_screen");

    witness().cached.clear();
    // The first return to the game comes before the event's end and must keep the saved level. The
    // clock is then moved on two hours, and the second return must remove it, although the type
    // has raised no EventFinished.
    for (const bool isThere : {true, false}) {
        leave(), wait(2), comeBack();
        settle();
        EXPECT_EQ(isSaved(), isThere);
        setDate(date().AddHours(2));
    }
}

// The first request is made offline and fails with a message. Once the network is back a second
// request must reach the service for level 210002 and start the game, so the failure mustn't be
// remembered.
TEST_F(EventTypesTest, ALevelThatWasMissedOfflineComesAtOnceWhenTheNetworkIsBack) {
    startPastFirstLevel();
    settle();
    setOnline(false);
    wait(1);
    askForLevel();
    waitForText("No internet connection");
    tapText("OK");
    wait(3);
    setOnline(true);
    wait(2);
    askForLevel();
    waitUntil("the level", [&] { return !services().requestsTo("210002").empty(); });
    EXPECT_TRUE(waitForTurn());
}

TEST_F(EventTypesTest, AColourIsLookedUpFromAPartToTheEventToTheGameAndFollowsTheTheme) {
    const auto colours = [](const char* key, const char* value) {
        return fmt::format(R"({{ "type": "ThemeStringKeysSetting", "colors": [{{ "Key": "{}", "Value": "{}" }}] }})",
                           key, value);
    };
    addAsset("red", colours("ink", "#ff0000"));
    addAsset("green", colours("ink", "#00ff00"));
    addAsset("blue", colours("stamp", "#0000ff"));
    addAsset("root", R"({ "type": "CommonEventThemesProviderLazyScriptableStrings", "themes": [
        { "Key": "Night", "Reference": "events/green" }, { "IsDefault": true, "Reference": "events/red" }] })");
    addAsset("part", R"({ "type": "CommonEventThemesProviderSimpleScriptableStrings", "themes": [
        { "IsDefault": true, "Theme": "events/blue" }] })");
    startInMenu();
    const auto provider = [](const char* name) {
        return SubControllerThemes::Provider(
            &engine::app().assets().get<CommonEventThemesProviderScriptableBase>(name));
    };
    CommonEventThemesController themes(Postcard);
    themes.Initialize(*witness().CoreInitializationData().Themes);
    // The root themes belong to event 1 as a whole, and the part themes to part 2 of it. Each
    // knows a colour that the other lacks, so a found key tells where the lookup went.
    themes.AddThemesProvider(1, provider("events/root"));
    themes.AddThemesProvider(1, 2u, provider("events/part"));
    // Returns one character for each key: its first letter if the colour was found, which an alpha
    // above zero shows, and a dash if not. "is-" means that "ink" and "stamp" were found and the
    // game's own colour wasn't.
    const auto known = [&](ThemeLookup lookup) {
        std::string keys;
        for (const char* key : {"ink", "stamp", "um_ev_core_popup_bg"})
            keys += themes.Of(1, lookup).Color(key).a > 0 ? key[0] : '-';
        return keys;
    };
    // In order: the event alone; the event with its parts; part 2 alone; part 2, then the event;
    // and part 3, which has no themes, falling back on the game's colours without a look at the
    // event.
    EXPECT_EQ((Texts{known({}), known({{}, false, true}), known({2}), known({2, false, true}), known({3, true})}),
              (Texts{"i--", "is-", "-s-", "is-", "--u"}));

    EXPECT_EQ(themes.Of(1).Color("ink").r, 1);
    // The same lookup must now give green instead of red, without the controller or its providers
    // being set up again.
    ui::ThemeManager::SetThemeStatic(1);
    EXPECT_EQ(themes.Of(1).Color("ink").g, 1);
}

}  // namespace
