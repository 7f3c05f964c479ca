/*
 * Declares the builder that pairs four pools with four lists of views in use. The base class's
 * hooks fill the lists during a rebuild and empty them on clearing, and HintViews reads across
 * them.
 */
#pragma once

#include <vector>

#include "screens/board/grid/GridCellsBuilders.h"
#include "screens/board/pools/GameViewPools.h"

namespace quillora::board {

/// A view for every clue, and one for the grid's corner.
class GridStaticCellsBuilder : public AbstractGridCellsBuilder {
public:
    /// Single texts, double texts, pictures, then the corner.
    std::vector<IHintView*> HintViews() const;

protected:
    void OnRebuildStart() override;
    void OnCellRebuild(const game::CellConfigData& cell) override;
    void OnClear() override;

private:
    // Defined in the source file, so it can be instantiated only there.
    template <class View, class... Content>
    void Add(ObjectPool<View>& pool, std::vector<engine::Ref<View>>& views, game::GridPosition position,
             const Content&... content);

    engine::Ref<TextHintObjectsPool> _textHintPool;
    engine::Ref<DoubleTextHintObjectsPool> _doubleTextHintPool;
    engine::Ref<ImageHintObjectsPool> _imageHintPool;
    engine::Ref<EmptyCellObjectsPool> _emptyCellPool;
    std::vector<engine::Ref<TextHintCellView>> _textHintViews;
    std::vector<engine::Ref<DoubleTextHintCellView>> _doubleTextHintViews;
    std::vector<engine::Ref<ImageHintView>> _imageHintViews;
    // Gets one view per rebuild; being a list lets it share Add with the others.
    std::vector<engine::Ref<EmptyCellView>> _emptyCellViews;

    // Names the pools alone; the lists are filled at run time.
    REFLECT(GridStaticCellsBuilder, (AbstractGridCellsBuilder), _textHintPool, _doubleTextHintPool, _imageHintPool,
            _emptyCellPool)
};

}  // namespace quillora::board
