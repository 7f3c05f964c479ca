// A story book in the running game, from its banner to its medal.

#include "localization/Languages.h"
#include "modules/events_book_story/ui/EventsBookStoryBanner.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenView.h"
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetContentInProgress.h"
#include "modules/events_book_story/ui/widgets/EventsBookStoryWidgetHeader.h"
#include "player/Books.h"
#include "player/Collection.h"
#include "player/Failures.h"

using namespace quillora;
using books::complete;
using services::EventPackage;
using stages::RunState;

namespace {

using Texts = std::vector<std::string>;
constexpr int Chapters[] = {6, 6, 7, 7}, AllLevels = 26;

class BookTest : public BoardTest {
protected:
    services::LiveOps& liveOps() { return services().liveOps(); }
    book::BookStoryEvent& event() const { return *books::find(id); }
    int level() const { return event().CurrentLevelIndex(); }
    std::string say(const char* key) const { return books::text(key, id); }
    void startEvent(int days = 14) {
        id = books::begin(*this, days);
        books::declineInvitation(*this, id);
    }
    void openBook(const char* button = "um_book_play") {
        books::tapBanner(*this, id, button);
        waitForScreen("events_bookstory");
        wait(0.3f);
    }
    /// The button below the book, once it has shown what there is to show.
    void tapMain(const char* key) {
        waitUntil(
            "the book's button",
            [&] {
                const auto* button = find<book::EventsBookStoryScreenMainButton>();
                return button && button->get<engine::Button>()->interactable() && sees(say(key));
            },
            60);
        wait(0.5f);
        tapText(say(key));
    }
    void closeBook() {
        back();
        waitForScreen("main_screen");
    }
    /// "2/4": until the book lies still at that page.
    void expectPage(const std::string& counter) {
        waitUntil("page " + counter, [&] { return pages() == Texts{counter}; });
    }
    static Texts pages() {
        Texts counters;
        for (const engine::Label* label : sight::labels())
            if (label->object().name() == "Counter") counters.push_back(label->text());
        return counters;
    }
    int covers() const {
        return static_cast<int>(std::ranges::count_if(sight::images(), [](const engine::Image* image) {
            return image->get<book::EventsBookStoryPicturePiece>() != nullptr;
        }));
    }
    void swipe(float x, float y = 0) {
        press(Spot(engine::Vec2(screenSize().x / 2, screenSize().y * 0.4f)));
        moveBy({x, y});
        release();
    }
    /// What the books have found wrong.
    static Texts failures() { return failuresOf("book", "object"); }
    engine::Vec2 screenSize() const {
        const engine::Vec2i size = core::ScreenUtils::ScreenSize();
        return {static_cast<float>(size.x), static_cast<float>(size.y)};
    }

