/*
 * Draws the hint mark of a letter cell from pooled parts, in a plain style and in one that also
 * reacts to tiles. The plain style has one animation for coming and going. The other splits the
 * work: one tween follows the hint itself, the second follows tiles entering and leaving the slot,
 * and each is ended before parts are taken or faded anew. Parts are held in references until they
 * are released to their pools, either when an animation completes or by a direct call.
 */
#include "screens/board/grid/StyledCellHintAnimators.h"

#include "engine/motion/Tween.h"
#include "screens/board/clues/GridArrowsBuilder.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/pools/GameViewPools.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;

namespace {

constexpr Ease Standard = kit::DesignConstants::MainCurve_25_01_25_1;
constexpr float AppearSeconds = 0.6f, HideSeconds = 0.3f, QuickHideSeconds = 0.2f;

Motion FadeIn(CanvasGroup& part, Ease ease) {
    // Undoes the shrinking to 0.75 that ShrinkAway may have left on a pooled part.
    part.rect().setScale(1);
    return fade(&part, 1).from(0).over(AppearSeconds).ease(ease);
}

Motion ShrinkAway(const Ref<CanvasGroup>& part) {
    // An unheld part gives an empty motion, so callers can add it to a sequence without checking.
    if (!part) return {};
    return sequence()
        .append(scale(part, 0.75f).over(HideSeconds).ease(Standard))
        .join(fade(part, 0).over(HideSeconds).ease(Standard));
}

Motion FadeAway(const Ref<CanvasGroup>& part) {
    if (!part) return {};
    return fade(part, 0).over(HideSeconds);
}

/// The last column and row keep clear of the grid's frame.
LayoutRect BorderRect(const GameScreenLayoutData& layout, game::GridPosition position) {
    // With a grid 9 wide, X = 8 is the last column and loses 0.5 on the right, while X = 7 loses
    // nothing. The bottom row is treated the same way.
    constexpr float FrameMargin = 0.5f;
    return layout.GetCellRectOnGrid(position).Inset({.right = position.X == layout.GridSize.x - 1 ? FrameMargin : 0,
                                                     .bottom = position.Y == layout.GridSize.y - 1 ? FrameMargin : 0});
}

}  // namespace

void DefaultCellHintAnimator::AppearAsHint(bool silent) {
    Clear();
    _hintBack = &_pools->BackPool().Get(_owner.object());
    _animation.play(sequence()
                        .insert(0, FadeIn(*_hintBack, kit::DesignConstants::MainCurve_42_0_58_1))
                        .insert(0, silent ? Motion() : Burst()));
}

Motion DefaultCellHintAnimator::Burst() {
    // The fade takes 0.8 seconds and the growth 0.65, so the effect goes back to its pool after
    // 0.8, when it is already invisible.
    _hintBackEffect = &_pools->EffectPool().Get(_owner.object());
    _hintBackEffect->rect().fillParent();
    return sequence()
        .append(scale(_hintBackEffect, 1.8f).from(0.f).over(0.65f).ease(Standard))
        .join(fade(_hintBackEffect, 0).from(0.75f).over(0.8f).ease(Standard))
        .onCompleted([this] { _pools->EffectPool().ReleaseHeld(_hintBackEffect); });
}

void DefaultCellHintAnimator::HideHintVisual() {
    // Brings a running appearance to its end before the fade starts. The check that follows covers
    // a cell with no mark left to hide.
    _animation.complete();
    if (!_hintBack) return;
    _animation.play(fade(_hintBack, 0).over(QuickHideSeconds).ease(Standard).onCompleted([this] {
        _pools->BackPool().ReleaseHeld(_hintBack);
    }));
}

void DefaultCellHintAnimator::Clear() {
    // Stopping cuts off the motions that would have released the parts, so both are given back by
    // hand below. Before Initialize there are no pools to give them to.
    _animation.stop();
    if (!_pools) return;
    _pools->BackPool().ReleaseHeld(_hintBack);
    _pools->EffectPool().ReleaseHeld(_hintBackEffect);
}

void GsUi2CellHintAnimatorBase::Initialize(BoardDependencies& dependencies, game::GridPosition position) {
    _dependencies = &dependencies;
    _gridPosition = position;
    _slot = _owner.getInParents<LetterSlot>();  // the grid doesn't know it yet while the cells are built
    // The slot reports tile changes whether or not the cell is marked, hence the test of IsHint.
    // GridCellView sets that flag before it calls the animator.
    _slotChanges = _slot->OnDraggableLetterChanged.subscribe(&_owner, [this] {
        if (_slot->CellView().IsHint()) AnimateDraggableLetterState();
    });
}

void GsUi2CellHintAnimatorBase::AppearAsHint(bool silent) {
    _mainTween.stop();
    _draggableLetterTween.complete();
    _isShown = true;
    _mainTween.play(Appear(silent));
    // A tile may already lie in the slot when the hint comes; the mark then goes straight to its
    // covered state.
    GiveWayToTileAtOnce();
}

