#pragma once

#include "game/model/GameInstance.h"
#include "player/GamePlayer.h"

namespace quillora::board {
class DraggableLetter;
}
namespace quillora::session {
class GameInstanceDependencies;
}

/// A player who knows the answers. It looks them up behind the screen, but does everything with a finger:
///
///     startGame();
///     placeRightTiles(2);
///     submit();
///     playToEnd();
class BoardPlayer : public GamePlayer {
public:
    using GridPosition = quillora::game::GridPosition;
    using Tile = quillora::board::DraggableLetter;
    static constexpr int WholeHand = 6;

    /// Starts the program if need be, taps the menu's main button and waits for the first turn.
    void startGame();
    /// In the menu, as somebody who has played one level and has two hints and two swaps.
    void startPastFirstLevel();
    /// Begins a game and leaves it, so that it is saved.
    void leaveAGameUnfinished();
    /// From the menu, as its banner does it; waits for the first turn.
    void startTodaysPuzzle();
    /// By way of the menu and the saved game: one cell is left, and the player who fills it ends with that lead.
    void skipToLastMove(int lead);

    // Behind the screen; these throw while no board is shown.
    quillora::session::GameInstanceDependencies& session() const;
    quillora::game::GameInstance& game() const;
    Tile& tile(int index) const;
    engine::Vec2 middleOf(GridPosition cell) const;
    /// A free cell that wants the tile's letter, or one that doesn't; none when there is no such cell.
    std::optional<GridPosition> cellFor(const Tile& tile, bool isRight = true) const;

    /// The failures that the game itself has reported in this run, without those of downloads.
    static std::vector<engine::Value> gameReports();

    /// Those that the player owns.
    int hints() const;

    /// The controls answer.
    bool isMyTurn() const;
    /// Closes advertisements meanwhile. False when the game has ended instead and its last window is there.
    bool waitForTurn();
    bool isGameOver() const;
    /// If one is shown that can be closed by now.
    void closeAdvertisement();

    /// Aims with the tile, which is held above the finger, and waits until it has landed.
    void place(Tile& tile, GridPosition cell);
    /// As many as there are, at most. Answers how many.
    int placeRightTiles(int count = WholeHand);
    /// Also a pass.
    void submit();
    /// With so many right tiles in each turn.
    void playToEnd(int tilesPerTurn = WholeHand);

    /// Does once what a tutorial's hand shows, a drag or a tap, knowing nothing else.
    void followPointer();
};

class BoardTest : public testing::Test, public BoardPlayer {};
