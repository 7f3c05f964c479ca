/*
 * Sizes components by the width of the root canvas, or of the root object if there is no canvas
 * above. `Apply` finds the width and hands it to the subclass's `ApplyTo`; an explicit call works
 * every time, the one at the start only if none came before.
 */
#include "ui/kit/layout/RootWidthRules.h"

#include "engine/ui/Canvas.h"

namespace quillora::kit {

void RootWidthRule::Apply() {
    _applied = true;
    const auto* canvas = getInParents<engine::Canvas>();
    ApplyTo(canvas ? canvas->rootCanvas().rect().width() : object().root().rect().width());
}

void RootWidthRule::onStarted() {
    if (!_applied) Apply();
}

void ContentAdaptiveWidth::ApplyTo(float rootWidth) {
    // A root of 360 leaves 360 - 16 - 16 = 328: a width of 400 shrinks to that, 300 stays.
    rect().setWidth(std::min(std::max(rootWidth - _paddingLeft - _paddingRight, _minWidth), rect().width()));
}

void RecyclerPaddingDependOnRootWidth::ApplyTo(float rootWidth) {
    if (!_recycler) return;
    const engine::Insets padding = rootWidth > _refCanvasWidth ? _maxPadding : _minPading;
    _recycler->SetPadding(padding);
    // Reloads at the current scroll position, so that the list keeps its place.
    if (_recycler->NumberOfCells() > 0) _recycler->Reload(_recycler->NormalizedScrollPosition());
    const auto* content = _recycler->ScrollView().content();
    if (auto* group = content ? content->get<engine::LayoutGroup>() : nullptr) group->setPadding(padding);
}

void LayoutElementHeightDependOnRootWidth::ApplyTo(float rootWidth) {
    if (!_layoutElement) return;
    const float height = rootWidth > _refCanvasWidth ? _maxHeight : _minHeight;
    _layoutElement->setMinHeight(height);
    _layoutElement->setPreferredHeight(height);
}

}  // namespace quillora::kit
