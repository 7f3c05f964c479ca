/*
 * Decides when layouts run: after a text change, on an explicit call, or, for the tab bar's
 * height, on being enabled.
 */
#include "ui/kit/layout/LayoutTriggers.h"

namespace quillora::kit {

void LayoutUpdaterOnTextChange::onEnabled() {
    _changed =
        _localizedText->Changed.subscribe(this, [this] { engine::Layout::rebuildNow(_layoutTransform->object()); });
}

void LayoutGroupWithManualUpdate::UpdateLayout() {
    // Must come before the rebuild, as `layOut` returns early without it. It outlasts the
    // horizontal pass and is cleared after the vertical one.
    _needsUpdate = true;
    markForRebuild();
    engine::Layout::rebuildNow(object());
}

void LayoutGroupWithManualUpdate::layOut(engine::Axis axis) {
    if (!_autoUpdate && !_needsUpdate) return;
    LinearLayoutGroup::layOut(axis);
    if (axis == engine::Axis::Vertical) _needsUpdate = false;  // the second of the two
}

void TabElementHeightController::onEnabled() {
    if (!_tabBarController) return;
    const float height = _tabBarController->GetPreferredHeight();
    if (auto* element = get<engine::LayoutElement>()) {
        element->setMinHeight(height);
        element->setPreferredHeight(height);
    }
    // Also set directly, because the layout element is optional.
    rect().setHeight(height);
}

}  // namespace quillora::kit
