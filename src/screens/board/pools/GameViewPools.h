/*
 * Gives each kind of pooled view on the board a pool class of its own, and bundles the five pools
 * that letter cells share. The classes add no behaviour: taking, returning and growing come from
 * ObjectPool. What they add is a reflected name under which a template can set the inherited
 * fields. GameViewPoolsContainer then hands the shared pools out by reference.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "screens/board/clues/HintViews.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/pools/ObjectPool.h"

namespace quillora::board {

/// The fields of a pool that templates set.
#define POOL_FIELDS _template, _initialSize, _prefilledObjects, _isObjectActivationDisabled

class GridCellViewsPool : public ObjectPool<GridCellView> {
    // The base named here is engine::Component and not ObjectPool, so the inherited fields have to
    // be listed. A new field of ObjectPool can't be set by templates of these pools until it joins
    // POOL_FIELDS.
    REFLECT(GridCellViewsPool, (engine::Component), POOL_FIELDS)
};
class GridCellFilledStatePool : public ObjectPool<FilledCellState> {
    REFLECT(GridCellFilledStatePool, (engine::Component), POOL_FIELDS)
};
class GridCellBordersPool : public ObjectPool<engine::RectTransform> {
    REFLECT(GridCellBordersPool, (engine::Component), POOL_FIELDS)
};
// Has the same element type as GridCellBordersPool, so the compiler won't notice an arrow released
// among the borders, where a later Get would hand it out as one.
class GridArrowPool : public ObjectPool<engine::RectTransform> {
    REFLECT(GridArrowPool, (engine::Component), POOL_FIELDS)
};
// Four pools here hold a CanvasGroup: this one and the three for hint marks. Release doesn't check
// where an object came from, so the borrower must remember its pool.
class WordCompletedVisualPool : public ObjectPool<engine::CanvasGroup> {
    REFLECT(WordCompletedVisualPool, (engine::Component), POOL_FIELDS)
};

// What marks a cell in which a letter of the hand belongs.
class HintBackPool : public ObjectPool<engine::CanvasGroup> {
    REFLECT(HintBackPool, (engine::Component), POOL_FIELDS)
};
class HintBorderPool : public ObjectPool<engine::CanvasGroup> {
    REFLECT(HintBorderPool, (engine::Component), POOL_FIELDS)
};
class HintEffectPool : public ObjectPool<engine::CanvasGroup> {
    REFLECT(HintEffectPool, (engine::Component), POOL_FIELDS)
};

// Clues, and the grid's corner.
class TextHintObjectsPool : public ObjectPool<TextHintCellView> {
    REFLECT(TextHintObjectsPool, (engine::Component), POOL_FIELDS)
};
class DoubleTextHintObjectsPool : public ObjectPool<DoubleTextHintCellView> {
    REFLECT(DoubleTextHintObjectsPool, (engine::Component), POOL_FIELDS)
};
class ImageHintObjectsPool : public ObjectPool<ImageHintView> {
    REFLECT(ImageHintObjectsPool, (engine::Component), POOL_FIELDS)
};
class EmptyCellObjectsPool : public ObjectPool<EmptyCellView> {
    REFLECT(EmptyCellObjectsPool, (engine::Component), POOL_FIELDS)
};

#undef POOL_FIELDS

/// The pools that all letter cells share.
class GameViewPoolsContainer : public engine::Component {
public:
    // Like the other getters, it dereferences without a check, so a template must set all five
    // pools.
    WordCompletedVisualPool& CompletedVisualPool() const { return *_wordCompletedVisualPool; }
    HintBackPool& BackPool() const { return *_hintBackPool; }
    HintBorderPool& BorderPool() const { return *_hintBorderPool; }
    HintEffectPool& EffectPool() const { return *_hintEffectPool; }
    GridCellFilledStatePool& CellFilledStatePool() const { return *_gridCellFilledStatePool; }

private:
    engine::Ref<WordCompletedVisualPool> _wordCompletedVisualPool;
    engine::Ref<HintBackPool> _hintBackPool;
    engine::Ref<HintBorderPool> _hintBorderPool;
    engine::Ref<HintEffectPool> _hintEffectPool;
    engine::Ref<GridCellFilledStatePool> _gridCellFilledStatePool;

    // A further shared pool needs its field listed here too, or its reference stays empty and its
    // getter has nothing to return.
    REFLECT(GameViewPoolsContainer, (engine::Component), _wordCompletedVisualPool, _hintBackPool, _hintBorderPool,
            _hintEffectPool, _gridCellFilledStatePool)
};

}  // namespace quillora::board
