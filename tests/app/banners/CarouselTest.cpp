/*
 * Checks how the carousel of the main menu measures, orders, scrolls and animates its banners,
 * with BannerModulesStandIn supplying the events and the tournament. startWith() puts the modules
 * in place before the menu opens; a test then changes them or swipes, and reads the slots back as
 * a short row such as "D 2 1 T". Reading needs a wait first wherever motions play, except in the
 * tests that look at the motion itself. The last test changes banners at random and compares the
 * outcome with what the modules say is running.
 */
#include "app/MenuPlayer.h"
#include "app/banners/BannerModulesStandIn.h"
#include "app/modules/banners/BannerController.h"
#include "engine/draw/Renderer.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/menus/MainMenuWindowView.h"

namespace quillora::app {
namespace {

using enum EventType;
using Events = std::map<std::uint32_t, BannerModulesStandIn::Event>;

/// Paints a moment before the engine would, and counts the frames that needed it.
struct Painter : engine::Component {
    // A frame in which nothing had to be painted adds nothing, so the count stays at zero while
    // the menu is still.
    void onLateUpdate() override { Frames += engine::app().renderer().draw(); }
    int Frames = 0;
};

class CarouselTest : public MenuTest {
protected:
    // The menu holds on to the modules, and members are destroyed after this body. Quitting here
    // takes the menu down first.
    ~CarouselTest() override {
        if (isRunning()) quit();
    }
    /// With these besides the daily challenge; `seen` in an earlier run, so that they don't appear with a motion.
    void startWith(Events events, bool hasTournament = false) {
        start();
        // Between start() and the main screen: the engine has to run for the modules' assets, and
        // the menu has to find the modules when it builds the carousel.
        modules.emplace();
        modules->Running = std::move(events);
        modules->HasTournament = hasTournament;
        // Marks the tutorial as completed as soon as the saves are there, so that the start leads
        // to the main screen.
        core::ProjectContext::AddCallback(
            [](game::SaveDataManager& saves) { saves.TutorialProgress.SetTutorialCompleted(true); });
        waitForScreen("main_screen");
        wait(2);
    }
    void setPageWidth(float width) {
        find<menus::MainMenuWindowView>()->object().find("Safe/Page")->rect().setWidth(width);
        // Setting the width alone doesn't tell the view. The call for an orientation makes it
        // measure the banners again for the new page.
        find<menus::MainMenuWindowView>()->OnOrientationChanged(ui::NimboScreenOrientation::Portrait);
        wait(0.6f);
    }
    void reopenMenu() {
        openSettings();
        go("common_done", "main_screen");
    }

    BannerScroller& scroller() const { return *find<BannerScroller>(); }
    BannerController& carousel() const { return *find<BannerController>(); }
    static std::string nameOf(const BannerContainer& slot) {
        // Events have ids above zero. The daily challenge and the tournament have none and go by
        // the first letter of their object, so tests number their events from 1.
        return slot.SubId() > 0 ? std::to_string(slot.SubId()) : slot.object().name().substr(0, 1);
    }
    /// The slots that take room, from left to right: "D" for the daily challenge, "T" for the tournament, else the id.
    std::string row(bool onlyInView = false) const {
        auto slots = sight::active<BannerContainer>();
        // Sorted by where the slots stand on the screen and not by the scroller's own list, which
        // lets expectAtRest() compare the two.
        std::ranges::sort(slots, {}, [](const auto* slot) { return slot->rect().position().x; });
        Texts names;
        for (const auto* slot : slots)
            if (!onlyInView || slot->InView()) names.push_back(nameOf(*slot));
        return fmt::format("{}", fmt::join(names, " "));
    }
    std::string inView() const { return row(true); }
    void swipe(float pixels) {
        // A positive distance pulls the row to the right and brings in banners from the left: in
        // one test swipe(60) turns "5 2" into "3 5".
        const engine::Vec2 middle = Spot(scroller());
        drag(middle, middle + engine::Vec2(pixels, 0));
        wait(0.5f);
    }
    /// Nothing is half there, and everyone agrees on what is.
    void expectAtRest(const std::string& expected) {
        // A failed ASSERT leaves this function but not the test that called it.
        ASSERT_EQ(row(), expected);
        const BannerOrder& order = scroller().Order();
        Texts names;
        for (const auto& slot : order) {
            names.push_back(nameOf(*slot));
            EXPECT_NEAR(slot->rect().width(), scroller().Geometry().BannerWidth, 0.01f);
            // A banner has a rectangle apart from its slot and can travel on its own, so both are
            // checked to have arrived at the same place.
            EXPECT_NEAR(slot->BannerRectTransform().position().x, slot->rect().position().x, 0.1f);
            EXPECT_EQ(slot->rect().scale().x, 1);
            EXPECT_EQ(slot->get<engine::CanvasGroup>()->alpha(), 1);
            EXPECT_TRUE(slot->get<engine::CanvasGroup>()->blocksRaycasts());
        }
        EXPECT_EQ(fmt::format("{}", fmt::join(names, " ")), expected);
        EXPECT_EQ(carousel().BannersCount(), static_cast<int>(order.size()));
        // A holder too many would be a banner that stayed behind after its event had ended.
        EXPECT_EQ(carousel().object().allInChildren<EventBannerHolder>().size(), modules->Running.size());
        EXPECT_FALSE(find<BannerAnimationScroll>()->IsAnimationInProgressOrPending());
    }

