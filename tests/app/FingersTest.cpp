/*
 * Puts more than one finger on the screen, on a phone and on a tablet, with zoom enabled. One test
 * lets random fingers play and then asks whether they placed tiles, zoomed and finished turns. The
 * other presses two fingers in and out of the game and counts the touches that the input holds.
 */
#include "game_data/saves/SaveDataManager.h"
#include "player/BoardPlayer.h"
#include "screens/board/RandomFingers.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/turns/SubmitButton.h"

using namespace quillora;
using board::test::RandomFingers;
using engine::Vec2;

class FingersTest : public BoardTest, public testing::WithParamInterface<const char*> {
protected:
    FingersTest() {
        setDevice(GetParam());
        setConfig("zoom_enabled", true);
    }
};

TEST_P(FingersTest, RandomOnesLoseNoTileAndOpenNoGapWhileTurnsArePlayed) {
    startPastFirstLevel();
    startGame();
    RandomFingers fingers(session(), 1);
    fingers.buttons = {Spot(session().ViewComponents->SubmitButton)};
    const int openCells = game().OpenedCellsLeft();
    // How often they hit a free cell depends on the level's grid.
    for (int round = 0; round < 3 && fingers.placements <= 20; ++round) fingers.Play(1000);
    EXPECT_GT(fingers.placements, 20);
    EXPECT_GT(fingers.zoomedFrames, 500);
    EXPECT_LT(game().OpenedCellsLeft(), openCells) << "no turn was played";
}

TEST_P(FingersTest, ASecondOneIsHeardOnlyOnTheBoardAndAgainAfterEachWindow) {
    const auto areTwoHeard = [this] {
        press(Vec2{1, 300}, 0);
        press(Vec2{1, 400}, 1);
        const bool heard = engine::app().input().touches().size() == 2;
        // The second finger is lifted only if it was registered, so that no touch is left over for
        // the next call.
        if (heard) release(1);
        release(0);
        return heard;
    };
    setFact("rewarded_videos", false);
    startPastFirstLevel();
    EXPECT_FALSE(areTwoHeard());
    // With no hints left, the tap on the hints button below leads to a popup instead of using one
    // up.
    service<game::SaveDataManager>().ConsumableItems.SetHints(0);
    startGame();
    EXPECT_TRUE(areTwoHeard());
    tap(session().ViewComponents->SettingsButton);
    wait(1);
    EXPECT_FALSE(areTwoHeard());
    tapText("Done");
    waitForTurn();
    EXPECT_TRUE(areTwoHeard());

    tap(session().HintsBehaviour);
    waitForScreen("rewarded_popup");
    EXPECT_FALSE(areTwoHeard());
    tapText(text("noads_cancel_button"));
    waitForTurn();
    EXPECT_TRUE(areTwoHeard());
    EXPECT_EQ(Journal::Calls("AdsPlugin.SetAppScreen").back().items()[0].asString(), "game_screen");
}

INSTANTIATE_TEST_SUITE_P(OnA, FingersTest, testing::Values("phone", "tablet"));
