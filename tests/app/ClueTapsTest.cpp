/*
 * Checks what a tap on a clue does on a running board: the report in the journal, and the growing
 * of the clue out of its cell. The first test raises the number of completed levels between taps,
 * the second changes the device between them.
 */
#include "engine/platform/Device.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/BoardPlayer.h"
#include "screens/board/clues/HintEnlargementAnimation.h"
#include "screens/board/clues/HintViews.h"

namespace quillora {
namespace {

TEST_F(BoardTest, TapsOnCluesAreReportedUntilTheTenthLevelIsDone) {
    startGame();
    auto& progress = service<game::SaveDataManager>().ContentProgress;
    const auto& clue = *find<board::TextHintCellView>();
    for (const int completed : {9, 10}) {
        // Tops the count up to 9 and then to 10, with a tap at each. Only the tap at 9 may be
        // reported, hence one event.
        while (progress.GetCompletedLevelsCount() < completed)
            progress.IncrementLevelPlayCount(7, game::GameMode::Default);
        tap(clue);
        wait(0.5f);
    }

    const auto events = Journal::Events("tips_tapped");
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0].find("x")->asInteger(), clue.GridPosition().X);
    EXPECT_EQ(events[0].find("y")->asInteger(), clue.GridPosition().Y);
}

TEST_F(BoardTest, AClueGrowsAtTheFirstTapAlsoAfterTheScreenHasChanged) {
    startGame();
    const auto& clue = *find<board::TextHintCellView>()->getInChildren<board::HintEnlargementAnimation>();
    tap(clue);
    wait(0.5f);
    EXPECT_TRUE(clue.IsOutOfItsCell());
    engine::app().device().use(engine::DeviceProfile::named("small phone"));
    waitForTurn();
    // The new screen has put the clue back, so a single tap must enlarge it again.
    EXPECT_FALSE(clue.IsOutOfItsCell());
    tap(clue);
    EXPECT_TRUE(clue.IsOutOfItsCell());
}

}  // namespace
}  // namespace quillora
