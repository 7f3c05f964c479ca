#pragma once

// What is played around a move by components that the board doesn't know. The game window's template names them.

#include <functional>
#include <string>
#include <vector>

#include "engine/motion/Routine.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::board {

class BoardDependencies;
class GridCellView;

/// Celebrates a good move. Each of the three routines ends at once unless the chosen reaction belongs to its moment.
class IReactionController {
public:
    virtual ~IReactionController() = default;
    /// Whether the move has earned one.
    virtual bool BeginReaction(const std::vector<game::MoveResult>& results) = 0;
    virtual engine::Routine TryShowLetterReactionRoutine(float delay) = 0;
    virtual engine::Routine TryShowWordReactionRoutine(std::string word, float delay) = 0;
    virtual engine::Routine TryShowLastWordReactionRoutine(float delay) = 0;
    virtual void EndReaction() = 0;

    REFLECT(IReactionController, ())
};

/// Frames cells and sends their points to the scoreboard.
class IGridHighlightController {
public:
    virtual ~IGridHighlightController() = default;
    virtual void HighlightCells(std::vector<engine::Ref<GridCellView>> cells, int score) = 0;

    REFLECT(IGridHighlightController, ())
};

/// Celebrates a hand that was placed whole. It stands at the top of a template of its own.
class IDeckBonusAnimation {
public:
    virtual ~IDeckBonusAnimation() = default;
    virtual void Initialize(int handSize) = 0;
    /// Over the places of the hand. `emojiStartCallback` is the moment for the points, `callback` the end.
    virtual void Show(int points, const std::vector<engine::Ref<engine::RectTransform>>& letters,
                      std::function<void()> callback, std::function<void()> emojiStartCallback) = 0;

    REFLECT(IDeckBonusAnimation, ())
};

/// Clears the screen after the last move.
class IGameEndingAnimation {
public:
    virtual ~IGameEndingAnimation() = default;
    virtual void Initialize(BoardDependencies& dependencies) = 0;
    virtual engine::Routine Animate() = 0;

    REFLECT(IGameEndingAnimation, ())
};

}  // namespace quillora::board
