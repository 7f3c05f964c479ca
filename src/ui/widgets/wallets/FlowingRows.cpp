/*
 * Spreads items over rows in two steps: Update makes the rows and stores how many items each
 * takes, and PlaceRects then fills them in order, so Update has to run first.
 */
#include "ui/widgets/wallets/FlowingRows.h"

#include "engine/object/Object.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::widgets {

int FlowingRows::Update(std::size_t items, int perRow, const engine::Template& row, engine::Object& parent) {
    _perRow = static_cast<std::size_t>(std::max(perRow, 1));
    // Rounds up: 5 items at 3 per row need (5 + 2) / 3 = 2 rows.
    const std::size_t needed = (items + _perRow - 1) / _perRow;
    if (needed == _rows.size()) return Count();
    for (const auto& old : std::exchange(_rows, {})) old->destroy();
    while (_rows.size() < needed) {
        _rows.push_back(&row.instantiate(&parent));
        _rows.back()->setAsFirstSibling();  // what leaves an upper row flies over the lower ones
    }
    return Count();
}

float FlowingRows::PlaceRects(std::span<engine::RectTransform* const> items, engine::Vec2 space) const {
    float top = 0;
    for (const auto& row : _rows) {
        if (items.empty()) break;
        const auto inRow = items.first(std::min(_perRow, items.size()));
        items = items.subspan(inRow.size());

        float left = 0, height = 0;
        for (engine::RectTransform* item : inRow) {
            if (item->object().parent() != row.get()) item->object().setParent(row.get(), false);
            item->setAnchors({0, 1}, {0, 1});
            // Allows for the pivot: an item of 100 by 40 with its pivot in the middle goes to (50,
            // -20) at the row's left end.
            item->setAnchoredPosition(engine::Vec2{left, -item->height()} + item->size() * item->pivot());
            left += item->width() + space.x;
            height = std::max(height, item->height());
        }
        // The last item has added a gap that nothing follows, so it is taken off again.
        row->rect().setWidth(left - space.x);
        PlaceFromTop(row->rect(), top, height);
        top += height + (items.empty() ? 0 : space.y);
    }
    return top;
}

}  // namespace quillora::widgets
