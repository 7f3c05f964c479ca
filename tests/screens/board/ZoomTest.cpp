/*
 * Zooms and pans the grid by pinch, double tap and mouse, and checks the zoom factor, the places
 * of cells and the reported events. DealZoomable turns the feature on through the configuration;
 * style, tutorial and an unsettled game can still hold it back. Other tests interrupt a gesture or
 * destroy the view halfway, and the last one leaves everything to random fingers.
 */
#include "platform/standin/Journal.h"
#include "screens/board/Table.h"

namespace quillora::board::test {

class ZoomTest : public TableTest {
protected:
    void DealZoomable() { Deal(R"({"zoom_enabled": true})"); }
    // Both taps fall on the same spot in quick succession; the step lets the zoom run to its end.
    void DoubleTap(Spot where) {
        tap(where);
        tap(where);
        step(0.35f);
    }
    /// From 200 pixels between the fingers.
    void Pinch(Vec2 middle, float further) {
        const Vec2 half{100, 0};
        press(middle - half, 0);
        press(middle + half, 1);
        for (int i = 0; i < 10; ++i) {
            // Each finger moves further / 20 ten times, in opposite directions, so the distance
            // changes by further in all while the middle stays put. Finger 1 goes straight to the
            // input, so that it moves in the same frame as finger 0.
            engine::app().input().touch(1, middle + half + Vec2{further / 20 * (i + 1), 0}, engine::TouchPhase::Moved);
            moveBy({-further / 20, 0}, 0, 1);
        }
        release(0);
        release(1);
        step(0.6f);
    }
    std::vector<std::string> Reported() {
        // Gives a report that is still pending time to reach the journal.
        step(0.1f);
        std::vector<std::string> zooms;
        for (const auto& event : platform::standin::Journal::Events("g_zoom"))
            zooms.push_back(event.at("type").asString() + " " + event.at("value").asString());
        return zooms;
    }
    float Zoom() const { return board.ZoomBehaviour->CurrentZoom(); }
    engine::Rect Frame() const { return FrameOf(board); }
};

TEST_F(ZoomTest, APinchZoomsAboutItsMiddleWithinTheLimitsAndIsReportedOnce) {
    DealZoomable();
    const Vec2 middle = Spot(Slot(3, 4));
    Pinch(middle, 50);
    // Fifty pixels further apart give 1.5, so the zoom does not simply follow the ratio of the
    // distances, which would be 250 / 200 = 1.25.
    EXPECT_NEAR(Zoom(), 1.5f, 0.001f);
    EXPECT_TRUE(IsAt(Slot(3, 4), middle));
    Pinch(middle, 200);
    EXPECT_EQ(Zoom(), 1.65f);
    Pinch(middle, -150);
    EXPECT_EQ(Zoom(), 1);
    EXPECT_TRUE(IsAt(Slot(3, 4), middle));
    // One report for each pinch despite its ten moves. The limit 1.65 is just below that value as
    // a float and so appears as 1.6.
    EXPECT_EQ(Reported(), (std::vector<std::string>{"in 1.5", "in 1.6", "out 1.0"}));
    EXPECT_EQ(board.GameInstanceSaver->AnalyticsData()->ZoomCount, 3);
}

TEST_F(ZoomTest, AMouseZoomsPansAndPlaces) {
    DealZoomable();
    const auto mouse = [this](Vec2 at, bool down, bool control = false) {
        engine::app().input().mouse(at, down, control);
        step();
    };
    // The place of the cell before any zoom, to compare with at the end.
    const Vec2 middle = Frame().center(), cell = Spot(Slot(4, 5));
    // Two clicks, one frame for each change of the button. They bring the clicked cell to the
    // middle of the frame.
    for (const bool down : {true, false, true, false}) mouse(cell, down);
    step(0.35f);
    EXPECT_FLOAT_EQ(Zoom(), 1.65f);
    EXPECT_TRUE(IsAt(Slot(4, 5), middle));

    mouse(middle, true);
    mouse(middle + Vec2{60, 80}, true);
    mouse(middle + Vec2{60, 80}, false);
    EXPECT_TRUE(IsAt(Slot(4, 5), middle + Vec2{60, 80}));

    mouse(Spot(Tile(0)), true);
    for (const bool down : {true, false}) mouse(Below(Slot(4, 5)), down);
    step(0.35f);
    EXPECT_EQ(Tile(0).CurrentSlot(), &Slot(4, 5));

    // With control held, dragging from 200 to 100 pixels off the middle acts like fingers closing
    // and zooms back out.
    mouse(middle, false, true);
    mouse(middle + Vec2{200, 0}, true, true);
    for (const bool down : {true, false}) mouse(middle + Vec2{100, 0}, down, true);
    EXPECT_EQ(Zoom(), 1);
    EXPECT_TRUE(IsAt(Tile(0), cell));
}

TEST_F(ZoomTest, TheGridStopsAtItsFrameAndHidesTilesBeyondIt) {
    DealZoomable();
    Place(0, {3, 8});
    DoubleTap(Slot(4, 5));
    // Three drags right and down go further than the grid can, so its left and upper edges must
    // stop at the frame.
    for (int i = 0; i < 3; ++i) drag(Frame().center(), Frame().center() + Vec2{300, -300});
    const engine::Rect content = board.ZoomBehaviour->Content().worldRectangle();
    EXPECT_NEAR(content.x, Frame().x, 0.01f);
    EXPECT_NEAR(content.yMax(), Frame().yMax(), 0.01f);

    // Makes sure that the tile in row 8 really is out of sight; otherwise the tap would rightly
    // send it home.
    ASSERT_FALSE(Frame().contains(Spot(Tile(0))));
    tap(Tile(0));
    EXPECT_TRUE(Tile(0).CurrentSlot()) << "a hidden tile answers";
}

TEST_F(ZoomTest, TheGridFollowsATileToItsEdge) {
    DealZoomable();
    DoubleTap(Slot(4, 5));
    const auto left = [this] { return board.ZoomBehaviour->Content().worldRectangle().x; };
    const float before = left();
    press(Tile(0));
    moveTo(Frame().center());
    moveTo(Vec2{Frame().xMax() - 10, Frame().center().y});
    step(0.45f);
    // Nothing moves in the first 0.45 seconds at the edge, so a tile that merely passes does not
    // shift the grid.
    EXPECT_EQ(left(), before);
    step(0.15f);
    EXPECT_LT(left(), before - 30);

    // Let go over a cell that is still half hidden.
    release();
    step(0.35f);
    ASSERT_TRUE(Tile(0).CurrentSlot());
    EXPECT_TRUE(IsAt(Tile(0), Tile(0).CurrentSlot()));
    // The grid has moved just far enough for the whole cell to be seen, its right edge on that of
    // the frame.
    EXPECT_NEAR(Tile(0).rect().worldRectangle().xMax(), Frame().xMax(), 0.5f);
}

TEST_F(ZoomTest, NothingZoomsWithoutTheSwitch) {
    Deal();
    DoubleTap(Slot(4, 5));
    Pinch(Frame().center(), 50);
    EXPECT_EQ(Zoom(), 1);
    // No time to wait for when there is nothing to reset.
    EXPECT_EQ(board.ZoomBehaviour->ResetZoom(true), 0);
}

TEST_F(ZoomTest, OnlyTheDefaultStyleZooms) {
    setup.Style = game::GameWindowStyle::Sand;
    DealZoomable();
    DoubleTap(Slot(4, 5));
    EXPECT_EQ(Zoom(), 1);
}

TEST_F(ZoomTest, ZoomWaitsForTheEndOfTheTutorialAndOfTheTurn) {
    program.saves->TutorialProgress.SetTutorialCompleted(false);
    DealZoomable();
    DoubleTap(Slot(4, 5));
    EXPECT_EQ(Zoom(), 1);
    program.saves->TutorialProgress.SetTutorialCompleted(true);
    // The game counts as unsettled until end is called on this hold.
    auto unstable = board.GameStateMonitor.Hold();
    DoubleTap(Slot(4, 5));
    EXPECT_EQ(Zoom(), 1);
    unstable.end();
    DoubleTap(Slot(4, 5));
    EXPECT_GT(Zoom(), 1);
}

TEST_F(ZoomTest, TilesCanBePickedUpAfterTheGameHasInterruptedAGesture) {
    DealZoomable();
    tap(Slot(4, 5));
    tap(Slot(4, 5));
    step(0.1f);
    // Interrupts the zoom after 0.1 seconds and waits out the way back. A zoom that was cut short
    // is not reported.
    step(board.ZoomBehaviour->ResetZoom(true) + 0.05f);
    EXPECT_EQ(Zoom(), 1);
    EXPECT_TRUE(Reported().empty());
    Place(0, {3, 4});

    press(Slot(4, 5));
    moveBy({100, 0});
    // Locks zooming while a finger is panning. The lock lasts to the end of the test, so tile 1
    // has to be movable in spite of it.
    const auto locked = board.ZoomBehaviour->Blocker().Hold();
    release();
    step();
    Place(1, {5, 6});
}

TEST_F(ZoomTest, WhatIsPendingEndsWithTheScreen) {
    DealZoomable();
    drag(Tile(0), Below(Slot(3, 4)));
    board.ZoomBehaviour->ResetZoom(true);
    // The landing tile and the zoom reset are both unfinished here. If either still touched the
    // destroyed view, the logged exception would fail the test through the fixture.
    view->destroy();
    step(1);
}

TEST_F(ZoomTest, AZoomThatIsUnderWayEndsWithTheScreen) {
    DealZoomable();
    tap(Slot(4, 5));
    tap(Slot(4, 5));
    step(0.05f);
    // Proves that the zoom has begun, since otherwise there would be nothing to cut off.
    ASSERT_GT(Zoom(), 1);
    const auto before = platform::standin::Journal::Lines().size();
    view->destroy();
    step(1);
    EXPECT_EQ(platform::standin::Journal::Lines().size(), before) << "its end was still reported";
}

TEST_F(ZoomTest, RandomFingersLoseNoTileAndOpenNoGap) {
    Deal(R"({"zoom_enabled": true, "tile_highlight_enabled": true})");
    RandomFingers fingers(board, 1);
    fingers.Play(1000);
    // The checks themselves are made inside Play; these two limits make sure that enough tiles
    // were placed and enough frames zoomed for them to mean something.
    EXPECT_GT(fingers.placements, 20);
    EXPECT_GT(fingers.zoomedFrames, 500);
}

}  // namespace quillora::board::test