    std::uint32_t id = 0;
};

TEST_F(BookTest, WonPuzzlesUncoverAPictureAndThenItsStory) {
    startEvent();
    books::tapBanner(*this, id);
    waitForScreen("events_tutorial_common");
    for (int page = 0; page < 2; ++page) tapText(say("um_book_continue"));
    tapText(say("um_book_ok"));
    waitForScreen("events_bookstory");
    EXPECT_EQ(covers(), 5);

    complete(id, 1);  // the first puzzle uncovers nothing
    closeBook();
    openBook();
    tapMain("um_book_play");
    waitForTurn();
    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(event().CurrentLevelIndex(), 2);
    quit();
    startInMenu();
    books::waitUntilReady(*this, id);
    openBook();
    waitUntil("the first piece", [&] { return covers() == 4; });

    closeBook();
    complete(id, Chapters[0] - 2);
    openBook();
    waitUntil("the end of the chapter", [&] { return sees(say("um_book_story_next")); });
    expectPage("1/4");
    waitUntil("the whole picture", [&] { return covers() == 0; });
    tapMain("um_book_story_next");
    expectPage("2/4");
    waitUntil("the next picture", [&] { return covers() == 5; });
    tapMain("um_book_play");
    waitForTurn();
}

TEST_F(BookTest, PagesTurnWhateverTheFingerDoes) {
    startEvent();
    books::skipTutorial();
    complete(id, Chapters[0] + 2);
    openBook();
    expectPage("2/4");
    wait(6);
    const auto& arrow = find<book::EventsBookStoryScreenButtons>()->NextPageButton();
    const float place = arrow.rect().anchoredPosition().x;

    swipe(150);
    expectPage("1/4");
    swipe(-150);  // while that page still turns, or just after it
    wait(2);
    swipe(20, 150);  // scrolls the story
    wait(0.2f);
    const Texts before = pages();
    EXPECT_EQ(before.size(), 1u);
    while (pages() != Texts{"4/4"}) {
        swipe(-150);
        wait(1.5f);
    }
    swipe(-150);
    wait(1.5f);
    EXPECT_EQ(pages(), Texts{"4/4"});
    EXPECT_FALSE(arrow.object().active());
    for (const char* device : {"small phone", "phone"}) {
        engine::app().device().use(engine::DeviceProfile::named(device));
        wait(0.1f);
    }
    tapMain("um_book_story_return");
    expectPage("2/4");
    wait(0.5f);
    EXPECT_NEAR(arrow.rect().anchoredPosition().x, place, 0.01f);

    // A leaf that is let go half-way falls to the nearer side.
    using Leaf = book::EventsBookStoryBookAnimation;
    auto& leaf = *find<Leaf>();
    for (const float x : {100.f, -100.f}) {
        leaf.DragPageToPoint(Leaf::FlipMode::RightToLeft, leaf.EdgeBottomRight());
        leaf.UpdateBookToPoint({x, 0});
        leaf.ReleasePageWithAnimation(nullptr);
        waitUntil("the leaf's rest", [&] { return !leaf.IsTurning(); });
        EXPECT_EQ(pages(), Texts{"2/4"});
    }

    closeBook();
    complete(id, AllLevels - Chapters[3] - Chapters[0] - 2);
    openBook();
    waitUntil("the end of the last chapter but one", [&] { return sees(say("um_book_story_next")); }, 30);
    wait(12);
    swipe(-150);
    expectPage("4/4");
    tapMain("um_book_play");
    waitForTurn();
}

// One part of the page is gone when its motion is made.
TEST_F(BookTest, AnErrorWhileProgressIsShownLeavesTheBookAlive) {
    allowError("points to nothing");
    startEvent();
    books::skipTutorial();
    complete(id, Chapters[0] + 2);
    books::tapBanner(*this, id);
    waitForScreen("events_bookstory");
    find<book::EventsBookStoryPicture>()->object().destroy();
    tapMain("um_book_play");
    waitForTurn();
}

TEST_F(BookTest, AWholeBookWinsItsMedalAndItsPresentOnce) {
    startEvent();
    books::skipTutorial();
    const int before = hints();
    complete(id, AllLevels - 1);
    quit();
    startInMenu();
    books::waitUntilReady(*this, id);
    EXPECT_EQ(event().CurrentLevelIndex(), AllLevels - 1);
    const std::uint32_t end = event().Saved().FinishTime;
    const auto shorten = [&] {
        events::MasterConfigEvent config = event().Config();
        config.Meta->DurationSec -= 60;
        event().UpdateConfig(config);
    };
    shorten();
    EXPECT_EQ(event().Saved().FinishTime, end - 60);
    complete(id, 1);
    complete(id, 1);  // nothing is left to win
    shorten();
    EXPECT_EQ(event().Saved().FinishTime, end - 60);
    EXPECT_EQ(event().State(), RunState::Completed);
    EXPECT_EQ(collection::awards().GetEventsAwards().size(), 1u);
    EXPECT_EQ(hints(), before + 5);
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"win"});

    openBook();
    waitForScreen("events_reward_common", 60);
    tapText(say("um_book_continue"));
    tapText(say("um_book_ok"));
    waitForScreen("events_bookstory");
    closeBook();
    openBook("um_book_open");
    expectPage("1/4");  // to be read from the start
    closeBook();

    setDate(date().AddDays(14));
    waitForScreen("events_finish_common");
    tapText(say("um_book_ok"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return !books::find(id); });
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"win"});
}

