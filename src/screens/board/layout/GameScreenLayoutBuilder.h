#pragma once

#include <memory>

#include "screens/board/layout/GameScreenLayoutData.h"

namespace quillora::board {

enum class GameScreenLayoutType { Default, Multiplayer, ClassicBlue, Blue, Sand };

/// Works out the layout of one game for the safe area as it is now.
class GameScreenLayoutBuilder : public engine::Component {
public:
    /// For the game to keep, and for the three appliers in `GameScreenLayouts.h`.
    std::shared_ptr<GameScreenLayoutData> Build(engine::Vec2i gridSize, GameScreenLayoutType type,
                                                int letterHandSize) const;
    /// Whether the safe area still has the size that the layout was made for.
    bool Fits(const GameScreenLayoutData& layout) const { return layout.LayoutRect.Size() == _safeArea->size(); }

private:
    engine::Ref<engine::RectTransform> _safeArea;

    REFLECT(GameScreenLayoutBuilder, (engine::Component), _safeArea)
};

}  // namespace quillora::board
