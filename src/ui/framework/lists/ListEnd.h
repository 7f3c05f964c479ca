#pragma once

#include <vector>

#include "engine/ui/ScrollView.h"

namespace quillora::ui {

/// How much lower a list has to begin so that it ends where an item does, while the content stands at its top. An item
/// of which at least half can be seen may stay, and tells that there is more; for one that lacks only its edge the
/// answer is below zero. All lengths are in the content's units: what is covered at the window's lower edge, and the
/// distance between two items.
float DistanceToEndAtAnItem(const engine::ScrollView& view, const std::vector<engine::RectTransform*>& items,
                            float covered, float spacing);

}  // namespace quillora::ui
