#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/ICellHintAnimator.h"
#include "screens/board/tiles/LetterSlot.h"

namespace quillora::board {

/// A back that fades in within the cell, and a burst.
class DefaultCellHintAnimator : public ICellHintAnimator {
public:
    explicit DefaultCellHintAnimator(engine::Component& owner) : _owner(owner), _animation(&owner) {}

    void Initialize(BoardDependencies& dependencies, game::GridPosition) override {
        _pools = dependencies.PoolsContainer;
    }
    void AppearAsHint(bool silent) override;
    void HideHintVisual() override;
    void Clear() override;
    void Dispose() override { Clear(); }

private:
    engine::Motion Burst();

    engine::Component& _owner;
    engine::Ref<GameViewPoolsContainer> _pools;
    engine::Ref<engine::CanvasGroup> _hintBack, _hintBackEffect;
    engine::Animation _animation;
};

/// A back, a border above the grid and a burst. The mark gives way to a tile, and comes again when that is taken out.
class GsUi2CellHintAnimatorBase : public ICellHintAnimator {
public:
    explicit GsUi2CellHintAnimatorBase(engine::Component& owner)
        : _owner(owner), _mainTween(&owner), _draggableLetterTween(&owner) {}

    void Initialize(BoardDependencies& dependencies, game::GridPosition position) override;
    void AppearAsHint(bool silent) override;
    void HideHintVisual() override;
    void Clear() override;
    void Dispose() override;

    bool IsShown() const { return _isShown; }

protected:
    // What a style adds when the mark comes, when it goes, and when a tile covers it.
    virtual engine::Motion AnimateHintAdditionalVisualFadeIn() { return {}; }
    virtual engine::Motion HideHintAdditionalVisualFadeIn() { return {}; }
    virtual engine::Motion AnimateDraggableLetterAdditionalState(bool isOccupied) { return {}; }

    engine::Ref<BoardDependencies> _dependencies;
    game::GridPosition _gridPosition;

private:
    bool IsOccupied() const { return _slot->CurrentLetter() != nullptr; }
    GameViewPoolsContainer& Pools() const { return *_dependencies->PoolsContainer; }
    engine::Motion Appear(bool silent);
    engine::Motion Burst();
    void AnimateDraggableLetterState();
    void GiveWayToTileAtOnce();
    void ReleaseAll();

    engine::Component& _owner;
    engine::Ref<LetterSlot> _slot;
    engine::Subscription _slotChanges;
    engine::Ref<engine::CanvasGroup> _hintBack, _hintBorder, _hintBackEffect;
    engine::Animation _mainTween, _draggableLetterTween;
    bool _isShown = false;
};

/// Also colours the arrows that point at the cell.
class ClassicBlueHintAnimator : public GsUi2CellHintAnimatorBase {
public:
    struct ArrowColors {
        engine::Color HintStateColor, InitialColor;

        REFLECT(ClassicBlueHintAnimator::ArrowColors, (), HintStateColor, InitialColor)
    };

    using GsUi2CellHintAnimatorBase::GsUi2CellHintAnimatorBase;
    void Clear() override;

    ArrowColors Colors;

protected:
    engine::Motion AnimateHintAdditionalVisualFadeIn() override;
    engine::Motion HideHintAdditionalVisualFadeIn() override;
    engine::Motion AnimateDraggableLetterAdditionalState(bool) override { return HideHintAdditionalVisualFadeIn(); }

private:
    std::vector<engine::Ref<engine::Image>> _animatedArrows;
};

// These two differ only in their pictures.
using BlueHintAnimator = GsUi2CellHintAnimatorBase;
using SandHintAnimator = GsUi2CellHintAnimatorBase;

}  // namespace quillora::board