TEST_F(BookTest, AWinThatNobodyCelebratesEndsWithTheTime) {
    startEvent(3);
    complete(id, AllLevels);
    quit();
    setDate(date().AddDays(6));
    startInMenu();
    EXPECT_FALSE(books::find(id));
    EXPECT_EQ(reported("lo_finish", "reason"), (Texts{"win", "time"}));
}

TEST_F(BookTest, ADroppedBookIsPlayedToItsEndAndBeginsAfreshWhenItComesBackLater) {
    startEvent(3);
    liveOps().drop(id);
    nextSession();
    EXPECT_TRUE(event().Saved().IsDisappearedFromConfig);
    complete(id, 4);
    EXPECT_EQ(level(), 4);
    quit();
    startInMenu();
    settle();
    EXPECT_FALSE(books::find(id));
    liveOps().bringBack(id);
    nextSession();
    books::waitUntilReady(*this, id);
    EXPECT_FALSE(event().Saved().IsDisappearedFromConfig);
    EXPECT_EQ(level(), 0);

    id = liveOps().start("moon_clock", date().AddHours(5), 3);
    for (const bool isListed : {true, false, true}) {
        isListed ? liveOps().bringBack(id) : liveOps().drop(id);
        nextSession();
        EXPECT_EQ(books::find(id) != nullptr, isListed);
    }
    setDate(date().AddHours(5));
    waitUntil("its beginning", [&] { return event().State() == RunState::Active; });
}

TEST_F(BookTest, ATimesUpPopupThatNobodyClosesGoesWithItsBook) {
    startEvent(3);
    setDate(date().AddDays(3));
    waitForScreen("events_finish_common");
    setDate(date().AddHours(49));
    waitForScreen("main_screen");
    EXPECT_FALSE(books::find(id));
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"time"});
}

// Its time runs out in the last puzzle, and there the game is killed.
TEST_F(BookTest, ABookThatEndedBeforeTheGameStartedHasItsNameItsPresentAndItsBanner) {
    startEvent(3);
    complete(id, AllLevels - 1);
    startGame();
    setDate(date().AddDays(3));
    waitUntil("the event's end", [&] { return event().State() == RunState::Finished; });
    complete(id, 1);
    wait(0.5f);
    kill();
    start();
    waitForScreen("events_reward_common");
    tapText(say("um_book_continue"));
    waitForText("+5");
    tapText(say("um_book_ok"));
    waitForScreen("events_finish_common");
    waitForText("The Moon Clock");
    EXPECT_TRUE(find<book::EventsBookStoryBanner>());
}

TEST_F(BookTest, ALinkOpensABookWithAllItsWordsAlsoWithoutItsBanner) {
    startEvent();
    books::skipTutorial();
    event().Packages().Remove(events::EventPackageType::Banner);
    setOnline(false);
    setFact("deeplink", "game://storybook");
    restart();
    waitForScreen("events_bookstory");
    for (const char* word : {"The Moon Clock", "Play", "13d 23h"}) waitForText(word);
}

TEST_F(BookTest, NewLevelsWaitForTheNextStart) {
    startEvent();
    complete(id, 4);
    const auto version = [&] { return event().Packages().Current(events::EventPackageType::Levels)->UpdatedAtUnix; };
    const std::uint32_t before = version();
    liveOps().update(id, EventPackage::Levels);
    nextSession();
    EXPECT_EQ(version(), before);
    EXPECT_TRUE(event().IsCanShowFullUi());
    quit();
    setServices(Services::Down);
    startInMenu();
    EXPECT_GT(version(), before);
    EXPECT_TRUE(event().IsCanShowFullUi());
    EXPECT_EQ(level(), 4);
}

TEST_F(BookTest, EachBrokenPackageIsReportedOnceAndTheBookOpensWhenItIsMended) {
    setFact("session_seconds", 1);
    setServices(Services::Up);
    liveOps().suspendSchedule();
    startInMenu();
    books::skipTutorial();
    Texts reports;
    for (const auto& [package, object] :
         {std::pair(EventPackage::Banner, "EventsBookStoryBanner"),
          std::pair(EventPackage::Resources, "EventsBookStoryData"), std::pair(EventPackage::Levels, "balance")}) {
        SCOPED_TRACE(object);
        reports.push_back(object);
        id = liveOps().start("moon_clock", date(), 1);
        liveOps().breakPackage(id, package);
        nextSession();
        waitUntil("the report", [&] { return failures().size() >= reports.size(); });
        liveOps().mend(id, package);
        nextSession();
        books::waitUntilReady(*this, id);
        books::declineInvitation(*this, id);
        openBook();
        EXPECT_EQ(failures(), reports);
        closeBook();
        setDate(date().AddHours(3 * 24 + 1));
        waitUntil("the event's end", [&] { return !books::find(id); });
    }
}

