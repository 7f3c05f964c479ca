#pragma once

#include "screens/board/layout/GameScreenLayoutData.h"

namespace quillora::board {

struct GameScreenLayoutBuildStrategySetup {
    engine::Vec2i GridSize;
    float LayoutWidth = 0, LayoutHeight = 0;
    int LetterHandSize = 0;
    bool IsTablet = false;
};

/// Works out one layout of the game screen, band by band from the top. It is plain arithmetic.
class IGameScreenLayoutBuildStrategy {
public:
    virtual ~IGameScreenLayoutBuildStrategy() = default;
    virtual GameScreenLayoutData Build() const = 0;
};

/// The grid takes what it can, and gives some of it back while the hand is too low for its tiles. On a phone so low
/// that nobody could read the clues, title, scores and gaps make way for it.
class DefaultGameScreenLayoutBuildStrategy : public IGameScreenLayoutBuildStrategy {
public:
    explicit DefaultGameScreenLayoutBuildStrategy(GameScreenLayoutBuildStrategySetup setup) : _setup(setup) {}
    GameScreenLayoutData Build() const override;

protected:
    /// Between each score and the text in the middle.
    virtual float GetScorePanelSpace() const;

private:
    GameScreenLayoutData BuildOrdinary() const;
    GameScreenLayoutData BuildForLowPhone() const;

    GameScreenLayoutBuildStrategySetup _setup;
};

class MultiplayerGameScreenLayoutBuildStrategy : public DefaultGameScreenLayoutBuildStrategy {
public:
    using DefaultGameScreenLayoutBuildStrategy::DefaultGameScreenLayoutBuildStrategy;

protected:
    float GetScorePanelSpace() const override;
};

/// Of the styles ClassicBlue, Blue and Sand: the cell's size comes first, and the hand is one cell high.
class GsUi2GameScreenLayoutBuildStrategy : public IGameScreenLayoutBuildStrategy {
public:
    explicit GsUi2GameScreenLayoutBuildStrategy(GameScreenLayoutBuildStrategySetup setup) : _setup(setup) {}
    GameScreenLayoutData Build() const override;

private:
    GameScreenLayoutBuildStrategySetup _setup;
};

}  // namespace quillora::board
