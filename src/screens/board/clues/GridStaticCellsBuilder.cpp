/*
 * Takes a view from the matching pool for each clue cell and one for the grid's corner, and gives
 * them back on clearing. A rebuild starts with the corner, then offers the cells one by one; each
 * view is laid out, initialised with its content and remembered in the list of its kind. Those
 * lists are what HintViews joins and what clearing empties.
 */
#include "screens/board/clues/GridStaticCellsBuilder.h"

namespace quillora::board {

namespace {

template <class View>
void ReleaseAll(ObjectPool<View>& pool, std::vector<engine::Ref<View>>& views) {
    // The views go back to their pool before the list is emptied, since the list is what names
    // them.
    for (const auto& view : views) pool.Release(*view);
    views.clear();
}

}  // namespace

template <class View, class... Content>
void GridStaticCellsBuilder::Add(ObjectPool<View>& pool, std::vector<engine::Ref<View>>& views,
                                 game::GridPosition position, const Content&... content) {
    View& view = pool.Get(object());
    ApplyCellOnLayout(view.rect(), position);
    // The extra arguments pass straight to the view's own Initialize: one text, two texts, a
    // picture, or nothing for the corner.
    view.Initialize({Dependencies(), position, LayoutData().GridSize}, content...);
    views.emplace_back(&view);
}

void GridStaticCellsBuilder::OnRebuildStart() {
    Add(*_emptyCellPool, _emptyCellViews, game::GridPosition::Zero);
}

void GridStaticCellsBuilder::OnCellRebuild(const game::CellConfigData& cell) {
    // The first kind that matches wins, so a cell gets one view at most, and a cell without a clue
    // gets none.
    if (cell.IsTextHint())
        Add(*_textHintPool, _textHintViews, cell.Position, cell.TextHint1);
    else if (cell.IsDoubleTextHint())
        Add(*_doubleTextHintPool, _doubleTextHintViews, cell.Position, cell.TextHint1, cell.TextHint2);
    else if (cell.IsImageHint())
        Add(*_imageHintPool, _imageHintViews, cell.Position, cell.ImageHint);
}

void GridStaticCellsBuilder::OnClear() {
    ReleaseAll(*_textHintPool, _textHintViews);
    ReleaseAll(*_doubleTextHintPool, _doubleTextHintViews);
    ReleaseAll(*_imageHintPool, _imageHintViews);
    ReleaseAll(*_emptyCellPool, _emptyCellViews);
}

// The pointers are borrowed: after OnClear the views are back in their pools, so ask again after a
// rebuild.
std::vector<IHintView*> GridStaticCellsBuilder::HintViews() const {
    std::vector<IHintView*> all;
    const auto append = [&](const auto& views) {
        for (const auto& view : views) all.push_back(view.get());
    };
    append(_textHintViews);
    append(_doubleTextHintViews);
    append(_imageHintViews);
    append(_emptyCellViews);
    return all;
}

}  // namespace quillora::board
