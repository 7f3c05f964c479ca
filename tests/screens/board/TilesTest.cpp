/*
 * Moves tiles with a simulated finger and checks where they end up, what they lock and how they
 * look. Each test deals a board, sends presses, moves and releases, and then steps long enough for
 * the motion that follows: around 0.3 seconds to land in a cell and up to 0.65 to fly home. A held
 * tile hangs above the finger by Lift, so targets are given through Below. Several tests check
 * just before and just after a limit to pin it down.
 */
#include "engine/input/HitTest.h"
#include "screens/board/Table.h"
#include "screens/board/tiles/MultiplayerDraggableLetterAnimations.h"

namespace quillora::board::test {

class TilesTest : public TableTest {
protected:
    static bool IsLit(LetterSlot& slot) { return slot.object().find("Highlight")->active(); }
};

TEST_F(TilesTest, ATileFollowsTheFingerInTheSameFrameAndLandsInTheCellUnderIt) {
    Deal();
    press(Tile(0));
    // Pressing alone already raises the tile above the finger, without any move.
    EXPECT_TRUE(IsAt(Tile(0), Vec2(Spot(Tile(0).HandContainer())) + Lift()));
    // Deliberately off the middle of the cell: a held tile follows the finger exactly and is drawn
    // to the middle only after release.
    moveTo(Below(Slot(3, 4)) + Vec2{30, -30}, 0, 1);
    EXPECT_TRUE(IsAt(Tile(0), Vec2(Spot(Slot(3, 4))) + Vec2{30, -30}));
    EXPECT_TRUE(board.ButtonsContainer->IsLocked());

    release();
    // The slot belongs to the tile from the moment of release, although the tile is still on its
    // way. Until it lands, no other tile can be picked up and the buttons stay locked.
    EXPECT_EQ(Tile(0).CurrentSlot(), &Slot(3, 4));
    tap(Tile(1));
    EXPECT_TRUE(IsHome(Tile(1))) << "picked up while the other one lands";
    step(0.3f);
    EXPECT_TRUE(IsAt(Tile(0), Slot(3, 4)));
    EXPECT_FALSE(board.ButtonsContainer->IsLocked());
    EXPECT_EQ(vibration.felt, std::vector{shell::VibrationType::LightImpact});
}

TEST_F(TilesTest, InACrowdedHandAFingerGetsTheTileThatItTouches) {
    setup = game::test::Setup({u"#######", u"#STUDIO", u"#ORANGE", u"#LETTER", u"#MOTHER", u"#WINTER", u"#GARDEN"});
    setup.LetterHandSize = 6;
    setup.Style = GameWindowStyle::Sand;
    Deal();
    // Takes x and y as fractions of the tile's size, so 1.15 lies above its upper edge. The
    // frontmost graphic there must belong to this tile and not to a neighbour.
    const auto isReachedAt = [this](float x, float y) {
        const engine::Rect tile = Tile(2).rect().worldRectangle();
        const auto hits = engine::graphicsAt(tile.min() + tile.size() * Vec2{x, y});
        return !hits.empty() && hits.front()->getInParents<DraggableLetter>() == &Tile(2);
    };

    // Close to the left and right edges, where the touch areas of neighbours in a hand of six
    // could cover this one.
    for (const float x : {0.02f, 0.98f}) EXPECT_TRUE(isReachedAt(x, 1.15f)) << "in the hand, at " << x;
    Place(2, {3, 3});
    for (const float x : {0.02f, 0.98f}) EXPECT_TRUE(isReachedAt(x, 0.5f)) << "in a cell, at " << x;
}

TEST_F(TilesTest, WithAFriendTilesThatCannotBePlayedShrinkAway) {
    Deal();
    MultiplayerDraggableLetterAnimations motions(Tile(0));
    // Packs scale and opacity into one value: (0, 0) is shrunk and invisible, (1, 1) fully shown.
    const auto look = [&] { return Vec2(Tile(0).rect().scale().x, Tile(0).CanvasGroup().alpha()); };
    const auto setInteractable = [&](bool interactable) {
        Tile(0).SetInteractable(interactable);
        motions.UpdateInteractableVisualState(true);
        step(0.5f);
    };
    setInteractable(false);
    EXPECT_EQ(look(), Vec2(0, 0));
    setInteractable(true);
    EXPECT_EQ(look(), Vec2(1, 1));
    // Once it lies in a cell, the same call must leave the tile as it is.
    Place(0, {3, 4});
    setInteractable(false);
    EXPECT_EQ(look(), Vec2(1, 1)) << "in a cell it stays";
}

TEST_F(TilesTest, ATileFliesHomeFromWhereItCannotStay) {
    Deal();
    Place(1, {3, 4});
    // Three ways to be refused: a cell taken by tile 1, the given b at (1, 1) and a point off the
    // grid.
    const std::pair<const char*, Vec2> places[] = {
        {"another tile", Below(Slot(3, 4))}, {"a given letter", Below(Slot(1, 1))}, {"outside", {20, 100}}};
    for (const auto& [name, place] : places) {
        drag(Tile(0), place);
        EXPECT_FALSE(Tile(0).CurrentSlot()) << name;
        step(0.5f);
        // Still locked in flight after 0.5 seconds and home after 0.65, so the flight ends between
        // the two.
        EXPECT_TRUE(Tile(0).DragHandler().IsLocked()) << name;
        step(0.15f);
        EXPECT_TRUE(IsHome(Tile(0))) << name;
    }
    EXPECT_EQ(Slot(3, 4).CurrentLetter(), &Tile(1));
}

TEST_F(TilesTest, APlacedTileIsDraggedOnOrTappedHome) {
    Deal();
    Place(0, {3, 4});
    press(Tile(0));
    moveTo(Below(Slot(5, 6)));
    // Dragging the tile away frees its old cell at once, before it is let go anywhere else.
    EXPECT_TRUE(Slot(3, 4).IsAvailable());
    release();
    step(0.35f);
    EXPECT_TRUE(IsAt(Tile(0), Slot(5, 6)));

    // A tap on a placed tile sends it home, but not while the tile is not interactable.
    Tile(0).SetInteractable(false);
    tap(Tile(0));
    EXPECT_EQ(Tile(0).CurrentSlot(), &Slot(5, 6));
    Tile(0).SetInteractable(true);
    tap(Tile(0));
    step(0.7f);
    EXPECT_TRUE(IsHome(Tile(0)));
    EXPECT_TRUE(Slot(5, 6).IsAvailable());
}

TEST_F(TilesTest, ATileThatIsTakenWhileAnotherLandsComesAlongAfterwards) {
    Deal();
    // No time is stepped afterwards, so tile 0 is still landing when the finger takes tile 1.
    drag(Tile(0), Below(Slot(3, 3)));
    press(Tile(1));
    moveTo(Below(Slot(4, 3)));
    EXPECT_FALSE(Tile(1).DragHandler().IsDragging());
    step(0.35f);
    // The finger has not moved since; the drag starts by itself once the landing is over and
    // brings the tile to where the finger is.
    EXPECT_TRUE(IsAt(Tile(1), Slot(4, 3)));
    release();
    step(0.35f);
    EXPECT_EQ(Tile(1).CurrentSlot(), &Slot(4, 3));
}

TEST_F(TilesTest, OnlyALongPressWithoutMovingPlacesATile) {
    Deal();
    // The touch area reaches above the tile, and from there the tile is held over the last row.
    const Vec2 upperEdge = Vec2(Spot(Tile(2))) + Vec2{0, Tile(2).rect().worldRectangle().height * 0.7f};
    LetterSlot* above = board.GridView->GetLetterSlot(upperEdge + Lift());
    ASSERT_TRUE(above);
    // The limit lies between 0.4 and 0.6 seconds. The short press comes first because the long one
    // leaves the tile in the cell, away from where the finger presses.
    for (const auto& [held, slot] : {std::pair<float, LetterSlot*>{0.4f, nullptr}, {0.6f, above}}) {
        press(upperEdge);
        step(held);
        release();
        step(0.7f);
        EXPECT_EQ(Tile(2).CurrentSlot(), slot) << held;
    }
}

TEST_F(TilesTest, ADragThatTheGameInterruptsLeavesTheTileAtHomeAndTheScreenFree) {
    Deal();
    const std::function<void()> interruptions[] = {
        [this] { Tile(0).SetInteractable(false); },
        [this] { Tile(0).Hide(); },
        [this] { Tile(0).ReturnToHandContainer(HandReturnAnimationType::Fly); },
    };
    for (const auto& interrupt : interruptions) {
        press(Tile(0));
        moveTo(Below(Slot(3, 4)));
        interrupt();
        // The finger lets go only after the interruption, and this late release must not place the
        // tile or leave the buttons locked.
        release();
        step(0.7f);
        EXPECT_TRUE(IsHome(Tile(0)));
        EXPECT_FALSE(board.ButtonsContainer->IsLocked());
        // Undoes what the interruption did, so that the next one starts from a tile that is shown
        // and can be dragged.
        Tile(0).SetInteractable(true);
        Hand().UpdateUserHand(false);
        step(0.5f);
    }
    // Shows that the tile can still be dragged normally after all three.
    Place(0, {3, 4});
}

TEST_F(TilesTest, AFadeThatIsCutShortStillEndsInTheHand) {
    Deal();
    Place(0, {3, 4});
    Tile(0).ReturnToHandContainer(HandReturnAnimationType::Fade);
    step(0.1f);
    // Falls in the middle of the fade and cuts it short; the tile must still be brought home and
    // stay invisible.
    Tile(0).SetInteractable(true);
    step(0.4f);
    EXPECT_TRUE(IsHome(Tile(0)));
    EXPECT_EQ(Tile(0).CanvasGroup().alpha(), 0) << "it shows the letter that was played";
    EXPECT_FALSE(Tile(0).Text().get<engine::CanvasGroup>()->ignoreParentGroups()) << "its letter stays when it goes";
    // Updating the hand makes the tile visible again, so that it can be placed once more.
    Hand().UpdateUserHand(false);
    step(0.5f);
    Place(0, {3, 4});
}

TEST_F(TilesTest, ALayoutPassMovesThePlacesOfTheHandAndNoPlacedTile) {
    Deal();
    Place(0, {3, 4});
    auto rects = board.GameInstance->GameScreenLayoutData->UserHandLetterRects;
    std::swap(rects[0], rects[1]);
    // Read before the places are swapped. Tile 0 must later come home to this spot, which belonged
    // to tile 1.
    const Vec2 second = Spot(Tile(1));
    // Tile 0 lies in a cell and must not move now; its new place counts when it is tapped home.
    Hand().SetRects(rects);
    EXPECT_TRUE(IsAt(Tile(0), Slot(3, 4)));
    tap(Tile(0));
    step(0.7f);
    EXPECT_TRUE(IsAt(Tile(0), second));
}

TEST_F(TilesTest, TheHandShowsTheGamesLetters) {
    setup.LetterHandSize = 4;
    Deal();
    ASSERT_EQ(Hand().Letters().size(), 4u);
    EXPECT_EQ(
        std::ranges::count_if(Hand().object().allInChildren<DraggableLetter>(), &DraggableLetter::isActiveAndEnabled),
        4);

    // The space stands for a place without a letter, so tile 1 disappears. The accented letter
    // checks that capitals also work outside plain ASCII.
    board.GameInstance->SetHandLetters(game::PlayerType::User, u"é BC");
    Hand().UpdateUserHand(false);
    EXPECT_EQ(Tile(0).getInChildren<engine::Label>()->text(), "É");
    EXPECT_FALSE(Tile(1).isActiveAndEnabled());
    EXPECT_EQ(Tile(2).CanvasGroup().alpha(), 1) << "a tile that was shown appears again";
}

TEST_F(TilesTest, TheHighlightedCellIsWhereTheTileLands) {
    Deal(R"({"tile_highlight_enabled": true})");
    // One cell's width from the free cell (2, 1) to the given letter at (1, 1).
    const Vec2 towardsGiven = Vec2(Spot(Slot(1, 1))) - Spot(Slot(2, 1));
    // At 0.7 of the way the tile still goes to the free cell, at 0.8 no longer. The same slot is
    // expected for the highlight and for the landing, so the two cannot drift apart.
    for (const auto& [way, slot] : {std::pair<float, LetterSlot*>{0.8f, nullptr}, {0.7f, &Slot(2, 1)}}) {
        press(Tile(0));
        moveTo(Below(Slot(2, 1)));
        moveBy(towardsGiven * way);
        // The highlight gets time to appear while the finger rests.
        step(0.6f);
        EXPECT_EQ(IsLit(Slot(2, 1)), slot != nullptr) << way;
        release();
        step(0.7f);
        EXPECT_EQ(Tile(0).CurrentSlot(), slot) << way;
        EXPECT_FALSE(IsLit(Slot(2, 1)));
    }

    // It remembers that cell, which another tile takes.
    tap(Tile(0));
    step(0.7f);
    Place(1, {2, 1});
    Place(2, {3, 4});
    tap(Tile(2));
    step(0.7f);
    // The cell over which a long press holds tile 2 while it is in the hand.
    LetterSlot* above = board.GridView->GetLetterSlot(Vec2(Spot(Tile(2))) + Lift());
    ASSERT_TRUE(above);
    tap(Tile(2));
    step(0.7f);
    // Occupies that cell with tile 3, so the long press that follows finds it taken and tile 2
    // must not be placed.
    Place(3, above->GridPosition());
    press(Tile(2));
    step(0.6f);
    release();
    EXPECT_FALSE(Tile(2).CurrentSlot());
}

TEST_F(TilesTest, ATileFromTheHandIsHeldHigherTowardsTheTop) {
    Deal(R"({"dynamic_offset_enabled": true, "dynamic_offset": 150})");
    // Gives the height of the tile above the finger as a multiple of Lift, so 1 is the usual
    // distance.
    const auto heightAt = [this](float y) {
        moveTo(Vec2{500, y});
        return (Tile(0).rect().position().y - y) / Lift().y;
    };
    press(Tile(0));
    EXPECT_NEAR(heightAt(100), 1, 0.001f);
    // The configured 150 shows as 1.5 near the top, and about halfway up the distance is about
    // halfway between.
    EXPECT_NEAR(heightAt(2330), 1.5f, 0.001f);
    EXPECT_NEAR(heightAt(1400), 1.25f, 0.1f);
    moveTo(Below(Slot(3, 6)));
    release();
    step(0.35f);

    // Below reckons with the usual distance while the tile is held higher, so the test asks for
    // some cell and not for a certain one.
    ASSERT_TRUE(Tile(0).CurrentSlot());
    press(Tile(0));
    // A tile taken from a cell keeps the usual distance even near the top.
    EXPECT_NEAR(heightAt(2330), 1, 0.001f);
}

}  // namespace quillora::board::test
