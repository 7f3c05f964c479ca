#pragma once

#include <string>

#include "engine/draw/Image.h"
#include "screens/board/grid/CellHintAnimator.h"
#include "screens/board/grid/FilledCellState.h"

namespace quillora::board {

/// What lies in a letter cell: its letter, taken from the pool when there is one to show, and its hint mark.
class CellViewContent final : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies, game::GridPosition position);

    CellHintAnimator& HintAnimator() const { return *_cellHintAnimator; }
    /// None while the cell shows no letter.
    FilledCellState* FilledState() const { return _filledState.get(); }
    FilledCellState& SetupFilledState();
    void ReleaseFilledState();

private:
    engine::Ref<CellHintAnimator> _cellHintAnimator;
    engine::Ref<CellScaleToFitParent> _autoScale;
    engine::Ref<engine::Object> _hollow, _unused;  // where a letter belongs, and where none ever will

    engine::Ref<BoardDependencies> _dependencies;
    engine::Ref<FilledCellState> _filledState;
    bool _isGiven = false;

    REFLECT(CellViewContent, (engine::Component), _cellHintAnimator, _autoScale, _hollow, _unused)
};

/// One letter cell. It is reset (takes no tile), empty (takes one) or filled (shows its letter).
class GridCellView : public engine::Component {
public:
    /// Once it has its place on the grid.
    void Init(BoardDependencies& dependencies, game::GridPosition position);

    game::GridPosition GridPosition() const { return _gridPosition; }
    engine::RectTransform& RectTransform() const { return rect(); }
    bool CanPlaceLetter() const { return _canPlaceLetter; }
    void SetCanPlaceLetter(bool can) { _canPlaceLetter = can; }
    /// None while it shows none.
    const engine::Label* Letter() const;

    /// Resets it: letter and hint mark go at once.
    void DisableAll();
    void Clear() { DisableAll(); }
    void ApplyEmptyState();
    void ApplyFilledState(const std::string& letter, bool animated);

    // Both do nothing in a cell without a letter.
    void AnimateWordCompleted(float delay);
    void SetIsLastMove(bool isLastMove);

    /// It is marked as a place for a letter of the hand. A silent mark comes without its burst.
    bool IsHint() const { return _isHint; }
    void AppearAsHint(bool silent);
    void HideHintVisual();

    /// Shows that a dragged tile would land here.
    void ShowHighlight();
    void HideHighlight();
    void StopHighlighting() { _highlightTween.stop(); }

protected:
    void onDisabled() override { StopHighlighting(); }

private:
    engine::Ref<CellViewContent> _content;
    engine::Ref<engine::Image> _highlightImage;
    float _showHighlightDuration = 0.1f, _hideHighlightDuration = 0.15f, _hideHighlightDelay = 0;

    game::GridPosition _gridPosition;
    bool _canPlaceLetter = false, _isHint = false;
    engine::Animation _highlightTween{this};

    REFLECT(GridCellView, (engine::Component), _content, _highlightImage, _showHighlightDuration,
            _hideHighlightDuration, _hideHighlightDelay)
};

}  // namespace quillora::board
