/*
 * Plays through exchanging letters of the hand in the swap popup, and checks what it costs: a
 * counted swap, an advertisement or the turn. Config comes first, then startWith() or a server
 * game, then choose() opens the popup and marks letters, and the button's text tells which price
 * applies. Afterwards the hand, the tiles, the counters and the save are compared. HelpsTest
 * supplies the shared steps, and FriendsServer answers for a game against a friend.
 */
#include "FriendsServer.h"
#include "Helps.h"
#include "core/extensions/Unicode.h"
#include "engine/platform/Device.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/toasts/GameWindowToastController.h"

using namespace quillora;

class SwapsTest : public HelpsTest {
protected:
    session::SwapPopupView& popup() const { return *session().SwapBehaviour->SwapPopup(); }
    session::SwapPopupLetterButton& letter(int index) const {
        return *popup().object().allInChildren<session::SwapPopupLetterButton>().at(index);
    }
    bool isOpen() const { return session().SwapBehaviour->IsSwapPopupShown(); }
    // Being open isn't enough; the popup must also have come to rest before its letters are
    // tapped.
    void waitForPopup() {
        waitUntil("the swap popup", [&] { return isOpen() && !popup().IsAnimating(); });
    }
    // Opens the popup and taps the letters at these places. An empty list only opens it.
    void choose(std::initializer_list<int> indexes) {
        tap(session().SwapBehaviour);
        waitForPopup();
        for (const int index : indexes) tap(letter(index));
    }
    /// The letters of the chosen places are noted as swapped, the others are still there, and the tiles show the hand.
    void expectSwapped(const std::u16string& before, std::initializer_list<int> indexes) {
        for (int i = 0; i < std::ssize(before); ++i) {
            // A chosen place isn't compared with its old letter here, since a new letter may
            // happen to be the same. The hand as a whole must differ, which is checked at the end.
            if (std::ranges::count(indexes, i))
                EXPECT_TRUE(counters().LastMoveData.SwappedTiles.contains(before[i])) << i;
            else
                EXPECT_EQ(hand()[i], before[i]) << i;
            EXPECT_EQ(tile(i).GetLetter(), hand()[i]) << i;
        }
        EXPECT_NE(hand(), before);
        EXPECT_EQ(saves().GamesInProgress.Default.Data().UserHand, extensions::ToUtf8(hand()));
    }
};

TEST_F(SwapsTest, ACountedSwapCostsOneAndKeepsTheTurn) {
    startWith(2, 2);
    const auto before = hand();
    // A tile is laid on the board first, because opening the popup has to bring it home: only a
    // full hand can be swapped.
    place(tile(0), *cellFor(tile(0)));
    choose({});
    EXPECT_FALSE(tile(0).CurrentSlot());
    EXPECT_FALSE(sees(text("game_screen_swap_and_pass")));
    tapText(text("game_screen_swap"));
    // The first tap on the button did nothing without a chosen letter, and the back key doesn't
    // close the popup either.
    back();
    EXPECT_TRUE(isOpen()) << "nothing is chosen, and the back key is deaf";

    tap(letter(1));
    tap(letter(3));
    // The second tap falls into the running swap and must not cost another one: 2 − 1 = 1 is left.
    tapText(text("game_screen_swap"));
    tapText(text("game_screen_swap"));
    waitForTurn();
    expectSwapped(before, {1, 3});
    EXPECT_EQ(saves().ConsumableItems.Swaps(), 1);
    EXPECT_EQ(counters().Moves, 0);
    back();
    waitForScreen("main_screen");
}

TEST_F(SwapsTest, WithNoneLeftAnAdvertisementEarnsOneThatIsKept) {
    startWith(2, 0);
    tap(session().SwapBehaviour);
    watchAdvertisement();
    waitForPopup();
    // Closes the popup without swapping, so the earned swap is unused when the game is killed, and
    // has to be found in the save.
    tap(middleOf({1, 1}));  // beside the sheet
    waitForTurn();
    kill();
    start();
    waitForScreen("main_screen");
    EXPECT_EQ(saves().ConsumableItems.Swaps(), 1);
}

