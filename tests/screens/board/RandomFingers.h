/*
 * Plays a seeded random run of touches with two fingers and checks the board after each frame that
 * it waits. Play draws deeds through Act; these become presses, slides and lifts, which pass
 * through Touch to the engine's input, and Wait steps the frames and calls Look. The positions in
 * _fingers record which fingers are down and keep the phases of each touch in order. At the end
 * the fingers are lifted, the game is given time to settle, and each tile with a letter is dragged
 * once more.
 */
#pragma once

#include <random>

#include "Player.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board::test {

using engine::Vec2;

// Half a unit of slack absorbs rounding in layouts and animations.
inline bool IsAt(Spot a, Spot b) {
    return (Vec2(a) - b).length() < 0.5f;
}

// Being in the right place is not enough: a tile that is still locked by its flight is not home
// yet. Whether it is visible plays no part, so a used, hidden tile can be home too.
inline bool IsHome(DraggableLetter& tile) {
    return !tile.CurrentSlot() && tile.rect().parent() == &tile.HandContainer() && IsAt(tile, tile.HandContainer()) &&
           !tile.DragHandler().IsLocked() && !tile.DragHandler().IsDragging();
}

/// The frame that the zoomed grid must fill.
inline engine::Rect FrameOf(const BoardDependencies& board) {
    return board.GridView->GridBorder().worldRectangle();
}

/// Two fingers that press, drag, tap, pinch and slip without waiting for anything.
class RandomFingers : Player {
public:
    // The seed fixes the sequence of random numbers, so a failing run can be repeated.
    RandomFingers(BoardDependencies& board, unsigned seed) : _board(board), _chance(seed) {}

    /// More to aim at than tiles and cells, such as buttons.
    std::vector<Vec2> buttons;
    // Both show a test that the run did something: placements counts frames in which more tiles
    // lay in slots than before, zoomedFrames those with a zoom above 1.
    int placements = 0, zoomedFrames = 0;

    /// Looks at the board after every frame, and at the end whether every tile can still be dragged.
    void Play(int deeds) {
        // Stops after the first deed that fails; the trace below names its number.
        for (int i = 0; i < deeds && !testing::Test::HasFailure(); ++i) {
            SCOPED_TRACE("deed " + std::to_string(i));
            Act();
        }
        if (testing::Test::HasFailure()) return;
        for (int finger : {0, 1}) Lift(finger, engine::TouchPhase::Ended);
        // Waiting through Wait rather than step keeps the checks running while things settle. A
        // completed game is not waited for any longer.
        Wait(60);
        while (!_board.GameStateMonitor.IsStable() && !_board.GameInstance->IsGameCompleted()) Wait(60);
        Wait(60);
        ExpectEveryTileFree();
    }

private:
    // Gives 0 to count - 1; count must be above 0, since it is a divisor.
    int Below(int count) { return static_cast<int>(_chance() % count); }
    Vec2 Near(Vec2 point, int pixels) {
        // For 40 pixels each offset runs from -40 to 39, so a finger may also just miss its
        // target.
        return point + Vec2{float(Below(2 * pixels) - pixels), float(Below(2 * pixels) - pixels)};
    }
    auto Tiles() const { return _board.UserLetterHandBehaviour->Letters(); }
    Vec2 OnTile() { return Near(Spot(Tiles()[Below(Tiles().size())]), 40); }
    Vec2 OnGrid() {
        // Without zoom the frame is the whole screen, with its back button.
        const ZoomBehaviour& zoom = *_board.ZoomBehaviour;
        const engine::Rect frame = zoom.IsFeatureEnabled() ? FrameOf(_board) : zoom.Content().worldRectangle();
        // Across, this covers the frame from edge to edge. In height it runs from -0.1 to 0.99, so
        // about one touch in eleven falls just below the frame.
        return frame.min() + frame.size() * Vec2{Below(100) / 99.f, Below(110) / 100.f - 0.1f};
    }

