#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/ILetterSlotProvider.h"
#include "screens/board/tiles/LetterSlot.h"

namespace quillora::board {

class GridArrowsBuilder;
class GridCellView;
class GridDynamicCellsBuilder;
class GridStaticCellsBuilder;

/// The crossword on the screen: clues, their arrows, and a letter cell with a slot for tiles everywhere else. For each
/// game: `Initialize`, `UpdateLayout`, `RebuildLetterSlots`, and `UpdateCellStates` once the style is applied.
class GridView : public engine::Component, public ILetterSlotProvider {
public:
    void Initialize(BoardDependencies& dependencies) { _dependencies = &dependencies; }
    /// Notes where the grid's frame lies on the screen.
    void UpdateLayout();
    /// Gives back what was built before and builds the game's level, on the game's layout.
    void RebuildLetterSlots();
    /// Shows at once which letters have been found, and which the opponent placed last.
    void UpdateCellStates();
    /// Marks the last move when it was the opponent's; unmarks nothing.
    void UpdateLastMoveVisual();

    LetterSlot* GetLetterSlot(game::GridPosition position) const override;
    LetterSlot* GetLetterSlot(engine::Vec2 screenPoint) const override;
    GridCellView* GetCellView(game::GridPosition position) const;
    /// Both in the order of the level's cells.
    const std::vector<engine::Ref<LetterSlot>>& LetterSlots() const { return _letterSlots; }
    const std::vector<engine::Ref<GridCellView>>& CellViews() const;
    /// A tile could still be dropped somewhere.
    bool HasEmptySlots() const;

    board::GridArrowsBuilder& GridArrowsBuilder() const { return *_gridArrowsBuilder; }
    /// The frame around the grid, which stays where it is when the grid is zoomed.
    engine::RectTransform& GridBorder() const { return *_gridBorder; }
    /// Both lie on the grid, above its cells.
    engine::RectTransform& HintBordersContainer() const { return *_hintBordersContainer; }
    engine::RectTransform& HintEffectsContainer() const { return *_hintEffectsContainer; }

    engine::Event<> OnCellStatesRebuild;

private:
    void SetupLetterSlots();

    engine::Ref<board::GridArrowsBuilder> _gridArrowsBuilder;
    engine::Ref<GridStaticCellsBuilder> _gridStaticCellsBuilder;
    engine::Ref<GridDynamicCellsBuilder> _gridDynamicCellsBuilder;
    engine::Ref<engine::RectTransform> _gridBorder, _hintBordersContainer, _hintEffectsContainer;

    engine::Ref<BoardDependencies> _dependencies;
    std::vector<engine::Ref<LetterSlot>> _letterSlots;
    std::unordered_map<std::uint16_t, engine::Ref<LetterSlot>> _positionMapCache;  // by encoded position
    engine::Rect _gridBorderScreenRect;

    REFLECT(GridView, (engine::Component), _gridArrowsBuilder, _gridStaticCellsBuilder, _gridDynamicCellsBuilder,
            _gridBorder, _hintBordersContainer, _hintEffectsContainer)
};

}  // namespace quillora::board
