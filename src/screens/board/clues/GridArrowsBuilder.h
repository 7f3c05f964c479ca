#pragma once

#include <ranges>
#include <vector>

#include "engine/draw/Image.h"
#include "screens/board/grid/GridCellsBuilders.h"

namespace quillora::board {

class GridArrowPool;

enum class GridArrowType {
    Right,
    Bottom,
    TopRight  ///< from the upper one of two clues
};

struct GridHintArrow {
    engine::Ref<engine::RectTransform> RectTransform;
    engine::Ref<engine::Image> Image;
    GridArrowType ArrowType;
    game::GridPosition Position;  ///< of the clue
    game::GridPosition WordFirstLetterPosition;
};

/// The arrows that lead from each clue to the first letter of its word. Their template points upwards.
class GridArrowsBuilder : public AbstractGridCellsBuilder {
public:
    static constexpr float ArrowWidth = 7.2f, ArrowHeight = 4.38f;

    /// Those that point at the cell, in the order of their clues.
    auto GetArrowsForLetter(game::GridPosition letter) const {
        return _arrows | std::views::filter(
                             [letter](const GridHintArrow& arrow) { return arrow.WordFirstLetterPosition == letter; });
    }
    bool IsArrowExist(game::GridPosition position, GridArrowType type) const;

protected:
    void OnCellRebuild(const game::CellConfigData& cell) override;
    void OnClear() override;

private:
    void SetArrow(game::GridPosition position, GridArrowType type);

    engine::Ref<GridArrowPool> _arrowPool;
    std::vector<GridHintArrow> _arrows;

    REFLECT(GridArrowsBuilder, (AbstractGridCellsBuilder), _arrowPool)
};

}  // namespace quillora::board