/// No widget has one yet.
TEST_F(BookTest, AWidgetsHeaderHasRoomForItsTitleAndItsButton) {
    startEvent();
    MadeAssets assets(std::map<std::string, std::string>{{"header.json", R"({
        "name": "Header", "rect": { "size": [140, 28] },
        "EventsBookStoryWidgetHeader": { "title": "Title", "titleBefore": "Before", "buttonRectTransform": "Place/Button",
          "buttonText": "Place/Button/Text", "buttonBadgeCanvasGroup": "Place", "distanceBetweenTitleAndButton": 8 },
        "children": [
          { "name": "Title", "rect": { "at": "left", "size": [10, 28] }, "Label": {} },
          { "name": "Before", "active": false, "rect": { "at": "left", "size": [10, 28] }, "Label": {} },
          { "name": "Place", "rect": { "at": "right", "size": [60, 28], "pivot": [0, 0.5] }, "CanvasGroup": {},
            "children": [ { "name": "Button", "rect": { "stretch": "all" },
              "children": [ { "name": "Text", "rect": { "at": "center", "size": [40, 28] },
                "Label": { "text": "Open the whole book" } } ] } ] } ] })"}});
    auto& header = assets.get<engine::Template>("header")->instantiate<book::EventsBookStoryWidgetHeader>(
        &find<engine::Canvas>()->object());
    header.Initialize(id);
    const auto labels = header.object().allInChildren<engine::Label>();
    const engine::RectTransform &title = labels[0]->rect(), &button = labels[2]->object().parent()->rect();
    const auto edge = [&](const engine::RectTransform& rect, float x) {
        return header.rect().localPoint(rect.worldPoint({x, 0})).x;
    };
    for (int i = 0; i < 2; ++i) {
        header.Configure(0, false, false);
        EXPECT_NEAR(edge(button, button.rectangle().xMin()) - edge(title, title.rectangle().xMax()), 8, 0.1f);
    }
    EXPECT_NEAR(edge(button, button.rectangle().xMax()), 70 + 60, 0.1f);

    const engine::Vec2 place = title.anchoredPosition();
    engine::Animation next(&header);
    next.play(header.GetTitleAnimation(1, false));
    wait(1);
    EXPECT_EQ(labels[0]->text(), "Chapter 2");
    EXPECT_EQ(title.anchoredPosition(), place);
}

/// Its players in the experiment go on with each ordinary level that they win.
TEST_F(BookTest, AnotherGroupPlaysAnotherBalanceAndEachKeepsItsPlace) {
    startEvent();
    complete(id, 8);
    const auto playAnyLevels = [&](const char* locales) {
        setConfig("events_any_levels_mode_enabled", locales);
        quit();
        startInMenu();
        books::waitUntilReady(*this, id);
    };
    playAnyLevels("en-US");
    EXPECT_EQ(level(), 0);
    startGame();
    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(level(), 1);
    waitForText("This chapter: 1 of 6");
    float end = 0;
    for (const auto* part : sight::active<book::EventsBookStoryWidgetProgressBar>()) {
        EXPECT_NEAR(part->rect().anchoredPosition().x, end, 0.01f);
        end += part->rect().width();
    }
    EXPECT_GT(end, 200);

    playAnyLevels("");
    EXPECT_EQ(level(), 8);
    playAnyLevels("en-US");
    EXPECT_EQ(level(), 1);

    // Levels count also while the banner is missing, and for a save from before there were groups.
    event().Saved().IsSegmentSet = false;
    event().Save();
    event().Packages().Remove(events::EventPackageType::Banner);
    setOnline(false);
    restart();
    settle();
    EXPECT_TRUE(event().IsLevelsValid());
}

}  // namespace
