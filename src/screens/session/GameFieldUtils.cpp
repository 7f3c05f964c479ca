#include "screens/session/GameFieldUtils.h"

#include "screens/board/grid/GridCellView.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::session {

engine::Rect GameFieldUtils::GetHighlightZone(std::span<board::GridCellView* const> cells,
                                              const engine::RectTransform& parent) {
    std::vector<const engine::RectTransform*> rects;
    for (const board::GridCellView* cell : cells) rects.push_back(&cell->rect());
    return GetLocalRect(parent, rects);
}

engine::Rect GameFieldUtils::GetLocalRect(const engine::RectTransform& parent,
                                          std::span<const engine::RectTransform* const> rects) {
    if (rects.empty()) return {};
    engine::Rect zone = kit::GetRectIn(*rects.front(), parent);
    for (const engine::RectTransform* rect : rects) zone = kit::Union(zone, kit::GetRectIn(*rect, parent));
    return zone;
}

}  // namespace quillora::session
