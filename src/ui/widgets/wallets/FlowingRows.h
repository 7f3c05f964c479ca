#pragma once

#include <vector>

#include "engine/assets/Template.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

/// Rows, each as wide as what is in it. Their template hangs from the top and says where they stand sideways.
class FlowingRows {
public:
    /// Makes the rows that so many items need, unless it has them; the items must not be in the old ones.
    int Update(std::size_t items, int perRow, const engine::Template& row, engine::Object& parent);
    int Count() const { return static_cast<int>(_rows.size()); }

    /// Puts components side by side, in the sizes that they have, and answers the height of all rows.
    template <class T>
    float Place(const std::vector<engine::Ref<T>>& items, engine::Vec2 space) const {
        std::vector<engine::RectTransform*> rects;
        for (const auto& item : items) rects.push_back(&item->rect());
        return PlaceRects(rects, space);
    }

private:
    float PlaceRects(std::span<engine::RectTransform* const> items, engine::Vec2 space) const;

    std::vector<engine::Ref<engine::Object>> _rows;
    std::size_t _perRow = 1;
};

}  // namespace quillora::widgets
