/*
 * Plays hints through the running game and checks what the player sees, what is saved and what is
 * logged. The first group presses the hint button of a session and compares the letters wanted by
 * the lit cells with the letters in the hand, first with hints in store and then with an
 * advertisement, or the countdown that stands in for it, having to earn one. The second group puts
 * a single hint button over the menu, gives it a small storage, a network flag and the program's
 * own advertising, and reads its counter back as text.
 */
#include "Helps.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/hints/HintButtons.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "ui/framework/windows/WindowsManager.h"

using namespace quillora;

class HintsTest : public HelpsTest {
protected:
    void pressHint() { tap(session().HintsBehaviour); }

    /// The letters that the lit cells want, each once.
    std::set<char16_t> litLetters() const {
        std::set<char16_t> letters;
        // The wanted letters come from the level's configuration and the lit state from the cell
        // views, matched by position. A position without a view is passed over.
        for (const auto& cell : game().LevelConfig().Cells())
            if (const auto* view = session().GridView->GetCellView(cell.Position); view && view->IsHint())
                letters.insert(cell.Letter);
        return letters;
    }
    // Repeated letters fold into one, as they do in litLetters(), so a hand of A, A, B compares as
    // {A, B}.
    static std::set<char16_t> setOf(std::u16string_view letters) { return {letters.begin(), letters.end()}; }
};

TEST_F(HintsTest, LightsTheCellsOfTheLettersInTheHandUntilTheMoveIsMade) {
    startWith(2, 2);
    pressHint();
    EXPECT_EQ(litLetters(), setOf(hand()));
    wait(0.5f);
    // The first press took the store from two hints to one. This one must neither take another nor
    // raise the counter, since the cells are lit already.
    pressHint();
    EXPECT_EQ(saves().ConsumableItems.Hints(), 1) << "a second press is free";
    EXPECT_EQ(counters().Hints, 1);

    place(tile(0), *cellFor(tile(0)));
    // The hand is expected to begin with the placed tile's letter still, so substr(1) takes it off
    // and leaves the letters whose cells stay lit.
    EXPECT_EQ(litLetters(), setOf(hand().substr(1)));

    // The swap popup sends the tile home.
    tap(session().SwapBehaviour);
    tapPicture("kit/icons/close");
    waitForTurn();
    EXPECT_EQ(litLetters(), setOf(hand()));

    // Nor is it lost when the game is left before the move.
    back();
    waitForScreen("main_screen");
    startGame();
    EXPECT_EQ(litLetters(), setOf(hand()));
    EXPECT_EQ(saves().ConsumableItems.Hints(), 1);

    // Making the move is what ends the hint: the cells go dark and the badge shows the one hint
    // left of the two.
    submit();
    waitForTurn();
    EXPECT_TRUE(litLetters().empty());
    EXPECT_EQ(session().HintsBehaviour->object().find("Faces/Badge/Count")->get<engine::Label>()->text(), "1");
}

TEST_F(HintsTest, WithNoneLeftAnAdvertisementEarnsOne) {
    startWith(0, 2);
    EXPECT_TRUE(sees(text("game_screen_ad_badge")));
    pressHint();
    watchAdvertisement();
    submit();  // too early to count
    wait(0.2f);
    back();  // nor does a player who is only trying to get out of the advertisement leave the game
    waitForTurn();
    EXPECT_EQ(counters().Moves, 0);
    // The earned hint is spent at once, so the cells are lit while the saved count stays at 0.
    EXPECT_EQ(litLetters(), setOf(hand()));
    EXPECT_EQ(saves().ConsumableItems.Hints(), 0);
    // The order matters here: the use is logged before the addition that pays for it.
    EXPECT_EQ(eventsLike({"g_hint"}), (Names{"g_hint_needed", "g_hint_use", "g_hint_add"}));
    EXPECT_EQ(last("g_hint_add"), fmt::format("content_id={} reason=ad level_id=2 catalog=en_us mode=main",
                                              game().LevelConfig().LevelId()));
}

TEST_F(HintsTest, WithoutAnAdvertisementWaitingForOneEarnsIt) {
    setFact("rewarded_videos", false);
    startWith(0, 2);
    setOnline(false);
    pressHint();
    waitForScreen("rewarded_popup");
    wait(10);
    EXPECT_TRUE(seesPicture("windows/offline")) << "no time counts without a network";

    setOnline(true);
    wait(1.1f);
    tapText(text("noads_tryagain_button"));
    // The label is held by reference and read again below, so the countdown has to go on in this
    // same label.
    const engine::Label& seconds = waitForText("7");
    // Six steps of at most 1.1 seconds lead from 7 down to 1, and no number may be skipped. The
    // cells must still be dark when 1 appears.
    for (const char* left : {"6", "5", "4", "3", "2", "1"})
        waitUntil(left, [&] { return seconds.text() == left; }, 1.1f);
    EXPECT_TRUE(litLetters().empty());
    waitForTurn();
    EXPECT_EQ(litLetters(), setOf(hand()));
    // Two attempts give one report: the stay without a network logs nothing of its own, and the
    // attempt that succeeds carries the number 2.
    EXPECT_EQ(Journal::Events("rewarded_popup_status").size(), 1u);
    EXPECT_EQ(last("rewarded_popup_status"), "placement=game_hint type=no_ads state=1 attempt=2");
}

