/*
 * Checks how the cells and the scoreboard look through a game: states, hints, flashes, scores and
 * changes of style. `Seen()` turns what is visible below a part into a line of names, so a test
 * can compare a whole cell at once and a leftover picture fails as well as a missing one. Marks
 * are borrowed from pools, and several tests compare the idle counts before and after to see that
 * they came back. Animations move on only with `step()`.
 */
#include "screens/board/Table.h"

namespace quillora::board::test {
namespace {

using game::PlayerType;

class GridTest : public TableTest {
protected:
    GridCellView& Cell(int x, int y) const { return Slot(x, y).CellView(); }

    /// The names of the pictures that can be seen below the object, and its texts.
    static std::string Seen(const engine::Component& part) {
        // Names come in the order of the object tree and without their folder, so
        // "board/blue/hollow" reads "hollow"; a text without a slash stays whole. It relies on
        // each visible image having a sprite and on every other visible graphic being a label.
        std::string seen;
        for (const auto* graphic : part.object().allInChildren<engine::Graphic>()) {
            const auto* group = graphic->getInParents<engine::CanvasGroup>();
            if (!graphic->isActiveAndEnabled() || graphic->alpha() == 0 || (group && group->alpha() == 0)) continue;
            const auto* image = dynamic_cast<const engine::Image*>(graphic);
            const std::string name =
                image ? image->sprite()->name() : dynamic_cast<const engine::Label*>(graphic)->text();
            seen += (seen.empty() ? "" : " ") + name.substr(name.rfind('/') + 1);
        }
        return seen;
    }
    // A sum over three pools: a mark that is still in use lowers it by one, whichever pool it is
    // from.
    std::size_t IdleMarks() const {
        const auto& pools = *board.PoolsContainer;
        return pools.BackPool().IdleCount() + pools.BorderPool().IdleCount() + pools.EffectPool().IdleCount();
    }
};

TEST_F(GridTest, EveryStateOfACellHasAPictureOfItsOwn) {
    Deal();
    game::GameInstance& game = *board.GameInstance;
    game.Grid[{1, 3}].State = game.Grid[{2, 3}].State = game::CellState::Filled;
    // Both cells were filled, but only this one belongs to the last move, so (1, 3) must show no
    // mark for it.
    game.LastMove = {{2, 3}};
    game.LastMovePlayer = PlayerType::Opponent;
    board.GridView->UpdateCellStates();
    step(0.2f);

    EXPECT_EQ(Seen(Cell(2, 1)), "hollow");
    EXPECT_EQ(Seen(Cell(1, 1)), "hollow given B");
    EXPECT_EQ(Seen(Cell(1, 3)), "hollow found S");
    EXPECT_EQ(Seen(Cell(2, 3)), "hollow found last_move T");
    EXPECT_EQ(Seen(Cell(5, 1)), "unused");
    EXPECT_TRUE(Slot(2, 1).IsAvailable());
    EXPECT_FALSE(Slot(1, 1).IsAvailable() || Slot(5, 1).IsAvailable());
    EXPECT_EQ(board.GridView->GetLetterSlot(game::GridPosition::Zero), nullptr);
    // A slot is also found by a point on the screen, here the middle of the slot itself.
    EXPECT_EQ(board.GridView->GetLetterSlot(Vec2(Spot(Slot(4, 6)))), &Slot(4, 6));

    Cell(2, 3).SetIsLastMove(false);
    // The mark of the last move needs this time to disappear.
    step(0.6f);
    EXPECT_EQ(Seen(Cell(2, 3)), "hollow found T");
}

TEST_F(GridTest, ReusedCellsKeepNothingOfTheGameBefore) {
    setup.Style = GameWindowStyle::Sand;
    Deal();
    // Taken before the rebuild, since cells that subscribe again without leaving first would raise
    // the number.
    const auto listeners = board.StyleController->OnStyleChanged.handlerCount();
    Cell(1, 1).SetIsLastMove(true);
    Cell(2, 1).AppearAsHint(false);
    Cell(1, 3).ShowHighlight();
    step(0.3f);
    // Counted while the marks are on the grid, so the rebuild may neither add objects nor drop
    // any.
    const auto objects = view->allInChildren<engine::RectTransform>().size();

    board.GridView->RebuildLetterSlots();
    board.GridView->UpdateCellStates();
    step(1);
    EXPECT_EQ(Seen(Cell(1, 1)), "hollow given B");
    // The two names follow each other without a space, as they come from two separate cells.
    EXPECT_EQ(Seen(Cell(2, 1)) + Seen(Cell(1, 3)), "hollowhollow");
    EXPECT_EQ(view->allInChildren<engine::RectTransform>().size(), objects);
    EXPECT_EQ(board.StyleController->OnStyleChanged.handlerCount(), listeners);
    // One handler means that the reused slot was not subscribed a second time.
    EXPECT_EQ(Slot(2, 1).OnDraggableLetterChanged.handlerCount(), 1u);
}

TEST_F(GridTest, HoweverAHintEndsItsMarksGoBackToThePools) {
    Deal();
    const auto idle = IdleMarks();
    // A hint may fade out in its own time, be cut short by an empty state just after it was shown
    // again, or be hidden after the style has changed under it. Only the first gets time to
    // finish; the other two must have cleaned up at once.
    const std::function<void()> endings[] = {
        [&] { Cell(2, 1).HideHintVisual(), step(0.4f); },
        [&] { Cell(2, 1).HideHintVisual(), Cell(2, 1).AppearAsHint(true), Cell(2, 1).ApplyEmptyState(); },
        [&] { board.StyleController->ApplyStyle(GameWindowStyle::Blue), Cell(2, 1).HideHintVisual(); }};
    using enum GameWindowStyle;
    // Four styles, two moments and three endings make 24 rounds on the same cell, each of which
    // has to leave it as it was. The shorter time ends a hint soon after it began, the longer one
    // a second later.
    for (const auto style : {Default, ClassicBlue, Blue, Sand})
        for (const float seconds : {0.1f, 1.f})
            for (const auto& end : endings) {
                // The last ending leaves another style behind, so the style is set again in each
                // round.
                board.StyleController->ApplyStyle(style);
                Cell(2, 1).AppearAsHint(false);
                step(seconds);
                // Only the beginning is compared, so pictures that follow the hint don't matter
                // here.
                EXPECT_TRUE(Seen(Cell(2, 1)).starts_with("hollow hint"));
                end();
                EXPECT_EQ(Seen(Cell(2, 1)), "hollow");
                EXPECT_EQ(IdleMarks(), idle);
            }
}

TEST_F(GridTest, InTheNewerStylesAHintGivesWayToATileAndComesAgain) {
    setup.Style = GameWindowStyle::ClassicBlue;
    Deal();
    const auto marks = [&] { return Seen(Cell(2, 1)) + "," + Seen(board.GridView->HintBordersContainer()); };
    Cell(2, 1).AppearAsHint(true);
    Place(0, {2, 1});
    // The tile isn't part of the cell, so only the empty cell remains, and nothing after the comma
    // means no border either.
    EXPECT_EQ(marks(), "hollow,");

    Cell(2, 1).HideHintVisual();
    // Asked for while the tile lies there, the hint stays out of sight but is remembered, and it
    // appears below once the tile is gone.
    Cell(2, 1).AppearAsHint(false);
    EXPECT_EQ(marks(), "hollow,");

    tap(Tile(0));
    step(0.2f);
    EXPECT_EQ(marks(), "hollow hint,rim");
    EXPECT_EQ(Seen(board.GridView->HintEffectsContainer()), "burst");
}

TEST_F(GridTest, AWordsFlashIsOverInTimeAlsoForItsLastLetters) {
    Deal();
    const auto& pool = board.PoolsContainer->CompletedVisualPool();
    const auto idle = pool.IdleCount();
    Cell(1, 1).AnimateWordCompleted(0.7f);
    Cell(3, 1).AnimateWordCompleted(0);
    Cell(2, 1).AnimateWordCompleted(0);
    step(0.4f);
    EXPECT_EQ(Seen(Cell(3, 1)), "hollow given glow C");
    // 0.95 seconds in, the cell that was given 0.7 has to be clean as well, and all flashes back
    // in their pool.
    step(0.55f);
    EXPECT_EQ(Seen(Cell(1, 1)), "hollow given B");
    EXPECT_EQ(pool.IdleCount(), idle);
}

TEST_F(GridTest, AScoreCountsAndFlashesAndEndsInTheColourOfItsTurn) {
    setup.Style = GameWindowStyle::Sand;
    Deal();
    ScoreboardView& scores = *board.ScoreboardView;
    const engine::Label& label = scores.ViewOf(PlayerType::User).ScoreText();
    // Read while it is the user's turn, before a score changes the colour for a while.
    const engine::Color toMove = label.color();
    scores.SetScore(PlayerType::User, 10, true);

    scores.SetScore(PlayerType::User, 20, false);
    step(0.33f);
    EXPECT_EQ(scores.GetScore(PlayerType::User), 20);
    // The stored score is 20 at once, while the text counts up to it: half way from 10 to 20 it
    // shows about 15.
    EXPECT_NEAR(std::stoi(label.text()), 15, 1);
    EXPECT_GT(label.color().g, label.color().r);
    EXPECT_FLOAT_EQ(label.rect().scale().x, 1.2f);

    // The turn passes while the score is still green and enlarged, so the flash has to end in the
    // colour of a player who isn't to move.
    scores.HighlightPlayer(PlayerType::Opponent);
    step(0.5f);
    EXPECT_EQ(label.text(), "20");
    EXPECT_EQ(label.rect().scale().x, 1);
    EXPECT_NE(label.color(), toMove);
    EXPECT_EQ(scores.ViewOf(PlayerType::Opponent).ScoreText().color(), toMove);

    scores.SetScore(PlayerType::User, 19, false);
    step(0.3f);
    // Losing a point flashes in red, where a gain was green.
    EXPECT_GT(label.color().r, 2 * label.color().g);
}

TEST_F(GridTest, AStyleReachesWhatIsThereAndWhatIsMadeLater) {
    Deal();
    board.StyleController->ApplyStyle(GameWindowStyle::Sand);
    board.StyleController->ApplyStyle(GameWindowStyle::Blue);
    const engine::Object& backdrop = *view->find("Backdrop");
    // Two styles were applied in a row, and only the backdrop of the last may be left.
    ASSERT_EQ(backdrop.childCount(), 1u);
    EXPECT_EQ(backdrop.child(0).name(), "Lagoon");

    Cell(2, 1).ApplyFilledState("a", true);
    step(0.3f);
    EXPECT_EQ(Seen(Cell(2, 1)), "hollow found A");
    // `Seen()` drops the folders, so that the pictures come from the last style is checked here by
    // their full names.
    for (const auto* image : Cell(2, 1).object().allInChildren<engine::Image>())
        EXPECT_TRUE(!image->isActiveAndEnabled() || image->sprite()->name().starts_with("board/blue/"));
}

}  // namespace
}  // namespace quillora::board::test
