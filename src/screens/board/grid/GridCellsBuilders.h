#pragma once

#include <vector>

#include "screens/board/BoardDependencies.h"
#include "screens/board/layout/GameScreenLayoutData.h"

namespace quillora::board {

class GridCellView;
class GridCellViewsPool;

/// Makes one kind of thing for the cells of a level, below its own object, which covers the grid.
class AbstractGridCellsBuilder : public engine::Component {
public:
    /// Gives back what it built before, then goes through the level's cells.
    void Rebuild(BoardDependencies& dependencies);

    /// Both are those of the last `Rebuild`.
    BoardDependencies& Dependencies() const { return *_dependencies; }
    const GameScreenLayoutData& LayoutData() const { return *_dependencies->GameInstance->GameScreenLayoutData; }

protected:
    virtual void OnCellRebuild(const game::CellConfigData& cell) {}
    virtual void OnRebuildStart() {}
    virtual void OnRebuildEnd() {}
    virtual void OnClear() {}

    void ApplyCellOnLayout(engine::RectTransform& rect, game::GridPosition position) const {
        SetRect(&rect, LayoutData().GetCellRectOnGrid(position));
    }

private:
    engine::Ref<BoardDependencies> _dependencies;

    REFLECT(AbstractGridCellsBuilder, (engine::Component))
};

/// A letter cell for every cell that is neither a clue nor the corner.
class GridDynamicCellsBuilder : public AbstractGridCellsBuilder {
public:
    const std::vector<engine::Ref<GridCellView>>& CellViews() const { return _cellViews; }

protected:
    void OnCellRebuild(const game::CellConfigData& cell) override;
    void OnClear() override;

private:
    engine::Ref<GridCellViewsPool> _cellViewsPool;
    std::vector<engine::Ref<GridCellView>> _cellViews;

    REFLECT(GridDynamicCellsBuilder, (AbstractGridCellsBuilder), _cellViewsPool)
};

}  // namespace quillora::board