    /// Now and then, and never so that the game ends.
    bool MayPressAButton() {
        constexpr int CellsOfTwoTurns = 20;
        // The test for an empty list comes first because Act draws an index from the size of the
        // list, which must not be 0.
        return !buttons.empty() && Below(3) == 0 && _board.GameInstance->OpenedCellsLeft() > CellsOfTwoTurns;
    }
    void Act() {
        // Of twelve draws, three carry a tile to the grid, one merely grabs a tile and four end in
        // waiting, one of these perhaps after a button.
        switch (Below(12)) {
            case 0:
            case 1:
            case 2:
                Press(0, OnTile()), Slide(0, OnGrid());
                break;
            case 3:
                Press(0, OnTile());
                break;
            case 4:
                Press(0, OnGrid()), Slide(0, OnGrid());
                break;
            case 5:
                Press(1, Below(3) ? OnGrid() : OnTile()), Slide(1, OnGrid());
                break;
            case 6:
                // Has no effect if that finger is up, as Slide needs a position to start from.
                Slide(Below(2), OnGrid());
                break;
            case 7: {
                const Vec2 place = Below(3) ? OnGrid() : OnTile();
                // Two taps on the same place can make a double tap, which zooms.
                for (int taps = 1 + Below(2); taps > 0; --taps) Press(0, place), Lift(0, engine::TouchPhase::Ended);
                break;
            }
            case 8:
                if (MayPressAButton()) Press(0, buttons[Below(buttons.size())]);
                [[fallthrough]];
            default:
                Wait(Below(3) ? 1 : Below(40));
        }
        // One time in four the finger stays down, so the next deed begins in the middle of a
        // gesture. A tenth of the lifts are cancelled touches.
        if (Below(4)) Lift(0, Below(10) ? engine::TouchPhase::Ended : engine::TouchPhase::Cancelled);
        if (Below(4)) Lift(1, engine::TouchPhase::Ended);
    }
    void Touch(int finger, Vec2 place, engine::TouchPhase phase) {
        engine::app().input().touch(finger, place, phase);
        if (Below(8)) Wait(1);  // else the next one comes in the same frame
    }
    void Press(int finger, Vec2 place) {
        // A finger that is still down is lifted first, so that no touch begins twice without
        // ending.
        Lift(finger, engine::TouchPhase::Ended);
        _fingers[finger] = place;
        Touch(finger, place, engine::TouchPhase::Began);
    }
    void Slide(int finger, Vec2 to) {
        auto& place = _fingers[finger];
        // Moving 1/left of the remaining way gives equal steps: with three left it goes a third,
        // then half of the rest, then all of it.
        for (int left = 1 + Below(6); place && left > 0; --left)
            Touch(finger, *(place = engine::lerp(*place, to, 1.f / left)), engine::TouchPhase::Moved);
    }
    void Lift(int finger, engine::TouchPhase phase) {
        // The position is emptied before the touch is sent, so a second Lift does nothing.
        if (const auto place = std::exchange(_fingers[finger], std::nullopt)) Touch(finger, *place, phase);
    }
    void Wait(int frames) {
        for (; frames > 0; --frames) {
            step();
            Look();
        }
    }

    void Look() {
        if (_board.ZoomBehaviour->IsFeatureEnabled()) LookAtFrame();
        LookAtTiles();
    }
    void LookAtFrame() {
        constexpr float Rounding = 0.5f;
        const ContentWrapper& content = _board.ZoomBehaviour->ContentWrapper();
        const engine::Rect grid = content.GetWorldRect(), frame = FrameOf(_board);
        // A grid may be narrower than its frame; it has to fill that only once it is zoomed wide enough.
        const bool fills = grid.width >= frame.width && !_board.ZoomBehaviour->Blocker().IsLocked();
        // A grid that need not fill its frame may leave the gap it has without zoom: a frame of
        // 1000 and a grid of 900 allow 50 on each side.
        const float margin = fills ? 0 : (frame.width - content.SizeAt(1).x) / 2;
        // The larger of the two side gaps counts; a grid that reaches past the frame gives a
        // negative one. In height no margin is allowed at all.
        EXPECT_LT(std::max(grid.x - frame.x, frame.xMax() - grid.xMax()), margin + Rounding);
        EXPECT_LT(std::max(grid.y - frame.y, frame.yMax() - grid.yMax()), Rounding);
        zoomedFrames += _board.ZoomBehaviour->CurrentZoom() > 1;
    }
    void LookAtTiles() {
        int placed = 0, taken = 0;
        for (const auto& tile : Tiles()) {
            if (!tile->CurrentSlot()) continue;
            ++placed;
            // Together with the count below, this rules out two tiles in one slot and a slot that
            // still names a tile which has left.
            EXPECT_EQ(tile->CurrentSlot()->CurrentLetter(), tile.get());
        }
        for (const auto& slot : _board.GridView->LetterSlots()) taken += slot->CurrentLetter() != nullptr;
        EXPECT_EQ(taken, placed);
        // Stores the new count while comparing it with the old one, so several tiles placed within
        // a frame count once.
        placements += placed > std::exchange(_placed, placed);
    }

    void ExpectEveryTileFree() {
        EXPECT_FALSE(_board.ButtonsContainer->IsLocked());
        // ResetZoom returns how long it takes; the tiles can be reached on the plain grid after
        // that.
        step(_board.ZoomBehaviour->ResetZoom(true) + 0.1f);
        for (const auto& tile : Tiles()) {
            // A place in the hand without a letter has nothing to drag.
            if (!tile->GetLetter()) continue;
            EXPECT_TRUE(tile->IsShown()) << tile->DeckIndex();
            EXPECT_TRUE(tile->CurrentSlot() ? IsAt(tile, tile->CurrentSlot()) : IsHome(*tile)) << tile->DeckIndex();
            press(tile);
            // The corner holds no cell, so the tile must fly home on release, which the step of
            // 0.7 seconds leaves time for.
            moveTo(Vec2{5, 5});
            EXPECT_TRUE(tile->DragHandler().IsDragging()) << tile->DeckIndex();
            release();
            step(0.7f);
            EXPECT_TRUE(IsHome(*tile)) << tile->DeckIndex();
        }
    }

    BoardDependencies& _board;
    std::mt19937 _chance;
    // Where each finger is down, or empty while it is up.
    std::optional<Vec2> _fingers[2];
    int _placed = 0;
};

}  // namespace quillora::board::test