TEST_F(SwapsTest, UncountedOnesCostAnAdvertisementOrTheTurn) {
    // Switches to swaps that aren't counted; the stock of 2 given below must therefore be
    // untouched at the end.
    setConfig("new_swap_enabled", 0);
    setConfig("gsui2_style", 2);
    setConfig("g_move_game_modes", "0");
    startWith(2, 2);
    const auto before = hand();
    choose({0, 2});
    tap(waitForText(text("game_screen_swap")));
    watchAdvertisement();
    waitForTurn();
    expectSwapped(before, {0, 2});
    EXPECT_EQ(counters().Moves, 0);

    wait(0.5f);
    // The second swap in the same turn no longer offers the advertisement but costs the turn, so
    // Moves goes from 0 to 1.
    choose({4});
    tap(waitForText(text("game_screen_swap_and_pass")));
    // Neither the back key nor closing the popup early gets round the pass.
    tapPicture("kit/icons/close");
    back();
    waitUntil("the pass", [&] { return counters().Moves == 1; });
    waitForTurn();
    // One move with two swaps behind it, one of them paid for by an advertisement.
    EXPECT_PRED2(Has, last("g_move"), "moves=1 hints=0 swaps=1 rewarded_swaps=1");
    EXPECT_EQ(saves().ConsumableItems.Swaps(), 2);
}

TEST_F(SwapsTest, WithoutAnAdvertisementThePopupStaysAsItWas) {
    setConfig("new_swap_enabled", 0);
    setFact("rewarded_videos", false);
    startWith(2, 2);
    const auto before = hand();
    choose({0});
    tapText(text("game_screen_swap"));
    tapText(text("noads_cancel_button"));
    // The game's screen comes back before the popup may answer again, so both are waited for.
    waitUntil("the popup to answer", [&] { return screen() == "game_screen" && popup().CanSwap(); });
    back();
    wait(1);
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(hand(), before);
}

TEST_F(SwapsTest, OneThatTheServerRefusesIsUndoneAndGivenBack) {
    startPastFirstLevel();
    saves().ConsumableItems.SetSwaps(1);
    FriendsServer server;
    server.StartGame();
    waitForTurn();

    const auto before = hand();
    choose({0, 1, 2});
    tapText(text("game_screen_swap"));
    // The swap is shown before the server has agreed, so a failed answer has to restore both the
    // letters and the count.
    server.Answer(FriendsServer::SwapAnswer::Unreachable);
    waitUntil("the toast", [&] { return session().ToastController->IsToastActive(); });
    wait(1);
    EXPECT_EQ(hand(), before);
    EXPECT_EQ(game().Swaps.SwapsLeft, 1);

    // The popup is still open with the same three letters chosen, so the same button simply tries
    // again. Now the hand is the one that the server dealt and the stock falls to 0.
    tapText(text("game_screen_swap"));
    server.Answer(FriendsServer::SwapAnswer::Accepted);
    waitForTurn();
    EXPECT_EQ(hand(), server.Letters);
    EXPECT_EQ(saves().ConsumableItems.Swaps(), 0);
}

TEST_F(SwapsTest, APushTogglesALetterOnce) {
    startWith(2, 2);
    choose({});
    // Presses the first letter, pushes it up or down and lets go. The direction decides, not the
    // distance: 40 selects it, 200 leaves it selected and −40 takes it back.
    const auto push = [&](float pixels) {
        press(letter(0));
        moveBy({0, pixels});
        release();
        wait(0.3f);
        return letter(0).IsSelected();
    };
    EXPECT_TRUE(push(40));
    EXPECT_TRUE(push(200));
    EXPECT_FALSE(push(-40));
}

TEST_F(SwapsTest, TheLongestTextsFitTheSmallestPhoneInEveryStyle) {
    setDevice("narrow phone");
    setLanguage("de-DE");
    setConfig("new_swap_enabled", 0);
    setConfig("letter_hand_size", 6);
    for (const int style : {0, 1, 2, 3}) {
        setConfig("gsui2_style", style);
        // Only the first round starts the application; later ones come back to the menu at the end
        // of the loop, and the new style applies from the next game on.
        if (style == 0) startPastFirstLevel();
        wait(1.5f);
        startGame();
        choose({5});
        for (const auto* label : popup().object().allInChildren<engine::Label>()) {
            if (!label->isActiveAndEnabled()) continue;
            // Half a unit is allowed for rounding. The next check keeps a text from fitting merely
            // by shrinking below size 13.
            EXPECT_LE(label->renderedBounds().width, label->rect().width() + 0.5f) << style << label->text();
            EXPECT_GE(label->fontSize(), 13) << style << label->text();
            EXPECT_TRUE(sight::isVisible(*label)) << style << label->text();
        }
        const float width = float(engine::app().device().screenSize().x);
        // With six letters in the hand, 0 and 5 are the outermost, so if both lie inside the
        // screen the others do too.
        for (const int side : {0, 5}) {
            const engine::Rect tile = letter(side).object().rect().worldRectangle();
            EXPECT_TRUE(tile.x > 0 && tile.xMax() < width) << style << " " << tile.x << " to " << tile.xMax();
        }
        tapPicture("kit/icons/close");
        waitForTurn();
        back();
        waitForScreen("main_screen");
    }
}
