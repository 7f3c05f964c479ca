/*
 * Drives a shadow from the events of the tile above it in the hierarchy, and fits its edges to the
 * tile's size. The slot fades the image, while the tile's own opacity goes to the canvas group in
 * each late update, so neither overwrites the other. Without a tile among the parents both
 * components stay idle.
 */
#include "screens/board/tiles/DraggableLetterShadow.h"

#include "engine/motion/Tween.h"
#include "screens/board/tiles/DraggableLetter.h"

namespace quillora::board {

void DraggableLetterShadow::onCreated() {
    auto* letter = getInParents<DraggableLetter>();
    if (!letter) return;
    _draggableLetter = letter;
    letter->SlotChangedEvent.subscribe(this, [this](DraggableLetter& tile) { UpdateVisual(tile.CurrentSlot(), true); });
    letter->DragHandler().DragStatusChanged.subscribe(
        this, [this](DraggableLetter& tile) { UpdateHeight(tile.DragHandler().IsDragging()); });
    // The tile may already lie in a cell, and no event tells of that, so the first state is set
    // here without a fade.
    UpdateVisual(letter->CurrentSlot(), false);
}

/// It would show through a tile that is dimmed or fading and make it grey, so it fades faster than the tile.
void DraggableLetterShadow::onLateUpdate() {
    // At a tile opacity of 0.5 the group gets 0.5 to the fourth power, about 0.06; at 1 it stays
    // 1.
    if (_draggableLetter) get<engine::CanvasGroup>()->setAlpha(std::pow(_draggableLetter->CanvasGroup().alpha(), 4.f));
}

void DraggableLetterShadow::UpdateVisual(bool isInSlot, bool animated) {
    constexpr float FadeDuration = 0.1f;
    _tween.play(engine::fade(get<engine::Image>(), isInSlot ? 0.f : 1.f).over(animated ? FadeDuration : 0));
}

void DraggableLetterShadow::UpdateHeight(bool isLifted) {
    constexpr float RiseDuration = 0.12f, SinkDuration = 0.5f;
    _heightTween.play(engine::scale(this, isLifted ? _liftedScale : 1.f).over(isLifted ? RiseDuration : SinkDuration));
}

void DraggableLetterShadowSizeAdjuster::onCreated() {
    _draggableLetter = getInParents<DraggableLetter>();
    if (!_draggableLetter) return;
    _draggableLetter->OnSizeUpdated.subscribe(this, &DraggableLetterShadowSizeAdjuster::OnParentSizeUpdated);
    // Stretched anchors make the offsets below count from the parent's edges, so they must be set
    // for the offsets to fit.
    rect().setAnchors({0, 0}, {1, 1});
    OnParentSizeUpdated();
}

void DraggableLetterShadowSizeAdjuster::OnParentSizeUpdated() {
    // A tile of 92 by 69 against the reference 46 by 46 gives the ratio 2 by 1.5, so a left offset
    // of -9 becomes -18 and a bottom offset of -19 becomes -28.5.
    const engine::Vec2 ratio =
        _draggableLetter->rect().size() * engine::Vec2{1 / _referenceWidth, 1 / _referenceHeight};
    rect().setOffsetMin(ratio * engine::Vec2{_referenceLeftOffset, _referenceBottomOffset});
    rect().setOffsetMax(ratio * engine::Vec2{_referenceRightOffset, _referenceTopOffset});
}

}  // namespace quillora::board