Motion GsUi2CellHintAnimatorBase::Appear(bool silent) {
    // Returns the parts of an earlier mark first, because the references below are overwritten.
    ReleaseAll();
    _hintBack = &Pools().BackPool().Get(_owner.object());
    // The border hangs in a container on the grid and not in the cell, so it doesn't follow the
    // cell's rectangle and must be placed by the layout. The burst's effect is placed likewise.
    _hintBorder = &Pools().BorderPool().Get(_dependencies->GridView->HintBordersContainer().object());
    SetRect(&_hintBorder->rect(), BorderRect(*_dependencies->GameInstance->GameScreenLayoutData, _gridPosition),
            CenterPivot);
    return sequence()
        .insert(0, FadeIn(*_hintBack, Standard))
        .insert(0, FadeIn(*_hintBorder, Standard))
        .insert(0, AnimateHintAdditionalVisualFadeIn())
        .insert(0, silent ? Motion() : Burst());
}

Motion GsUi2CellHintAnimatorBase::Burst() {
    _hintBackEffect = &Pools().EffectPool().Get(_dependencies->GridView->HintEffectsContainer().object());
    SetRect(&_hintBackEffect->rect(),
            _dependencies->GameInstance->GameScreenLayoutData->GetCellRectOnGrid(_gridPosition), CenterPivot);
    return sequence()
        .append(scale(_hintBackEffect, 1.5f).from(0.f).over(AppearSeconds).ease(Standard))
        .join(fade(_hintBackEffect, 0).from(1).over(AppearSeconds).ease(Standard))
        .onCompleted([this] { Pools().EffectPool().ReleaseHeld(_hintBackEffect); });
}

void GsUi2CellHintAnimatorBase::HideHintVisual() {
    _mainTween.stop();
    _draggableLetterTween.complete();
    // The stopped main tween may have contained the burst, whose own release would then never run.
    Pools().EffectPool().ReleaseHeld(_hintBackEffect);
    _isShown = false;
    _mainTween.play(sequence()
                        .insert(0, ShrinkAway(_hintBack))
                        .insert(0, ShrinkAway(_hintBorder))
                        .insert(0, HideHintAdditionalVisualFadeIn())
                        .onCompleted([this] { ReleaseAll(); }));
    // With a tile in the slot there is no visible mark to shrink, so the hiding is brought to its
    // end at once.
    GiveWayToTileAtOnce();
}

void GsUi2CellHintAnimatorBase::AnimateDraggableLetterState() {
    _mainTween.complete();
    _draggableLetterTween.complete();
    if (!IsOccupied()) {
        // The tile was taken out, so the mark comes back in full, burst included.
        _draggableLetterTween.play(Appear(false));
        return;
    }
    // A covered mark is only faded. Back and border stay held until the mark appears again, is
    // hidden or is cleared.
    _draggableLetterTween.play(sequence()
                                   .insert(0, FadeAway(_hintBack))
                                   .insert(0, FadeAway(_hintBorder))
                                   .insert(0, AnimateDraggableLetterAdditionalState(true)));
}

void GsUi2CellHintAnimatorBase::GiveWayToTileAtOnce() {
    if (!IsOccupied()) return;
    AnimateDraggableLetterState();
    _draggableLetterTween.complete();
}

void GsUi2CellHintAnimatorBase::Clear() {
    _mainTween.complete();
    _draggableLetterTween.complete();
    _isShown = false;
    // Clear may be called before Initialize, when there are no dependencies through which to reach
    // the pools.
    if (_dependencies) ReleaseAll();
}

void GsUi2CellHintAnimatorBase::Dispose() {
    Clear();
    _slotChanges.end();
}

void GsUi2CellHintAnimatorBase::ReleaseAll() {
    Pools().BackPool().ReleaseHeld(_hintBack);
    Pools().BorderPool().ReleaseHeld(_hintBorder);
    Pools().EffectPool().ReleaseHeld(_hintBackEffect);
}

Motion ClassicBlueHintAnimator::AnimateHintAdditionalVisualFadeIn() {
    // Starts the list afresh, so that hiding and clearing tint back just the arrows coloured for
    // this appearance.
    _animatedArrows.clear();
    auto all = sequence();
    for (const GridHintArrow& arrow : _dependencies->GridView->GridArrowsBuilder().GetArrowsForLetter(_gridPosition)) {
        _animatedArrows.push_back(arrow.Image);
        (void)all.insert(0, tint(arrow.Image, Colors.HintStateColor).over(AppearSeconds).ease(Standard));
    }
    return all;
}

Motion ClassicBlueHintAnimator::HideHintAdditionalVisualFadeIn() {
    auto all = sequence();
    for (const auto& image : _animatedArrows)
        (void)all.insert(0, tint(image, Colors.InitialColor).over(QuickHideSeconds).ease(Standard));
    return all.onCompleted([this] { _animatedArrows.clear(); });
}

void ClassicBlueHintAnimator::Clear() {
    // The base class completes its tweens first. Done the other way round, a finishing appearance
    // could put the hint colour back over the initial one.
    GsUi2CellHintAnimatorBase::Clear();
    for (const auto& image : std::exchange(_animatedArrows, {}))
        if (image) image->setColor(Colors.InitialColor);
}

}  // namespace quillora::board