TEST_F(HintsTest, AnAdvertisementThatFailsOrVanishesLeavesTheGameAnswering) {
    // With both settings at zero an advertisement can come right after the first move, which the
    // second half of the loop needs.
    setConfig("gsinter_min_solved", 0);
    setConfig("gsinter_delay", 0);
    startWith(0, 2);
    for (const char* end : {"fail", "vanish"}) {
        setFact("advertisements", end);
        pressHint();
        // The std::string makes this compare the characters; two plain char pointers would be
        // compared by address. The failing advertisement leaves a popup to cancel, while the
        // vanishing one is simply waited out.
        if (end == std::string("fail")) tapText(text("noads_cancel_button"));
        wait(12);
        EXPECT_TRUE(isMyTurn()) << end;
        placeRightTiles(1);
        submit();  // the next one comes between the moves
        wait(20);
        EXPECT_TRUE(isMyTurn()) << end;
    }
    // Neither ending earns a hint, so nothing may be lit after both rounds.
    EXPECT_TRUE(litLetters().empty());
    back();
    waitForScreen("main_screen");
}

TEST_F(HintsTest, WithoutAnAdvertisementNothingChanges) {
    setFact("rewarded_videos", false);
    startWith(0, 2);
    pressHint();
    tapText(text("noads_cancel_button"));
    waitForTurn();
    EXPECT_TRUE(litLetters().empty());
    EXPECT_EQ(counters().Hints, 0);
}

/// The kit's buttons, on the program's own advertising.
class HintButtonsTest : public HelpsTest {
protected:
    // Holds the count in memory in place of the saves, starting at one hint. Free hints stay off:
    // setting them is ignored and raises no event.
    struct Storage : game::IHintStorage {
        int HintsCount() const override { return Count; }
        // Count is assigned before the event is raised, so a listener that asks HintsCount() gets
        // the new number.
        void SetHintsCount(int count) override { CountChanged.raise(Count = count); }
        bool IsFreeHints() const override { return false; }
        void SetFreeHints(bool) override {}
        engine::Event<int>& OnHintsCountChanged() override { return CountChanged; }
        engine::Event<bool>& OnIsFreeHintsChanged() override { return FreeChanged; }

        int Count = 1;
        engine::Event<int> CountChanged;
        engine::Event<bool> FreeChanged;
    };

    template <class Button>
    Button& open(const std::string& name) {
        startInMenu();
        auto& button = engine::app().assets().get<engine::Template>(name).instantiate<Button>(
            &service<ui::WindowsManager>().object());
        // A canvas of its own with a high sorting order keeps the button above the menu, where
        // taps can reach it.
        auto& canvas = button.object().template add<engine::Canvas>();
        canvas.setOverrideSorting(true);
        canvas.setSortingOrder(5000);
        // The network check reads isOnline when it is called, so a test can switch the network by
        // setting the field after Init.
        button.Init({&service<shell::DudurazarAdsManager>(), hints, [] { return true; }, [this] { return isOnline; }});
        button.HintRequested.subscribe([this] { ++requests; });
        return button;
    }
    std::string shownOn(const engine::Component& button) {
        // The button needs time to bring its counter up to date, hence the wait before reading. A
        // hidden count is what tells that it shows the offline state.
        wait(1.5f);
        const engine::Object& count = *button.object().find("Counter/Window/Count");
        return count.active() ? count.get<engine::Label>()->text() : "offline";
    }

    const std::shared_ptr<Storage> hints = std::make_shared<Storage>();
    bool isOnline = true;
    int requests = 0;
};

TEST_F(HintButtonsTest, SimpleOneCountsDownAndThenFollowsNetworkAndAdvertising) {
    setFact("rewarded_videos", false);
    auto& button = open<session::HintButtonSimple>("session/hints/simple_button");
    EXPECT_EQ(shownOn(button), "1");
    tap(button);
    button.HintUseCallback(true);
    // A repeated answer to the same request must be ignored, or the count would go from 0 to -1.
    button.HintUseCallback(true);
    EXPECT_EQ(hints->Count, 0) << "one request takes one hint";
    EXPECT_EQ(shownOn(button), "0");
    // With no hints and no advertisement this tap asks for nothing. The final total of two
    // requests, one from the first tap and one from the advertisement, depends on that.
    tap(button);
    isOnline = false;
    EXPECT_EQ(shownOn(button), "offline");
    isOnline = true;
    setFact("rewarded_videos", true);
    wait(2);
    EXPECT_EQ(shownOn(button), "Ad");

    tap(button);
    watchAdvertisement();
    // The count stays at 1 because the test doesn't answer the new request with HintUseCallback(),
    // and the answer is what takes the hint.
    EXPECT_EQ(shownOn(button), "1");
    EXPECT_EQ(requests, 2) << "the earned hint is asked for at once";
}

TEST_F(HintButtonsTest, SelectableOneIsCalledOffByASecondPress) {
    auto& button = open<session::HintButtonSelectable>("session/hints/selectable_button");
    int closed = 0;
    button.HintClosed.subscribe([&] { ++closed; });
    tap(button);
    waitForText(text("hint_button_tooltip"));
    wait(3.5f);
    EXPECT_FALSE(sees(text("hint_button_tooltip")));
    tap(button);
    // One request, one closing and an untouched store: calling the hint off costs nothing.
    EXPECT_EQ(std::tuple(requests, closed, hints->Count), std::tuple(1, 1, 1));
}
