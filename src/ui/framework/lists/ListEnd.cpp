#include "ui/framework/lists/ListEnd.h"

#include "engine/object/RectTransform.h"

namespace quillora::ui {

float DistanceToEndAtAnItem(const engine::ScrollView& view, const std::vector<engine::RectTransform*>& items,
                            float covered, float spacing) {
    const engine::Rect content = view.content()->worldRectangle();
    const float unit = content.height / view.content()->height();
    const float end = view.viewport().worldRectangle().height / unit - covered;
    for (const engine::RectTransform* item : items) {
        const engine::Rect place = item->worldRectangle();
        const float seen = end - (content.yMax() - place.yMax()) / unit, height = place.height / unit;
        if (seen >= height) continue;
        if (seen > height * 0.85f) return seen - height;
        return seen < height / 2 ? std::max(0.f, seen + spacing) : 0;
    }
    return 0;
}

}  // namespace quillora::ui
