/*
 * Reads the size of the safe area at the moment of the call, lets the strategy for the layout type
 * work out the rects and returns them in a shared pointer, so a later change of the safe area
 * doesn't reach a layout already made.
 */
#include "screens/board/layout/GameScreenLayoutBuilder.h"

#include "core/screen/ScreenUtils.h"
#include "screens/board/layout/LayoutBuildStrategies.h"

namespace quillora::board {

namespace {

std::unique_ptr<IGameScreenLayoutBuildStrategy> CreateBuildStrategy(const GameScreenLayoutBuildStrategySetup& setup,
                                                                    GameScreenLayoutType type) {
    switch (type) {
        case GameScreenLayoutType::Default:
            return std::make_unique<DefaultGameScreenLayoutBuildStrategy>(setup);
        case GameScreenLayoutType::Multiplayer:
            return std::make_unique<MultiplayerGameScreenLayoutBuildStrategy>(setup);
        case GameScreenLayoutType::ClassicBlue:
        case GameScreenLayoutType::Blue:
        case GameScreenLayoutType::Sand:
            return std::make_unique<GsUi2GameScreenLayoutBuildStrategy>(setup);
    }
    // Every enumerator returns above, so this is reached only by a value from outside the enum,
    // such as one cast from a number.
    throw std::out_of_range("type");
}

}  // namespace

std::shared_ptr<GameScreenLayoutData> GameScreenLayoutBuilder::Build(engine::Vec2i gridSize, GameScreenLayoutType type,
                                                                     int letterHandSize) const {
    const GameScreenLayoutBuildStrategySetup setup{gridSize, _safeArea->width(), _safeArea->height(), letterHandSize,
                                                   core::ScreenUtils::IsTablet()};
    // The strategy is a temporary that is gone after this line, so the layout has to be a value of
    // its own.
    return std::make_shared<GameScreenLayoutData>(CreateBuildStrategy(setup, type)->Build());
}

}  // namespace quillora::board