    std::optional<BannerModulesStandIn> modules;
};

TEST_F(CarouselTest, MeasuresThreeBannersOnAScreenThatHoldsTwo) {
    startWith({{1, {Race, 0, true}}, {2, {Postcard, 0, true}}});
    const auto& sizes = engine::app().assets().get<DeviceSpecificBannerScrollSettings>("menus/banners/sizes");
    // Changes the loaded asset itself, so it has to happen before setPageWidth() makes the menu
    // measure with it.
    const_cast<BannerScrollSettings&>(sizes.Value()) = {.PaddingHorizontal = 20,
                                                        .Spacing = 10,
                                                        .DynamicReferencedBannersCount = true,
                                                        .MaxReferencedBannersCount = 3,
                                                        .BannerPreferredWidthHorizontal = 225,
                                                        .BannerHeight = 150};
    setPageWidth(500);

    const BannerRowGeometry geometry = scroller().Geometry();
    EXPECT_EQ(geometry.BannerWidth, 225);
    // Two banners fill the page exactly: 20 + 225 + 10 + 225 + 20 = 500. All three need 735, which
    // is the width of the row.
    EXPECT_EQ(geometry.BannersOnScreen, 2);
    EXPECT_EQ(geometry.LeftPadding, 20);
    const engine::RectTransform& row = *scroller().Order()[0]->rect().parent();
    EXPECT_EQ(row.width(), 735);
    const struct {
        float corner, normalized, rowX;
        int settled;
    } expected[] = {{265, 0, 117.5f, 1}, {500, 0, 117.5f, 1}, {735, 1, -117.5f, 2}};
    // The right corner includes the padding: 20 + 225 + 20 = 265, and each further banner adds 225
    // + 10. The row is 235 wider than the page and centred, so it travels between 117.5 and
    // -117.5. Scrolling to banner 0 settles with banner 1 as the last in view, because the row
    // can't go further right.
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(geometry.GetBannerRightCornerPosition(i), expected[i].corner);
        EXPECT_EQ(geometry.GetBannerNormalizedPosition(i), expected[i].normalized);
        EXPECT_EQ(geometry.CalculateBannerContainerPositionToShowBannerOnRightCorner(i), expected[i].rowX);
        scroller().ScrollToBanner(i);
        wait(0.5f);
        EXPECT_NEAR(row.localPosition().x, expected[i].rowX, 0.01f);
        EXPECT_EQ(scroller().LastBannerIndex(), expected[i].settled);
    }
}

TEST_F(CarouselTest, OpensAtTheMostImportantBannerAndLaterWhereThePlayerLeftIt) {
    startWith({{1, {PaperPlaneTournament, 50, true}},
               {2, {BookStory, 0, true}},
               {3, {Race, 10, true}},
               {4, {Map, 20, true}},
               {5, {EventType(999), 0, true}}});
    // The type decides and not the id or the start: event 1 started last and still stands at the
    // end. The type 999, which has no name, takes its place between Race and BookStory.
    EXPECT_EQ(row(), "D 4 3 5 2 1");
    EXPECT_EQ(inView(), "5 2");

    swipe(60);
    EXPECT_EQ(inView(), "3 5");
    reopenMenu();
    EXPECT_EQ(inView(), "3 5");
    wait(1);
    startGame();
    back();
    waitForScreen("main_screen");
    EXPECT_EQ(inView(), "3 5");
}

TEST_F(CarouselTest, ASwipeTurnsOnePageALongDragMoreAndNeitherClicks) {
    startWith({{1, {Race, 4, true}}});
    // Presses on the button of the daily challenge, drags the full distance and comes back half of
    // it before letting go. The screen must stay the same, as a drag is not a click.
    const auto dragFromTheDailyButton = [&](float pixels) {
        const engine::Vec2 button = Spot(carousel().DcPlayButtonRectTransform());
        press(button);
        moveBy({pixels, 0});
        moveTo(button + engine::Vec2(pixels / 2, 0));
        release();
        wait(1);
        EXPECT_EQ(screen(), "main_screen");
    };
    dragFromTheDailyButton(-100);  // everything fits
    EXPECT_TRUE(Journal::Calls("AdsPlugin.TrackUserAction").empty());

    // The starts are 3, 2 and 1 after the 4 of event 1. Among equal types the later start comes
    // first, which gives the row "D 1 2 3 4".
    for (const std::uint32_t id : {2, 3, 4}) modules->Begin(id, {Race, 5 - id, true});
    wait(1);
    // Far more than the row can travel, to begin at its left end.
    swipe(2500);
    ASSERT_EQ(inView(), "D 1");
    dragFromTheDailyButton(-100);
    EXPECT_EQ(inView(), "1 2");
    const struct {
        float pixels;
        // From "1 2" on: one page back, then nothing more to the left, two pages forward in one
        // long drag, one page, and nothing more to the right.
        std::string seen;
    } swipes[] = {{60, "D 1"}, {60, "D 1"}, {-1200, "2 3"}, {-60, "3 4"}, {-60, "3 4"}};
    for (const auto& each : swipes) {
        swipe(each.pixels);
        EXPECT_EQ(inView(), each.seen);
    }
    // One for the long swipe, one for the drag from the button and five from the table. Swipes
    // against an end count too, while the drag with everything in view did not.
    EXPECT_EQ(Journal::Calls("AdsPlugin.TrackUserAction").size(), 7u);
    EXPECT_EQ(modules->Clicks, 0);
    tapText("Event 4");
    EXPECT_EQ(modules->Clicks, 1);

    auto& painter = engine::Object::create("Painter").add<Painter>();
    // Lets the last motion run out before the count is reset, so that the next three seconds
    // measure a menu at rest.
    wait(1);
    painter.Frames = 0;
    wait(3);
    EXPECT_EQ(painter.Frames, 0) << "A still menu paints nothing";
    swipe(60);
    EXPECT_GT(painter.Frames, 10);
}

TEST_F(CarouselTest, AShortSwipeGoesItsWayAlsoWhereTheNextBannerIsMostlyOnTheScreen) {
    setDevice("tablet");
    Events events;
    for (std::uint32_t id = 1; id <= 6; ++id) events[id] = {Race, 10 - id, true};
    startWith(events);
    setPageWidth(1024);
    swipe(2500);
    const int first = scroller().LastBannerIndex();
    // The first swipe meets the left end and changes nothing. After it each swipe moves by one
    // banner, though several are in view. Pages are counted from the first position, so the test
    // needs no fixed number of banners on the screen.
    for (const auto& [pixels, page] : {std::pair{60.f, 0}, {-60, 1}, {-60, 2}, {60, 1}, {60, 0}}) {
        swipe(pixels);
        EXPECT_EQ(scroller().LastBannerIndex(), first + page);
    }
}

TEST_F(CarouselTest, ASlotWithoutAWidthMovesNoNeighbour) {
    startWith({});
    const auto place = [&] { return scroller().Order().front()->rect().position().x; };
    const float alone = place();
    modules->Begin(1, {Race});
    step();
    ASSERT_EQ(row(), "D 1");
    // One step after its start the slot is in the row but still has no width. The gap beside it
    // must not count yet, or the daily challenge would jump.
    ASSERT_EQ(scroller().Order().back()->rect().width(), 0);
    EXPECT_EQ(place(), alone);

    wait(1);
    modules->End(1);
    // Remembers the place from just before each step. When the slot is gone, this is the last
    // place with the slot still there, and its removal must not have shifted the neighbour.
    float before = place();
    while (row() != "D") before = place(), step();
    EXPECT_EQ(place(), before);
}

TEST_F(CarouselTest, BannersOfAModuleThatWasSwitchedOffMeanwhileAreGoneAtTheNextOpening) {
    startWith({{1, {Race, 0, true}}});
    // The event stays in Running; the menu has to notice by itself, when it opens again, that the
    // module is no longer visible.
    modules->AreEventsVisible = false;
    reopenMenu();
    EXPECT_EQ(row(), "D");
    EXPECT_EQ(carousel().BannersCount(), 1);
}

TEST_F(CarouselTest, NewBannersAppearFromLeftToRightAndOneThatDiesWhileItWaitsLeavesNothing) {
    startWith({});
    modules->SetTournament(true);
    modules->Begin(1, {Postcard});
    modules->Begin(2, {Race});
    modules->Begin(3, {BookStory});
    modules->Begin(4, {Preparation});
    // By type the row would be 2, 4, 3, 1 and the tournament. When event 2 shows, 3 and 4 are
    // still waiting for their turn; one is ended properly, the other is destroyed without notice,
    // and neither may block event 1 behind them.
    waitForText("Event 2");
    EXPECT_FALSE(sees("Event 1") || sees("Tournament"));
    modules->End(3);
    modules->Destroy(4);
    waitForText("Event 1");
    EXPECT_FALSE(sees("Tournament"));
    wait(2);
    expectAtRest("D 2 1 T");
    // The view has followed the newcomers to the right end, and the module was told that its
    // banner is in focus.
    EXPECT_EQ(inView(), "1 T");
    EXPECT_TRUE(modules->IsTournamentInFocus);

    modules->SetTournament(false);
    wait(1.5f);
    expectAtRest("D 2 1");
    EXPECT_EQ(inView(), "2 1");
    modules->SetTournament(true);
    wait(1.5f);
    expectAtRest("D 2 1 T");
}

TEST_F(CarouselTest, TwoHundredOpeningsWhileBannersComeAndGoLeaveOrderAndSlotsRight) {
    startWith({});
    // Event n gets the n-th type, so ascending ids are also the order in the row. The expected row
    // can then be read straight from Running, which is sorted by id.
    constexpr EventType InTheirOrder[] = {Race, Preparation, BookStory, Postcard, PaperPlaneTournament};
    // A fixed seed repeats the same changes at each run, so a failure can be brought back.
    engine::Random chance(7);
    const auto below = [&](int count) { return chance.between(0, count - 1); };
    const auto changeSomething = [&] {
        const std::uint32_t id = 1 + below(6);
        if (id == 6) return modules->SetTournament(!modules->HasTournament);
        if (!modules->Running.contains(id)) return modules->Begin(id, {InTheirOrder[id - 1], id, below(3) == 0});
        // Reached when the event is running: one time in four it is destroyed without notice,
        // otherwise it ends with its motion.
        below(4) == 0 ? modules->Destroy(id) : modules->End(id);
    };
    const auto pass = [](float seconds) { engine::app().stepFor(seconds, 0.1f); };

    for (int opening = 1; opening <= 200; ++opening) {
        SCOPED_TRACE(opening);
        // Up to two changes with pauses of 0 to 0.3 seconds, short enough for the next change or
        // tap to fall into a motion.
        for (int change = below(3); change > 0; --change) changeSomething(), pass(0.1f * below(4));
        tap(findPicture("kit/icons/settings"));
        pass(0.8f);
        ASSERT_EQ(screen(), "options");
        // Here the menu is covered by the settings, so the change has to be caught up with at the
        // next opening.
        if (below(2) == 0) changeSomething();
        tap(findText(text("common_done")));
        pass(0.8f);
        ASSERT_EQ(screen(), "main_screen");
        if (below(4) > 0) continue;  // mostly the menu is left while things still move

        pass(4);
        std::string expected = "D";
        for (const auto& [id, event] : modules->Running) expected += fmt::format(" {}", id);
        expectAtRest(expected + (modules->HasTournament ? " T" : ""));
        // The failed check in expectAtRest() doesn't end this loop, so it is left here at the
        // first wrong opening, whose number the trace shows.
        if (HasFailure()) return;
    }
}

}  // namespace
}  // namespace quillora::app
